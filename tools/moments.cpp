// Takes pictures of a HUD or a window at several moments, and puts them side by side. This is the
// quickest way to tune an animation:
//
//   build/tool_moments OUT.png TEMPLATE COMMAND…
//
//   0.25              takes a picture 0.25 s after the last command that changed something
//   Coins.Add         plays the animation "Add" on the object "Coins"
//   Coins.Show=1      sets the animator's value "Show" to 1
//   720,500           presses a finger there; 720,500- lifts it again
//   key=right         presses a key: left, right, up, down, press
//   width=360         width of each picture, in pixels
//   crop=0,1500,1440,400    shows only this part of the screen
//   high=3000         makes the screen longer
//   back=FILE.png     puts a picture behind the template
//
// Set PROGRESS=DIR to use the save in that folder.
//
//   build/tool_moments coins.png GameHud crop=940,1880,500,160 1.2 Coins.Show=1 0 0.1 0.3
#include <charconv>
#include <map>
#include <span>

#include "../tests/support/staged_windows.h"
#include "app/game.h"
#include "engine/device/input.h"
#include "engine/device/picture.h"
#include "engine/log.h"
#include "engine/render/gl.h"
#include "engine/render/graphics.h"
#include "engine/ui/interface_painter.h"
#include "kit_board.h"
#include "save/i_save_load_service.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

using namespace engine;

namespace {

// Splits a list at its commas. If any part is not a number, the result is empty, not the numbers
// read so far: "720,500" gives two numbers, "720,500-" gives none. Callers that use at(0)
// therefore throw on a malformed value, and main prints the error.
std::vector<float> Numbers(std::string_view text) {
  std::vector<float> numbers;
  while (!text.empty()) {
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc{}) return {};
    numbers.push_back(number);
    text.remove_prefix(end - text.data());
    if (!text.empty() && text.front() != ',') return {};
    if (!text.empty()) text.remove_prefix(1);
  }
  return numbers;
}

// Holds one template in a world and steps it by hand. Do carries out one word at a time, Take adds
// a picture to _pictures, and Save joins them at the end.
class Moments {
 public:
  explicit Moments(const std::string& name)
      : _game({.data = std::getenv("PROGRESS") ? std::getenv("PROGRESS") : "",
               .scene = name.starts_with("Classic") ? "ClassicSplash" : ""}) {
    _game.services.AddInstance(_input);
    // Some windows show bikes in 3D. Their images depend on this size.
    _game.services.Get<Graphics>().SetTarget({.width = 720, .height = 1280});
    // Without a saved game, a new player gets level 20 and some money. The player must be set
    // before the template is created below.
    auto player = _game.services.Get<game::ISaveLoadService>().LoadProgress();
    if (!player) {
      player = std::make_unique<game::PlayerData>(_game.services.Get<game::NewPlayer>().Create());
      player->Progress.Level = 20;
      player->Progress.Money = 2000;
    }
    _game.services.Get<game::PersistenceProgressService>().SetPlayer(std::move(player));
    // The first match wins: the kit board, then a staged window, then a template from the
    // catalogue.
    if (name == "kit")
      _world.Create("Template", &KitBoard);
    else if (const auto own = staged::Templates.find(name); own != staged::Templates.end())
      _world.Create("Template", own->second);
    else if (const auto found = _game.catalogue.Load(name).Result<engine::Template>())
      found->Create(_world);
    else
      throw std::runtime_error(fmt::format("there is no template '{}'", name));
  }

  // Carries out one word of the command line. The order of the tests matters: a plain number comes
  // first, or "0.25" would be split at its dot like "Coins.Add", and "crop=" comes before the test
  // for a comma, which would take it for a touch.
  void Do(std::string_view word) {
    const size_t equals = word.find('='), dot = word.find('.');
    const auto after = [&](size_t place) { return word.substr(place + 1); };
    if (const auto numbers = Numbers(word); numbers.size() == 1) return Take(numbers[0]);
    if (word.starts_with("width=")) return void(_width = static_cast<int>(Numbers(after(5)).at(0)));
    if (word.starts_with("high="))
      return void(_world.System<Interface>().screenHeight = Numbers(after(4)).at(0));
    if (word.starts_with("back=")) return void(_back.file = after(4));
    if (word.starts_with("crop=")) {
      const auto numbers = Numbers(after(4));
      _crop = {numbers.at(0), numbers.at(1), numbers.at(2), numbers.at(3)};
      return;
    }
    // Only words that change something get here, so settings such as "width=" leave the clock
    // running. They apply to the pictures taken after them.
    _time = 0;
    if (word.starts_with("key=")) return PressKey(after(3));
    if (word.find(',') != std::string_view::npos) return Touch(word);
    if (dot == std::string_view::npos)
      throw std::runtime_error(fmt::format("unknown step '{}'", word));
    const std::string name(word.substr(0, dot));
    const auto object = _world.FindByName(name);
    if (!object) throw std::runtime_error(fmt::format("there is no object '{}'", name));
    const auto animator = object->Get<Animator>();
    if (!animator) throw std::runtime_error(fmt::format("'{}' has no animator", name));
    // In "Coins.Show=1" the dot is at 5 and the equals sign at 10, so the name of the value is the
    // 4 characters from 6 on.
    if (equals == std::string_view::npos)
      animator->Play(after(dot));
    else
      animator->Set(word.substr(dot + 1, equals - dot - 1), Numbers(after(equals)).at(0));
  }

  void Save(const std::string& file) {
    if (_pictures.empty()) Take(0);
    constexpr int Gap = 6;
    // Starts at minus one gap, because the loop adds a gap for each picture but none belongs after
    // the last. Two pictures of 540 give -6 + 546 + 546 = 1086.
    Picture sheet{.width = -Gap};
    for (const Picture& picture : _pictures) {
      sheet.width += picture.width + Gap;
      sheet.height = std::max(sheet.height, picture.height);
    }
    // Fills the sheet with white, which stays visible in the gaps and below pictures that are
    // shorter than the tallest.
    sheet.pixels.resize(size_t(sheet.width) * sheet.height * 3, 255);
    int x = 0;
    for (const Picture& picture : _pictures) {
      for (int row = 0; row < picture.height; ++row)
        std::copy_n(picture.pixels.data() + size_t(row) * picture.width * 3, picture.width * 3,
                    sheet.pixels.data() + (size_t(row) * sheet.width + x) * 3);
      x += picture.width + Gap;
    }
    if (!sheet.SavePng(file)) throw std::runtime_error(file + " cannot be written");
    log::Info("{}: {} moments, {} x {}", file, _pictures.size(), sheet.width, sheet.height);
  }

 private:
  void Touch(std::string_view word) {
    const bool isRelease = word.ends_with('-');
    // The minus sign must go before the numbers are read, or Numbers would return an empty list.
    if (isRelease) word.remove_suffix(1);
    const auto numbers = Numbers(word);
    isRelease ? _input.Release() : _input.Press({numbers.at(0), numbers.at(1)});
    Frame();
  }

  void PressKey(std::string_view name) {
    static const std::map<std::string_view, Key> Keys{{"left", Key::Left},
                                                      {"right", Key::Right},
                                                      {"up", Key::Up},
                                                      {"down", Key::Down},
                                                      {"press", Key::Tap}};
    _input.Press(Keys.at(name));
    // The press and the release each get a frame of their own, so that the interface takes input
    // while the key is down and again after it is up. These frames do not count towards _time.
    Frame();
    _input.Release(Keys.at(name));
    Frame();
  }

  void Frame() {
    _input.NextFrame();
    _world.System<Interface>().TakeInput(_input);
    _world.Frame();
  }

  // Runs the world until this many seconds after the last change, then takes a picture. The clock
  // goes on between pictures, so "0.1 0.3" runs only 0.2 s more for the second. At least one frame
  // always runs, so a moment that has already passed is taken one frame later.
  void Take(float seconds) {
    // The sum of the frame times may end just below the wanted moment. Without this tolerance, an
    // extra frame would run.
    constexpr float Slack = 0.001f;
    do {
      Frame();
      _time += Time::RealDelta();
    } while (_time + Slack < seconds);

    Interface& interface = _world.System<Interface>();
    // The whole screen is drawn at the scale that makes the crop _width pixels wide, and only the
    // crop is read back. With a width of 540 and crop=940,1880,500,160 the scale is 1.08, and the
    // picture is 173 pixels high.
    const float scale = static_cast<float>(_width) / _crop.width;
    const int fullWidth = static_cast<int>(std::lround(Interface::ScreenWidth * scale));
    const int fullHeight = static_cast<int>(std::lround(interface.screenHeight * scale));
    const int height = static_cast<int>(std::lround(_crop.height * scale));
    gl::Canvas canvas(fullWidth, fullHeight, {});
    canvas.Begin();
    glClearColor(0.1f, 0.08f, 0.16f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    if (_back) {
      DrawList back;
      back.screen = interface.ScreenSize();
      Brush(back).Draw(_back, {0, 0, back.screen.x, back.screen.y});
      _painter.Draw(back, {0, 0, fullWidth, fullHeight}, canvas.Id());
    }
    _painter.Draw(interface.Paint(fullWidth), {0, 0, fullWidth, fullHeight}, canvas.Id());
    const int x = static_cast<int>(_crop.x * scale), y = static_cast<int>(_crop.y * scale);
    Picture& picture = _pictures.emplace_back(Picture{.width = _width, .height = height});
    picture.pixels.resize(size_t(_width) * height * 3);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    // OpenGL counts rows from the bottom, so the top row of the picture is read from the highest
    // row of the crop. With y = 2030 and a height of 173, row 0 comes from 2202 and the last from
    // 2030.
    for (int row = 0; row < height; ++row)
      glReadPixels(x, y + height - 1 - row, _width, 1, GL_RGB, GL_UNSIGNED_BYTE,
                   picture.pixels.data() + size_t(row) * _width * 3);
  }

  // The order of these members matters. The window is created before the painter and outlives it,
  // _input outlives the game that it is registered with, and _world refers into _game.
  Window _window{{.mode = WindowMode::Offscreen, .width = 64, .height = 64}};
  InterfacePainter _painter;
  Input _input;
  app::Game _game;  // only provides the services; the game does not run
  World& _world = _game.world;
  Photo _back;
  int _width = 540;
  // The visible part as x, y, width and height, in units of the interface and not in pixels of the
  // picture.
  Box _crop{0, 0, Interface::ScreenWidth, Interface::BoardHeight};
  // Seconds run by Take since the last word that changed something, or since the start.
  float _time = 0;
  std::vector<Picture> _pictures;
};

}  // namespace

int main(int argc, char** argv) try {
  const std::span<char*> words(argv, static_cast<size_t>(argc));
  if (argc < 3) {
    fmt::print("usage: {} OUT.png TEMPLATE what…\n", words[0]);
    return 2;
  }
  Moments moments(words[2]);
  // The words run in the order given. If one of them fails, the exception skips Save, and no file
  // is written.
  for (const char* word : words.subspan(3)) moments.Do(word);
  moments.Save(words[1]);
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
