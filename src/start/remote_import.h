// Puts what the publisher has set from afar over the shipped data: single values, then the
// documents that some of them carry. Whatever cannot be read, or would break a rule of the static
// data, is logged by its name and the shipped data stay in its place; the rest is taken. Documents
// may rely on each other, in any order.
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
