// Adds all templates to the content catalogue, where data files and the game factory find them by
// their addresses.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void Install(engine::ContentCatalogue& catalogue);

// Each function adds the templates of one file.
void AddMotoIcons(engine::ContentCatalogue& catalogue);
void AddShowroom(engine::ContentCatalogue& catalogue);
void AddTraffic(engine::ContentCatalogue& catalogue);
void AddRoadWorks(engine::ContentCatalogue& catalogue);
void AddSights(engine::ContentCatalogue& catalogue);
void AddStartMarks(engine::ContentCatalogue& catalogue);
void AddWindows(engine::ContentCatalogue& catalogue);
void AddProgressOptions(engine::ContentCatalogue& catalogue);
void AddGarage(engine::ContentCatalogue& catalogue);
void AddShop(engine::ContentCatalogue& catalogue);

}  // namespace templates
