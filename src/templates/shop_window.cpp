// Builds the shop for helmets and clothes. A figure wears what the player selects.
#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "lobby/garage_start_button.h"
#include "riders/item_shop_personage.h"
#include "shop/garage_hud.h"
#include "shop/personage_view_rotator.h"
#include "shop/shop_item_button.h"
#include "shop/shop_window.h"
#include "templates/lobby_hud.h"
#include "templates/opening.h"
#include "templates/rider.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

namespace {

// --- the figure on its stand

constexpr int PictureSize = 1000;  // width and height of the figure's picture, pixels

/// Adds the round stand on which the figure turns. The stand has a bright edge.
void DrawStand(SceneObject& stage) {
  constexpr float Radius = 0.62f, Height = 0.07f;
  constexpr int Corners = 24;
  MeshBuilder stand;
  // Corner 0 lies at +z and the numbers run towards +x: corner 6 of 24 has an angle of 90° and
  // gives {radius, y, 0}. Corner 24 comes round to corner 0 again, so the loop can ask for i + 1
  // without a special case for the last slice.
  const auto at = [](int corner, float radius, float y) {
    const float angle = 2 * Pi * static_cast<float>(corner) / Corners;
    return Vector3{std::sin(angle) * radius, y, std::cos(angle) * radius};
  };
  // Each pass builds one slice from the middle outwards: the flat top at y = 0, a bright ring 3 cm
  // wide that drops by 1.5 cm, and the dark wall down to 7 cm. The stand has no underside.
  for (int i = 0; i < Corners; ++i) {
    stand.color = Color::Hex(0x18203A);
    stand.surface = Surface::Painted;
    stand.Triangle({0, 0, 0}, at(i, Radius - 0.03f, 0), at(i + 1, Radius - 0.03f, 0));
    stand.color = Color::Hex(0x3D4A73);
    stand.Quad(at(i, Radius - 0.03f, 0), at(i, Radius, -0.015f), at(i + 1, Radius, -0.015f),
               at(i + 1, Radius - 0.03f, 0));
    stand.color = Color::Hex(0x0D1325);
    stand.Quad(at(i, Radius, -0.015f), at(i, Radius, -Height), at(i + 1, Radius, -Height),
               at(i + 1, Radius, -0.015f));
  }
  auto& mesh = stage.Child("Stand").Add<MeshRenderer>();
  mesh.mesh = stand.Build();
  mesh.material = std::make_shared<Material>();
  mesh.shade = Shade::Cast;
  mesh.isSharp = true;  // marks the place that the lights and shadows of the picture follow
}

/// Returns the light on the figure: a strong warm lamp at the upper left, which casts the shadow of
/// the helmet on the chest, and a blue one from the right. Dark parts are blue, too.
Atmosphere StageLight() {
  // What is not set here keeps its value from the showroom.
  Atmosphere air = Atmosphere::Showroom();
  air.SunSide = -120;
  air.SunLightHeight = 50;
  air.SunLight = Color::Hex(0xFFE4CC);
  air.SunStrength = 1.7f;
  air.RiderLight = Color::Hex(0x5C86FF);
  air.RiderLightStrength = 3;
  air.AmbientUp = Color::Hex(0x5F78F0);
  air.AmbientAhead = air.AmbientSideways = air.AmbientBack = Color::Hex(0x5468E0);
  air.AmbientDown = Color::Hex(0x4A3050);
  air.AmbientStrength = 0.55f;
  air.RimCold = Color::Hex(0x78A0FF);
  // The visor reflects a narrow red evening in a dark sky.
  air.Sky = {{0, Color::Hex(0x8A2E22)},
             {4, Color::Hex(0xE8683A)},
             {10, Color::Hex(0x50203A)},
             {25, Color::Hex(0x12183A)},
             {90, Color::Hex(0x0A1028)}};
  return air;
}

// Both points are measured from the stage, in metres; the field of view is in degrees.
struct EyePlace {
  Vector3 at, target;
  float fieldOfView;
};
// The eye is 4.77 m from its target, so 13° show about 1.09 m, from 0.78 m to 1.86 m above the
// stand. `WholeFigure` shows about 2.65 m, from -0.79 m to 1.86 m. The upper edge is the same in
// both, so the head stays in place while the legs come into view. Keep this in mind when you
// change one of the numbers.
constexpr EyePlace UpperHalf{{-1.25f, 1.4f, 4.6f}, {0, 1.32f, 0}, 13};
constexpr EyePlace WholeFigure{{-1.15f, 1.05f, 5.2f}, {0, 0.535f, 0}, 27.8f};

// What `Shop` needs to put the figure on the page: the eye has the picture, and the figure is what
// the player turns.
struct Stage {
  SceneObject& figure;
  Camera& eye;
};
// Builds the figure, its stand and the camera that draws them into an image. Sets `figure` and
// `cameraMotion` of the view, and returns the rest to the caller.
Stage DrawStage(SceneObject& window, game::ShopWindow& view) {
  constexpr float OutOfSight = -3200;  // height of the figure, far away from all other cameras, m
  SceneObject& stage = window.Child("Stage");
  // The camera looks along the road, because the lights of pictures are meant for this direction.
  stage.transform.SetPose({{0, OutOfSight, 0}, AngleAxis(180, Up)});
  SceneObject& figure = stage.Child("Personage", DrawStandingRider);
  // This needs `DrawStandingRider` to have put an ItemShopPersonage on the figure's own object.
  view.figure = figure.Get<game::ItemShopPersonage>();
  DrawStand(stage);

  SceneObject& eyeObject = stage.Child("Eye");
  auto& eye = eyeObject.Add<Camera>();
  eye.transform.SetLocalPosition(UpperHalf.at);
  eye.fieldOfView = UpperHalf.fieldOfView;
  eye.farthest = 50;
  eye.lens = 5;  // shows the detailed models, although the camera stands far away
  eye.air = StageLight();
  eyeObject.Add<ColorCurvesEffect>().settings.saturation = 1.2f;
  // The camera and the photo on the page share this image. It is square, like the box of the
  // photo, so the figure is not stretched.
  eye.image = std::make_shared<DrawnImage>(PictureSize, PictureSize);

  // The camera shows the upper half of the figure. For trousers and boots, it shows the whole
  // figure.
  const auto look = [](const EyePlace& place) { return LookRotation(place.target - place.at); };
  eye.transform.SetLocalRotation(look(UpperHalf));
  // The motion needs the turn relative to `UpperHalf`, not the rotation itself. Below,
  // std::remainder brings each angle between -180° and 180°: 355° becomes -5°, so the camera takes
  // the short way.
  const Vector3 turn = ToEuler(glm::inverse(look(UpperHalf)) * look(WholeFigure));
  auto& motion = eyeObject.Add<Animator>();
  motion.realTime = true;
  // This state has no motion of its own: it stands for the pose set above. Position and turn in
  // "Whole" are therefore differences from `UpperHalf`, while the field of view is the final
  // value.
  motion.State("Upper").When("Whole", 0);
  motion.State("Whole")
      .When("Whole")
      .To(eyeObject,
          {.position = WholeFigure.at - UpperHalf.at,
           .turn = {std::remainder(turn.x, 360.f), std::remainder(turn.y, 360.f), 0}},
          0.35f, Ease::InOut)
      .To(eye, &Camera::fieldOfView, WholeFigure.fieldOfView, 0.35f, Ease::InOut);
  view.cameraMotion = motion;
  return {figure, eye};
}

// --- cards of items

void DrawItemCard(SceneObject& object) {
  constexpr Box Whole{0, 0, 296, 372};
  auto& card = Sheet(object, Whole.width, Whole.height);
  auto& view = object.Add<game::ShopItemButton>();
  auto& button = card.Put<Button>("Button", Whole);
  button.object.Add<game::PlaySoundButton>();
  view.button = button;
  // Comes before the face, so that the face covers its middle. What remains is an edge of 8 units
  // at the sides and 16 above and below.
  auto& frame = button.Put<Slab>("Selected", {-8, -16, 312, 404});
  frame.cut = 40;
  frame.color = game::Rival;
  view.selectedFrame = frame.object;
  auto& face = game::Card(button, "Face", Whole);
  view.face = face;
  view.freeColor = Color::Hex(0x3E4660);
  view.boughtColor = Color::Hex(0x4656B4);
  view.icon = button.Draw(Sprite{}, {18, 88, 260, 260});
  view.icon->keepsShape = true;
  // The stars start at 57, 121 and 185, and the last one ends at 239, so the row is centred on the
  // card, which is 296 wide.
  for (int i = 0; i < 3; ++i)
    view.stars.push_back(
        button.Draw(Icon::Star, {57 + 64 * static_cast<float>(i), 23, 54, 54}, White));
  auto& lock = button.Draw(Icon::Lock, {96, 164, 104, 104}, White);
  view.lock = lock.object;
  auto& tick = button.Draw(Icon::Check, {212, 294, 68, 68}, game::Accent);
  view.equippedTick = tick.object;
  // The badge sticks out of the card's upper right corner, by 14 units to the right and 26
  // upwards.
  view.newBadge = game::AddPlate(button, "!", {244, 320, 66, 78}).object;
}

void DrawKinds(game::Rectangle& page, Opening& opening, game::ShopWindow& view) {
  // `Icons`, `Names` and `view.kinds` share one index, so a new kind needs an entry in both lists,
  // at the same place.
  constexpr Sprite Icons[]{Icon::Helmet, Icon::Jacket, Icon::Trousers, Icon::Boots};
  constexpr const char* Names[]{"Helmets", "Jackets", "Trousers", "Boots"};
  // Boxes inside a group still count from the corner of the page, not of the group. To move the
  // row, change the boxes of its parts, too.
  auto& row = page.Group("Kinds", {72, 852, 1296, 140});
  view.previous = game::DarkButton(row, "", {72, 852, 140, 140}, Icon::Left, 70);
  view.next = game::DarkButton(row, "", {1228, 852, 140, 140}, Icon::Right, 70);
  view.openColor = White;
  view.closedColor = game::Inactive;
  // The four buttons start at 236, 482, 728 and 974. The last one ends at 1204, which leaves the
  // same 24 units to the right arrow as there are between the left arrow and the first button.
  for (int i = 0; i < game::ShopWindow::KindCount; ++i) {
    const Box box{236 + 246 * static_cast<float>(i), 852, 230, 140};
    auto& button = row.Put<Button>(Names[i], box);
    button.reach = 8;
    auto& ground = game::Well(button, "Ground", box);
    ground.cut = 30;
    // Edge and face are in one group, so that the view can show or hide the look of an open kind
    // through a single object. The face is 7 units smaller on each side, which leaves the edge
    // visible.
    auto& open = button.Group("Open", box);
    auto& edge = open.Put<Slab>("Edge", box);
    edge.cut = 32;
    edge.color = game::Rival;
    game::Card(open, "Face", box.Inside(7)).cut = 28;
    auto& icon = button.Draw(Icons[i], {box.x + 69, 876, 92, 92});
    view.kinds[i] = {button, open.object,
                     game::AddPlate(button, "!", {box.x + 182, 940, 52, 62}).object, icon};
  }
  // Must come after the loop, because it finds only buttons that are already in the row.
  for (const auto& button : row.object.GetAllInChildren<Button>())
    button->object.Add<game::PlaySoundButton>();
  opening.Row(row);
}

// --- the button below the cards

/// Adds the button to buy an item. It is bright if the player has enough money, and dark if not.
game::BuyButton& DrawBuyButton(game::Rectangle& page, int prices) {
  constexpr Box Whole{332, 160, 1036, 236};
  auto& button = page.Put<Button>(prices == 1 ? "Buy" : "BuyForTwo", Whole);
  auto& view = button.object.Add<game::BuyButton>();
  view.button = button;
  view.payable = game::Ink;
  view.tooDear = Color::Hex(0xE64040);
  view.bright = game::MainButton(button, "", Whole).object;
  view.darkened = game::DarkButton(button, "", Whole).object;
  game::Well(*view.darkened->Get<Rectangle>(), "Well", {372, 196, 956, 168});
  // Both faces are complete buttons, but serve only as looks for the outer button, the one that
  // the view knows. They must not take the touches meant for it.
  for (const auto& face : {view.bright, view.darkened}) {
    face->Get<Rectangle>()->letsTouchesIn = false;
    face->Get<game::LabelButton>()->fadesIn = false;
  }
  for (int i = 0; i < prices; ++i) {
    // A single price is in the middle of the button: 332 + 1036 / 2 = 850. Two prices are 252
    // units to the left and right of 882, the middle of the line between them.
    const float middle = prices == 1 ? 850 : i == 0 ? 630 : 1134;
    auto& price = button.Group("Price", {middle - 230, 178, 460, 200});
    price.arrangement = {.way = Arrangement::Way::Row, .spacing = 24};
    auto& icon = price.Draw(Icon::Coin, {middle - 200, 218, 120, 120});
    auto& amount = price.Write("0", {middle - 60, 178, 240, 200}, {.size = 160});
    amount.hugs = true;
    view.views.push_back({icon, amount});
  }
  if (prices == 2) button.Put<Slab>("Line", {880, 210, 4, 136}).color = game::Ink.WithAlpha(0.4f);
  button.object.SetActive(false);
  return view;
}

/// Adds a warning that appears when the player cannot pay.
void DrawWarning(game::Rectangle& page, const game::GarageHud& menu) {
  auto& warning = page.Put<Slab>("NotEnough", {262, 1040, 916, 132});
  warning.face = {game::Danger, Color::Hex(0xFF6E30)};
  auto& text = warning.Write("", {262, 1040, 916, 132}, {.size = 112});
  auto& warn = page.object.Add<game::NotEnoughCurrencyWarn>();
  warn.text = text;
  warn.buttons = menu.buyButtons;
  auto& motion = warning.Animate(engine::InRealTime);
  // The strip rises by 60 units in 0.2 s, stays, and fades out from 1.4 s to 1.55 s. Switching it
  // off must come after that, or the fading would be cut short.
  motion.State("NotEnoughCurrency_Show")
      .From(warning, {.y = -60, .alpha = 0}, 0.2f)
      .At(1.4f)
      .To(warning, {.alpha = 0}, 0.15f)
      .At(1.6f)
      .SwitchOff(warning);
  warn.animation = motion;
  warn.panel = warning.object;
  warning.object.SetActive(false);
}

void DrawLowerMenu(game::Rectangle& page, Opening& opening, game::ShopWindow& view) {
  auto& row = page.Group("LowerMenu", {72, 160, 1296, 236});
  auto& lobby = game::DarkButton(row, "", {72, 160, 236, 236}, Icon::House, 120);
  lobby.answersBack = true;
  lobby.object.Add<game::PlaySoundButton>();
  view.closeButton = lobby;

  auto& menu = row.object.Add<game::GarageHud>();
  // START, UNLOCK and the two buy buttons fill the same box, and all of them start switched off.
  // GarageHud gets each of them.
  auto& start = game::MainButton(row, "START", {332, 160, 1036, 236});
  auto& startButton = start.object.Add<game::GarageLowerMenuButton>();
  startButton.button = start;
  start.object.Add<game::PlaySoundButton>();
  // HideLobby() runs right here, while the window is being built; only ShowLobby waits for the
  // click.
  start.Clicked.Add(&opening.HideLobby(), &game::LobbyCover::ShowLobby);
  start.object.Add<game::GarageStartButton>();
  start.object.Add<game::DestroyObjectOnClick>().gameObject = view.object;
  start.object.SetActive(false);
  start.fadesIn = false;  // otherwise its text would fade in again with each tap on a card
  menu.startLevelButton = startButton;

  auto& locked = game::DarkButton(row, "UNLOCK", {332, 160, 1036, 236}, Icon::Lock, 120);
  auto& info = locked.object.Add<game::ItemUnlockInfo>();
  info.button = locked;
  info.text = locked.label;
  // This button only tells the player something, so it takes no clicks. Its label is handed to
  // ItemUnlockInfo as the text to fill.
  locked.interactable = false;
  locked.fadesIn = false;
  locked.object.SetActive(false);
  menu.itemUnlockInfo = info;
  // The order counts: the first entry has one price, the second has two.
  for (const int prices : {1, 2}) menu.buyButtons.push_back(DrawBuyButton(row, prices));
  opening.Row(row);
  DrawWarning(page, menu);
}

void DrawPurse(game::Rectangle& page, Opening& opening) {
  using enum game::CurrencyTypeId;
  auto& row = page.Group("Purse", {72, 2308, 1296, 116}, Hold::Top);
  row.Write("OUTFIT", {72, 2308, 452, 116}, {.size = 140, .align = Align::Left});
  DrawCurrency(row, Cup, {548, 2308, 210, 116});
  DrawCurrency(row, Prestige, {782, 2308, 210, 116});
  DrawCurrency(row, Money, {1016, 2308, 352, 116});
  opening.Row(row);
}

// Builds the window from back to front: sky, sun, figure, the darkness over its legs, and then the
// controls. The rows go to `opening` from top to bottom: purse, kinds, cards, lower menu.
void Shop(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::ShopWindow>();
  Opening opening(window, view);
  auto& sky = game::Plain(window, "Evening", game::WholeScreen,
                          {Color::Hex(0x1D2145), Color::Hex(0x0A1024)}, Hold::Fill);
  sky.touch = true;
  opening.FadeIn(sky);
  auto& page = game::AddPage(window, "Page", 2560);
  opening.Sun(game::Sunrise(page, {720, 1050}, 690), 690);

  // Must come before the picture, which needs the camera's image and the figure.
  const Stage stage = DrawStage(object, view);
  constexpr Box PictureBox{-70, 680, 1580, 1580};
  auto& picture = page.Draw(Photo{.image = stage.eye.image}, PictureBox);
  picture.touch = true;
  picture.object.Add<game::PersonageViewRotator>().personage = stage.figure;
  opening.FadeIn(picture);
  // Darkens the figure's legs below `Horizon`, and fully below `FullyDark`. Otherwise the legs
  // would shine through the cards in front of them.
  constexpr float Horizon = 1050, FullyDark = 950;
  // Each cover reaches one page width beyond the page on both sides, so that no edge shows on wide
  // screens.
  const auto cover = [&](const char* name, float from, float to, Color bottom, Color top) {
    opening.FadeIn(game::Plain(page, name, {-1440, from, 3 * 1440, to - from}, {bottom, top}));
  };
  // The two covers meet in the same colour, `Night2`, so there is no seam. With the upper half in
  // view, `Horizon` cuts the figure about 1 m above the stand. With the whole figure in view, the
  // top of the stand is at about 1150 on the page, so the boots stay clear of the darkness.
  cover("Ground", 0, FullyDark, game::Night, game::Night2);
  cover("Dusk", FullyDark, Horizon, game::Night2, game::Night2.WithAlpha(0));

  DrawPurse(page, opening);
  DrawKinds(page, opening, view);
  auto& cards = page.Put<ScrollList>("Cards", {0, 410, 1440, 430});
  cards.isAcross = true;
  cards.clips = false;
  cards.Content().arrangement = {.way = Arrangement::Way::Row,
                                 .spacing = 24,
                                 .align = Align::Left,
                                 .margin = 72,
                                 .fits = true};
  view.cards = cards;
  // The list starts empty; the window gets the list and the function that builds a card.
  view.drawCard = DrawItemCard;
  opening.Row(cards);
  DrawLowerMenu(page, opening, view);
}

}  // namespace

void AddShop(ContentCatalogue& catalogue) {
  catalogue.Add("Window/Shop", Shop);
}

}  // namespace templates
