// The icons of bikes, one address for each type, for example "Icon/Moto/Cross". See
// garage/moto_icon.h.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddMotoIcons(engine::ContentCatalogue& catalogue);

}  // namespace templates
