// Applies the publisher's remote values to the game's data. First come single values, then the
// documents that some values contain. Logs and skips everything that is unreadable or breaks a
// rule. The order of the documents does not matter.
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
