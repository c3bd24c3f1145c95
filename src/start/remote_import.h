// Applies the publisher's remote values to the game's data. First come single numbers and texts,
// then whole documents, such as the data of all levels. Logs and skips everything that is
// unreadable or breaks a rule.
#pragma once

namespace engine {
class Resources;
}

namespace game {

class RemoteConfig;
struct StaticDataTables;

void ImportRemoteValues(StaticDataTables& data, engine::Resources& resources,
                        const RemoteConfig& remoteConfig);

}  // namespace game
