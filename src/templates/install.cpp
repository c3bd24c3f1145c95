#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "templates/level_scene.h"
#include "templates/loading_curtain.h"

namespace templates {

void Install(engine::ContentCatalogue& catalogue) {
  catalogue.Add(LoadingCurtainAddress, LoadingCurtain);
  AddLevelScenes(catalogue);
}

}  // namespace templates
