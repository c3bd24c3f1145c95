// Puts what the publisher has set from afar over the shipped data: 139 single values, then the
// documents that some of them carry. Whatever cannot be read, or would break a rule of the static
// data, is logged by its name and the shipped data stay in its place; the rest is taken.
#pragma once

namespace game {

class RemoteConfig;
struct StaticDataTables;

void ImportRemoteValues(StaticDataTables& data, const RemoteConfig& remoteConfig);

}  // namespace game
