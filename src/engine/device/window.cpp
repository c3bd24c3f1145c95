#include "engine/device/window.h"

#include <algorithm>
#include <deque>
#include <optional>
#include <utility>

#include <SDL2/SDL.h>
#include <epoxy/gl.h>

#include <fmt/format.h>

#include "engine/device/input.h"
#include "engine/device/shakes.h"
#include "engine/log.h"
#include "engine/scene/time.h"

namespace engine {
namespace {

constexpr float WidestShape = 3 / 4.f;  // width / height of a tablet; wider windows get black bars
constexpr int OffscreenWidth = 720, OffscreenHeight = 1280;
constexpr float StickDeadZone = 0.2f;
// The right trigger presses a key when it is pulled this far, as a share of its whole way. It
// releases the key a little earlier. Otherwise a trembling finger would press it twice, for nitro.
constexpr float TriggerPress = 0.5f, TriggerRelease = 0.35f;
// Fingers on the touch screen are numbered from here on. The mouse, the keys and automatic players
// have lower numbers.
constexpr Input::Finger FirstTouch = 1;

/// Assigns keys by their position on the keyboard, so that they work with every layout.
struct KeyUse {
  SDL_Scancode key;
  Key meaning;
};
constexpr KeyUse KeyUses[] = {
    {SDL_SCANCODE_SPACE, Key::Tap},      {SDL_SCANCODE_RETURN, Key::Tap},
    {SDL_SCANCODE_W, Key::Up},           {SDL_SCANCODE_UP, Key::Up},
    {SDL_SCANCODE_S, Key::Down},         {SDL_SCANCODE_DOWN, Key::Down},
    {SDL_SCANCODE_LEFT, Key::Left},      {SDL_SCANCODE_A, Key::Left},
    {SDL_SCANCODE_RIGHT, Key::Right},    {SDL_SCANCODE_D, Key::Right},
    {SDL_SCANCODE_ESCAPE, Key::Back},    {SDL_SCANCODE_AC_BACK, Key::Back},
    {SDL_SCANCODE_C, Key::NextCamera},   {SDL_SCANCODE_S, Key::Brake},
    {SDL_SCANCODE_F1, Key::SlowMotion},  {SDL_SCANCODE_F2, Key::FastMotion},
    {SDL_SCANCODE_B, Key::Boost},        {SDL_SCANCODE_J, Key::Jump},
    {SDL_SCANCODE_K, Key::Damage},       {SDL_SCANCODE_F5, Key::CopyPose},
    {SDL_SCANCODE_F6, Key::PastePose},   {SDL_SCANCODE_T, Key::TrafficDensity},
    {SDL_SCANCODE_Y, Key::TrafficSpeed}, {SDL_SCANCODE_L, Key::Trailer},
    {SDL_SCANCODE_I, Key::Rivals},       {SDL_SCANCODE_V, Key::Crawler},
};

struct PadUse {
  SDL_GameControllerButton control;
  Key meaning;
};
constexpr PadUse PadUses[] = {
    {SDL_CONTROLLER_BUTTON_A, Key::Tap},        {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, Key::Tap},
    {SDL_CONTROLLER_BUTTON_B, Key::Back},       {SDL_CONTROLLER_BUTTON_START, Key::Back},
    {SDL_CONTROLLER_BUTTON_Y, Key::NextCamera},
};

/// Returns how long this many frames of the game last, ms.
float LengthOf(float frames) {
  return 1000 * frames * Time::RealDelta();
}

void Check(bool worked, const char* what) {
  if (!worked) throw std::runtime_error(fmt::format("cannot {}: {}", what, SDL_GetError()));
}

void Tell(Input& input, Key meaning, bool isDown) {
  if (isDown)
    input.Press(meaning);
  else
    input.Release(meaning);
}

/// While the player types, keys only write. The back key still works.
void ReadKey(Input& input, const SDL_KeyboardEvent& event) {
  const bool isDown = event.type == SDL_KEYDOWN;
  const SDL_Scancode key = event.keysym.scancode;
  if (input.IsTyping() && isDown) {
    if (key == SDL_SCANCODE_BACKSPACE) input.Type("\b");
    if (key == SDL_SCANCODE_RETURN || key == SDL_SCANCODE_KP_ENTER) input.Type("\n");
  }
  if (event.repeat) return;
  for (const KeyUse& use : KeyUses)
    if (use.key == key && (!isDown || !input.IsTyping() || use.meaning == Key::Back))
      Tell(input, use.meaning, isDown);
}

}  // namespace

struct Window::System {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  SDL_GameController* pad = nullptr;
  bool isTriggerPulled = false;
  bool hasKeyboard = false;  // true if the keyboard of a phone was opened
  Shakes shakes;
  std::deque<SDL_Event> events;  // not passed to the game yet, oldest first
  Uint32 readAt = 0;             // time when new events were last read, ms

  ~System() {
    if (pad) SDL_GameControllerClose(pad);
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_Quit();
  }

  void OpenPad() {
    for (int i = 0; !pad && i < SDL_NumJoysticks(); ++i) pad = SDL_GameControllerOpen(i);
  }

  std::optional<SDL_Event> NextEvent(int framesLeft);

  void Shake() {
    const auto shake = shakes.Next(SDL_GetTicks64() / 1000.);
    if (!shake || !pad) return;
    const auto level = [](float power) { return static_cast<Uint16>(Clamp01(power) * 0xFFFF); };
    SDL_GameControllerRumble(pad, level(shake->heavy), level(shake->light),
                             static_cast<Uint32>(std::max(shake->seconds, 0.f) * 1000));
  }
};

Window::Window(const WindowSettings& settings)
    : _settings(settings), _system(std::make_unique<System>()) {
  // Stops SDL from sending mouse events for touches, because the game handles fingers itself.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  if (settings.mode == WindowMode::Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (CanDraw())
    Open();
  else  // without a window, SDL must still report when Ctrl+C ends the program
    Check(SDL_Init(SDL_INIT_EVENTS) == 0, "listen to the system");
  Measure();
}

Window::~Window() = default;

void Window::Open() {
  const bool isOnScreen = _settings.mode == WindowMode::Screen;
  Check(SDL_Init(SDL_INIT_VIDEO) == 0, "open a window");
  // If no display answers, SDL would draw into memory, and the player would see nothing.
  if (isOnScreen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
    throw std::runtime_error("no display answers; --offscreen draws into memory");
  // If gamepads do not work, the game continues without them.
  if (isOnScreen && SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) _system->OpenPad();

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_RED_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_GREEN_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_BLUE_SIZE, 8);

  int width = _settings.width ? _settings.width : OffscreenWidth;
  int height = _settings.height ? _settings.height : OffscreenHeight;
  SDL_Rect screen;
  if (isOnScreen && !_settings.height && SDL_GetDisplayUsableBounds(0, &screen) == 0) {
    height = screen.h * 9 / 10;  // leaves room for the title bar and the taskbar
    width = height * 9 / 16;
  }
  const Uint32 flags =
      SDL_WINDOW_OPENGL | (isOnScreen ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
  _system->window = SDL_CreateWindow(_settings.title.c_str(), SDL_WINDOWPOS_CENTERED,
                                     SDL_WINDOWPOS_CENTERED, width, height, flags);
  Check(_system->window, "open a window");
  if (isOnScreen) SDL_SetWindowMinimumSize(_system->window, 270, 480);
  _system->context = SDL_GL_CreateContext(_system->window);
  Check(_system->context, "draw with OpenGL 3.3");
  SDL_GL_SetSwapInterval(isOnScreen ? 1 : 0);
  SDL_StopTextInput();  // SDL starts with text input on
}

void Window::Measure() {
  int width = _settings.width ? _settings.width : OffscreenWidth;
  int height = _settings.height ? _settings.height : OffscreenHeight;
  if (_system->window) SDL_GL_GetDrawableSize(_system->window, &width, &height);
  const int used = std::min(width, static_cast<int>(static_cast<float>(height) * WidestShape));
  _area = {(width - used) / 2, 0, std::max(used, 1), std::max(height, 1)};
}

Vector2 Window::VirtualSize() const {
  return {Input::ScreenWidth,
          Input::ScreenWidth * static_cast<float>(_area.height) / static_cast<float>(_area.width)};
}

/// Converts a position in the window to the virtual screen. x and y are 0 to 1, from the top left
/// corner.
Vector2 Window::ToVirtual(float x, float y) const {
  const auto all = static_cast<float>(_area.width + 2 * _area.x);
  const Vector2 size = VirtualSize();
  return {(x * all - static_cast<float>(_area.x)) / static_cast<float>(_area.width) * size.x,
          (1 - y) * size.y};
}

/// Reads all new events. Some systems tell when an event was read, not when it happened. Such
/// events are spread evenly over the next `frames` frames.
void Window::CollectEvents(int frames) {
  auto& events = _system->events;
  const Uint32 now = _system->readAt = SDL_GetTicks();
  for (SDL_Event event; SDL_PollEvent(&event);) events.push_back(event);
  const auto isStampedNow = [now](const SDL_Event& event) {
    return SDL_TICKS_PASSED(event.common.timestamp, now);
  };
  const auto first = std::ranges::find_if(events, isStampedNow);
  const auto count = static_cast<float>(events.end() - first);
  for (auto event = first; event != events.end(); ++event) {
    // Age of the event: 0 is now, 1 is `frames` frames ago.
    const float age = (static_cast<float>(events.end() - event) - 0.5f) / count;
    event->common.timestamp = now - static_cast<Uint32>(LengthOf(age * static_cast<float>(frames)));
  }
}

/// Returns the oldest event if it is due. Each frame except the last one leaves newer events to the
/// frames after it.
std::optional<SDL_Event> Window::System::NextEvent(int framesLeft) {
  if (events.empty()) return {};
  const SDL_Event event = events.front();
  const auto age = static_cast<int32_t>(readAt - event.common.timestamp);  // ms
  if (framesLeft > 1 && static_cast<float>(age) < LengthOf(static_cast<float>(framesLeft - 1)))
    return {};
  events.pop_front();
  return event;
}

/// Opens the keyboard of a phone while the player types. If the player hides it, typing ends.
void Window::OpenKeyboard(Input& input) {
  if (input.IsTyping() != std::exchange(_system->hasKeyboard, input.IsTyping()))
    input.IsTyping() ? SDL_StartTextInput() : SDL_StopTextInput();
  else if (input.IsTyping() && !SDL_IsTextInputActive())
    input.Type("\n");
}

void Window::ReadEvents(Input& input, int framesLeft) {
  if (_system->window) OpenKeyboard(input);
  // Size of the window in the units of mouse positions, which may differ from pixels.
  int width = 1, height = 1;
  if (_system->window) SDL_GetWindowSize(_system->window, &width, &height);
  const auto mouse = [&](int x, int y) {
    return ToVirtual(static_cast<float>(x) / static_cast<float>(width),
                     static_cast<float>(y) / static_cast<float>(height));
  };

  if (_system->events.empty()) CollectEvents(framesLeft);
  while (const auto next = _system->NextEvent(framesLeft)) {
    const SDL_Event& event = *next;
    switch (event.type) {
      case SDL_QUIT:
        _wantsToClose = true;
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure();
        if (event.window.event == SDL_WINDOWEVENT_EXPOSED) _isBlank = true;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) _hasFocus = true;
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
          _hasFocus = false;
          input.ReleaseAll();
        }
        break;
      case SDL_MOUSEMOTION:
        input.Drag(mouse(event.motion.x, event.motion.y), Input::Mouse);
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
          input.Press(mouse(event.button.x, event.button.y), Input::Mouse);
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) input.Release(Input::Mouse);
        break;
      case SDL_MOUSEWHEEL:
        input.TurnWheel(event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
        input.Press(ToVirtual(event.tfinger.x, event.tfinger.y),
                    FirstTouch + event.tfinger.fingerId);
        break;
      case SDL_FINGERMOTION:
        input.Drag(ToVirtual(event.tfinger.x, event.tfinger.y),
                   FirstTouch + event.tfinger.fingerId);
        break;
      case SDL_FINGERUP:
        input.Release(FirstTouch + event.tfinger.fingerId);
        break;
      case SDL_TEXTINPUT:
        input.Type(event.text.text);
        break;
      case SDL_KEYDOWN:
      case SDL_KEYUP:
        ReadKey(input, event.key);
        break;
      case SDL_CONTROLLERBUTTONDOWN:
      case SDL_CONTROLLERBUTTONUP:
        for (const PadUse& use : PadUses)
          if (use.control == event.cbutton.button)
            Tell(input, use.meaning, event.type == SDL_CONTROLLERBUTTONDOWN);
        break;
      case SDL_CONTROLLERDEVICEADDED:
        _system->OpenPad();
        break;
      case SDL_CONTROLLERDEVICEREMOVED:
        if (_system->pad && !SDL_GameControllerGetAttached(_system->pad)) {
          SDL_GameControllerClose(std::exchange(_system->pad, nullptr));
          input.ReleaseAll();
          _system->OpenPad();
        }
        break;
      default:
        break;
    }
  }
  input.screenHeight = VirtualSize().y;
  if (_system->pad) ReadPad(input);
  _system->Shake();
}

/// Reads the stick and the right trigger. Pulling the trigger does the same as the button above it.
void Window::ReadPad(Input& input) {
  SDL_GameController* pad = _system->pad;
  const auto isDown = [&](SDL_GameControllerButton control) {
    return static_cast<float>(SDL_GameControllerGetButton(pad, control));
  };
  Vector2 tilt(SDL_GameControllerGetAxis(pad, SDL_CONTROLLER_AXIS_LEFTX),
               -SDL_GameControllerGetAxis(pad, SDL_CONTROLLER_AXIS_LEFTY));
  tilt /= SDL_JOYSTICK_AXIS_MAX;
  if (glm::length(tilt) < StickDeadZone) tilt = {0, 0};
  tilt.x += isDown(SDL_CONTROLLER_BUTTON_DPAD_RIGHT) - isDown(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
  tilt.y += isDown(SDL_CONTROLLER_BUTTON_DPAD_UP) - isDown(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
  input.TiltStick(glm::clamp(tilt, Vector2(-1), Vector2(1)));

  const float pull = SDL_GameControllerGetAxis(pad, SDL_CONTROLLER_AXIS_TRIGGERRIGHT);
  const float least = _system->isTriggerPulled ? TriggerRelease : TriggerPress;
  const bool isPulled = pull > least * SDL_JOYSTICK_AXIS_MAX;
  if (isPulled != std::exchange(_system->isTriggerPulled, isPulled))
    Tell(input, Key::Tap, isPulled);
}

/// Paints the black bars beside the game.
void Window::ClearBars() const {
  if (_area.x == 0) return;
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glEnable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  const auto clear = [&](int x, int width) {
    glScissor(x, 0, width, _area.height);
    glClear(GL_COLOR_BUFFER_BIT);
  };
  clear(0, _area.x);
  clear(_area.x + _area.width, _area.x + 1);  // the bar can be one pixel wider on the right
  glDisable(GL_SCISSOR_TEST);
}

int Window::ScreenRate() const {
  constexpr int Usual = 60;
  SDL_DisplayMode shown{};
  if (_settings.mode == WindowMode::Screen)
    SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(_system->window), &shown);
  return shown.refresh_rate > 0 ? shown.refresh_rate : Usual;
}

void Window::HoldFrames(int pictures) {
  if (std::exchange(_heldPictures, pictures) != pictures) SDL_GL_SetSwapInterval(pictures);
}

void Window::Swap() {
  _isBlank = false;
  if (_system->window) ClearBars();
  if (!_keepsIn.empty()) ReadPicture().SavePng(std::exchange(_keepsIn, {}));
  if (_system->window) SDL_GL_SwapWindow(_system->window);
  if (_settings.mode == WindowMode::Offscreen)
    glFlush();  // draws the frame, although no screen shows it
}

Picture Window::ReadPicture() const {
  if (!CanDraw()) throw std::logic_error("a headless window has no picture");
  Picture picture{_area.width, _area.height, {}};
  const size_t row = static_cast<size_t>(_area.width) * 3;
  picture.pixels.resize(row * static_cast<size_t>(_area.height));
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(_area.x, _area.y, _area.width, _area.height, GL_RGB, GL_UNSIGNED_BYTE,
               picture.pixels.data());
  // Turns the rows around, because OpenGL starts with the lowest row.
  for (size_t low = 0, high = static_cast<size_t>(_area.height) - 1; low < high; ++low, --high)
    std::swap_ranges(picture.pixels.begin() + static_cast<ptrdiff_t>(low * row),
                     picture.pixels.begin() + static_cast<ptrdiff_t>((low + 1) * row),
                     picture.pixels.begin() + static_cast<ptrdiff_t>(high * row));
  return picture;
}

void Window::Rumble(float heavy, float light, float seconds) {
  _system->shakes.Ask({heavy, light, seconds});
  _system->Shake();
}

}  // namespace engine
