// Draws the icons of bikes from their models. Each type has an address, for example
// "Icon/Moto/Cross". See garage/moto_icon.h.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddMotoIcons(engine::ContentCatalogue& catalogue);

}  // namespace templates
