#include "templates/install.h"

#include "engine/content/content_catalogue.h"

namespace templates {

void Install(engine::ContentCatalogue& catalogue) {}

}  // namespace templates
