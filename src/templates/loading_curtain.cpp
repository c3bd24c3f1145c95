/*
 * Builds the loading screen, and a plain message screen for when the game cannot go on. Both share
 * the same sky and the same layout for a title with a sentence. The loading screen creates all its
 * parts at once and hands them to its view component, so that the view can switch between them
 * later.
 */
#include "templates/loading_curtain.h"

#include "content/loading_curtain.h"
#include "content/loading_warning.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;

namespace {

constexpr int AboveAll = 200;

Slab& Sky(Rectangle& parent, const char* name, const Color& low, const Color& high) {
  auto& sky = game::Plain(parent, name, game::WholeScreen, {low, high}, Hold::Fill);
  return sky;
}

// Returns the object of the group, so that the title and the sentence can be switched on and off
// together.
SceneObject& DrawFault(Rectangle& parent, const char* name, const char* title, const char* text) {
  auto& all = parent.Group(name, {72, 760, 1296, 380}, Hold::Share);
  all.Write(title, {72, 900, 1296, 200}, {.size = 200});
  all.Write(text, {72, 790, 1296, 80}, {.size = 60, .font = Font::Sentence}).color = game::Second;
  return all.object;
}

}  // namespace

game::LoadingWarning& AddLoadingWarning(Rectangle& place) {
  auto& warning = place.object.Add<game::LoadingWarning>();
  warning.noInternet =
      DrawFault(place, "NoInternet", "NO CONNECTION", "Go online to download this.");
  warning.brokenLevel =
      DrawFault(place, "BrokenLevel", "ROAD CLOSED", "Sorry, this level is broken.");
  warning.retryButton = game::MainButton(place, "TRY AGAIN", {72, 400, 1296, 236});
  // Hides the whole place, not only the texts, so the caller must give a rectangle that holds
  // nothing else. Both faults share one spot and would overlap if they were active together.
  place.object.SetActive(false);
  return warning;
}

void LoadingCurtain(SceneObject& object) {
  auto& screen = Screen(object, AboveAll);
  auto& curtain = object.Add<game::LoadingCurtain>();
  auto& all = screen.Group("Container", game::WholeScreen, Hold::Fill);
  all.touch = true;  // keeps touches from reaching what is behind the loading screen
  curtain.container = all;

  auto& plain = Sky(all, "Background", game::Night, game::Night3);
  game::Sunrise(plain, {720, 1180}, 250, Hold::Share);
  curtain.background = plain.object;
  // Lies over the plain background and fills the same area. It differs in its larger sun, with a
  // radius of 520 instead of 250.
  auto& first = Sky(all, "FirstLoadBackground", game::Night, game::Night3);
  game::Sunrise(first, {720, 1180}, 520, Hold::Share);
  curtain.firstLoadBackground = first.object;

  auto& logo = all.Group("Logo", {72, 700, 1296, 420}, Hold::Share);
  logo.Write("CORVANTA", {72, 830, 1296, 290}, {.size = 380});
  logo.Write("3D", {72, 660, 1296, 120}, {.size = 150}).color = game::Accent;
  curtain.logo = logo.object;

  curtain.progressBar = game::Bar(all, "Progress", {272, 480, 896, 24});

  curtain.warning = AddLoadingWarning(all.Group("Warning", {72, 400, 1296, 740}, Hold::Share));
}

// Has no button and no view component, so the player cannot leave this screen from here.
void Message(SceneObject& object, const char* title, const char* text) {
  auto& sky = Sky(Screen(object), "Background", game::Night, game::Night3);
  game::Sunrise(sky, {720, 1180}, 250, Hold::Share);
  DrawFault(sky, "Message", title, text);
}

}  // namespace templates
