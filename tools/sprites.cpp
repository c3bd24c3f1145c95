// Puts the small images of the interface into one large image: assets/interface/sprites.png, with
// sprites.json. Commit both files.
//
//   build/tool_sprites
//
// The code in tools/sprites/ draws icons and flags. The images of clothes and helmets are rendered
// from their models by art/interface/outfits.py.
//
// To use a new icon in templates, add its name in src/ui/kit/icons.h. Static data refers to images
// by address: Sprite::Named("Flag/Japan"), Sprite::Named("Icon/Helmet/Triumph").
#include <stb_image.h>
#include <stb_image_write.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/log.h"
#include "sprites/flags.h"
#include "sprites/icons.h"

namespace {

// The largest image that all phones can use, pixels.
constexpr int AtlasWidth = 2048, MostHeight = 2048;
// Space between images, pixels. Without it, their edges would mix when they are drawn smaller.
constexpr int Gap = 4;
constexpr int FlagWidth = 240, FlagHeight = 160;

struct Picture {
  std::string name;
  int width, height;
  std::vector<uint8_t> pixels;  // row by row from the top; colours are not multiplied by opacity
  int x = 0, y = 0;
};

std::vector<Picture> DrawAll() {
  std::vector<Picture> pictures;
  const auto keep = [&](const std::string& name, const Pen& pen) {
    pictures.push_back({name, pen.width, pen.height, pen.Pixels()});
  };
  for (const icons::Icon& icon : icons::All) {
    Pen pen(icon.size);
    icon.draw(pen);
    if (icon.outline > 0) pen.Outline(icon.outline);
    keep(icon.name, pen);
  }
  for (const flags::Flag& flag : flags::All) {
    Pen pen(FlagWidth, FlagHeight);
    flag.draw(pen);
    flags::Finish(pen);
    keep(std::string("Flag/") + flag.country, pen);
  }
  return pictures;
}

/// Adds the images of clothes and helmets. The file "outfits/Helmet/Triumph.png" becomes the image
/// "Icon/Helmet/Triumph".
void AddOutfits(std::vector<Picture>& pictures, const std::filesystem::path& folder) {
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".png") files.push_back(entry.path());
  std::ranges::sort(files);
  for (const auto& file : files) {
    int width = 0, height = 0, channels = 0;
    uint8_t* pixels = stbi_load(file.c_str(), &width, &height, &channels, 4);
    if (!pixels) throw std::runtime_error(file.string() + " cannot be read");
    pictures.push_back(
        {"Icon/" + file.lexically_relative(folder).replace_extension().generic_string(), width,
         height, std::vector<uint8_t>(pixels, pixels + size_t(width) * height * 4)});
    stbi_image_free(pixels);
  }
}

/// Places the images in rows, the highest first. Returns the height of all rows.
int Arrange(std::vector<Picture>& pictures) {
  std::ranges::sort(pictures, [](const Picture& a, const Picture& b) {
    return std::tie(b.height, a.name) < std::tie(a.height, b.name);
  });
  int x = Gap, y = Gap, rowHeight = 0;
  for (Picture& picture : pictures) {
    if (x + picture.width + Gap > AtlasWidth) {
      x = Gap;
      y += rowHeight + Gap;
      rowHeight = 0;
    }
    picture.x = x;
    picture.y = y;
    rowHeight = std::max(rowHeight, picture.height);
    x += picture.width + Gap;
  }
  return y + rowHeight + Gap;
}

}  // namespace

int main() try {
  const std::filesystem::path source = CORVANTA_SOURCE_DIR, folder = source / "assets/interface";
  std::vector<Picture> pictures = DrawAll();
  AddOutfits(pictures, source / "art/interface/outfits");
  const int height = Arrange(pictures);
  if (height > MostHeight) throw std::runtime_error("the pictures no longer fit into one atlas");

  std::vector<uint8_t> atlas(size_t(AtlasWidth) * height * 4);
  nlohmann::ordered_json places;
  for (const Picture& picture : pictures) {
    for (int row = 0; row < picture.height; ++row)
      std::copy_n(picture.pixels.data() + size_t(row) * picture.width * 4, picture.width * 4,
                  atlas.data() + (size_t(picture.y + row) * AtlasWidth + picture.x) * 4);
    places[picture.name] = {picture.x, picture.y, picture.width, picture.height, 0};
  }
  std::filesystem::create_directories(folder);
  stbi_write_png_compression_level = 9;
  if (!stbi_write_png((folder / "sprites.png").c_str(), AtlasWidth, height, 4, atlas.data(),
                      AtlasWidth * 4))
    throw std::runtime_error("sprites.png cannot be written");
  const nlohmann::ordered_json output{
      {"width", AtlasWidth}, {"height", height}, {"sprites", places}};
  std::ofstream(folder / "sprites.json") << output.dump() << "\n";
  engine::log::Info("{} pictures on {} x {} pixels", pictures.size(), AtlasWidth, height);
} catch (const std::exception& error) {
  engine::log::Error("{}", error.what());
  return 1;
}
