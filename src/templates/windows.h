// The windows around a race, each at its address of assets/StaticData/WindowsStaticData.json.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddWindows(engine::ContentCatalogue& catalogue);

}  // namespace templates
