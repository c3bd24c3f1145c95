// Builds the windows before, during and after a race. Their addresses are in
// assets/StaticData/WindowsStaticData.json.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddWindows(engine::ContentCatalogue& catalogue);

}  // namespace templates
