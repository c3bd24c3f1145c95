// Applies the publisher's remote values to the game's data: first single values, then the documents
// that some of them contain. Logs and skips everything that is unreadable or breaks a rule.
// Documents may depend on each other in any order.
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
