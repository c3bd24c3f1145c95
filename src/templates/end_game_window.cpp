/*
 * Builds the window after a race and wires its parts to the view components that run it.
 * `EndGameWindow` makes the screen and the page "Reward". Its helpers add rows to this page, give
 * a viewer component its texts, buttons and animators, and the window's view keeps these viewers.
 * The message about a new club, the texts on first prizes and the page of the next bike are made
 * ahead and stay inactive. The helpers share one `opening`, so the order in which they are called
 * is the order in which it gets the rows. What is added later to a parent lies in front, so moving
 * a call can also change what covers what.
 */
#include "templates/end_game_window.h"

#include "finish/cups_changer_view.h"
#include "finish/end_game_reward_viewer.h"
#include "finish/end_game_window.h"
#include "finish/first_prizes.h"
#include "finish/reward_multiplier_viewer.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/confity_generator.h"
#include "ui/fly_currency_particle.h"
#include "ui/kit/kit.h"
#include "ui/text_count_renderer.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

namespace {

// The confetti is returned switched off, and the caller decides when it starts. The window and the
// page of the next bike hand it to their views as it is, while `DrawClub` switches it on inside a
// message that is itself inactive.
game::ConfityGenerator& DrawConfity(Rectangle& parent) {
  auto& confity = parent.Put<game::ConfityGenerator>("Confity", game::WholeScreen, Hold::Fill);
  confity.colors = {game::Accent,         White,
                    Color::Hex(0xFF8F50), Color::Hex(0xFFC07C),
                    Color::Hex(0xC9543F), Color::Hex(0x84477A)};
  confity.size = {16, 30};
  // Each shape is a list of corners between -1 and 1, followed by its stretch in x and y. The
  // streamer is a square stretched by 0.45 and 2.6, so it is almost six times as high as wide. The
  // last shape has three corners, a triangle.
  confity.sprites = {{{{-1, -1}, {1, -0.7f}, {1, 1}, {-1, 0.7f}}, {1, 1.5f}},  // a torn card
                     {{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}, {0.45f, 2.6f}},    // a paper streamer
                     {{{-1, -0.8f}, {1, -0.8f}, {0, 1}}, {1.2f, 1.2f}}};
  // Confetti on the first path sways from side to side. Confetti on the second drifts to one side.
  confity.xCurves = {{{0, 0}, {0.15f, 1}, {0.35f, -1}, {0.55f, 1}, {0.75f, -1}, {1, 1}},
                     {{0, 1}, {0.3f, 0.2f}, {0.6f, 1}, {1, 0}}};
  confity.object.SetActive(false);
  return confity;
}

// Holds references to parts that belong to the page, so it can be returned and dropped freely.
// Callers take from it what they wire: the coin as the target of flying particles, the total and
// the animator.
struct PurseView {
  Image& coin;
  game::TextCountRenderer& total;
  Animator& motion;
};
/// Adds a counter for one of the player's currencies. It slides in when the player is paid.
PurseView DrawPurse(Rectangle& page, const Box& box, Sprite sign) {
  const auto purse = game::Purse(page, "0", box, Hold::Top, true);
  purse.coin.sprite = sign;
  auto& total = purse.amount.object.Add<game::TextCountRenderer>();
  total.text = purse.amount;
  total.hasSound = false;
  auto& motion = purse.all.Animate(engine::InRealTime);
  // The counter stays away while "Paying" is 0. Moved by 800, its left edge goes from 1016 to
  // 1816, beyond the right side of a board 1440 wide.
  motion.State("Away").When("Paying", 0).To(purse.all, {.x = 800}, 0.25f);
  motion.State("Add").From(purse.coin, {.scale = 1.35f}, 0.16f);
  return {purse.coin, total, motion};
}

/// Adds a prize that flies into its own counter below the money.
game::EndGameRewardViewer::Prize DrawPrize(Rectangle& page, game::CurrencyTypeId currency,
                                           Sprite sign, Rectangle& from, float y) {
  // `y` puts the counter into a column below the money. The money is at 2308, the stars at 2168
  // and the cups at 2028, so steps of 140 leave 24 units between counters 116 high. A further
  // prize needs its own step.
  const PurseView purse = DrawPurse(page, {1016, y, 352, 116}, sign);
  auto& flying = page.object.Add<game::FlyCurrencyParticleGenerator>();
  flying.currency = currency;
  // Particles start at the sign of the prize on the page and end at the coin of its counter.
  // `from` must therefore be drawn before this call.
  flying.source = from;
  flying.target = purse.coin;
  flying.sky = page;
  flying.speed = {1000, 1300};
  flying.scale = {0.7f, 1};
  game::EndGameRewardViewer::Prize prize{
      .currency = currency, .purse = purse.total, .flying = flying};
  prize.motion = purse.motion;
  return prize;
}

/// Adds texts that explain cups, stars and club points. They appear when the player wins the first
/// of each.
game::FirstPrizes& DrawFirstPrizes(Rectangle& page) {
  auto& all = page.Group("FirstPrizes", game::WholeScreen);
  auto& view = all.object.Add<game::FirstPrizes>();
  // The three lines are drawn at the same place, and the column sets them apart. They need 3 * 210
  // + 2 * 20 = 670 of the 680 units, so a fourth line or a wider spacing needs a higher group.
  auto& lines = all.Group("Lines", {72, 680, 1296, 680});
  lines.arrangement = {.way = Arrangement::Way::Column, .spacing = 20};
  // `what` is both the name of the line's object and its title, so changing the title renames the
  // object too.
  const auto draw = [&](Sprite sign, const char* what, const char* use) -> Rectangle& {
    auto& line = game::Glass(lines, what, {72, 680, 1296, 210});
    line.Draw(sign, {118, 730, 110, 110}, sign == Sprite{Icon::GoldCup} ? Color{} : White);
    line.Write(what, {280, 780, 1050, 90}, {.size = 88, .align = Align::Left});
    line.Write(use, {280, 712, 1050, 60},
               {.size = 54, .align = Align::Left, .font = Font::Sentence})
        .color = game::Second;
    return line;
  };
  view.cup = draw(Icon::GoldCup, "CUPS", "Earn one per win to buy the best outfits");
  view.stars = draw(Icon::Star, "STARS", "Collect them to buy helmets and clothes");
  view.clubPoints = draw(Icon::Badge, "CLUB POINTS", "Race to earn them and unlock new clubs");
  view.button = game::MainButton(all, "GREAT", {72, 400, 1296, 236}, Icon::Check);
  view.button->answersBack = true;
  view.button->object.Add<game::PlaySoundButton>();
  auto& motion = all.Animate(engine::InRealTime);
  motion.State("Show").From(all, game::Below, 0.24f);
  // Stays hidden until it is switched on. It covers the same place as the rows of the page,
  // including the button at 400, so it should not be seen together with them.
  all.object.SetActive(false);
  return view;
}

/// Adds the stars of this race beside the money. They fly into their own counter.
void DrawStars(Rectangle& page, Rectangle& money, game::EndGameRewardViewer& view) {
  // The group is added to the row of the money after the coin and the amount, so it becomes the
  // third item of that row and moves with it when the window opens.
  auto& prestige = money.Group("Stars", {1000, 1700, 330, 200});
  prestige.arrangement = {.way = Arrangement::Way::Row, .spacing = 16, .fits = true};
  auto& star = prestige.Draw(Icon::Star, {1000, 1740, 120, 120}, White);
  auto& stars = prestige.Write("0", {1130, 1700, 200, 200}, {.size = 180});
  stars.hugs = true;
  // `prize` refers to an element inside `prizes`. Its last fields are set at once, because
  // `EndGameWindow` later adds the cups to the same list, and growing a list can move its
  // elements.
  auto& prize = view.prizes.emplace_back(
      DrawPrize(page, game::CurrencyTypeId::Prestige, Icon::Star, star, 2168));
  prize.seen = prestige.object;
  prize.earned = stars;
}

/// Adds the money of this race, the player's total, and the coins that fly from one to the other.
game::EndGameRewardViewer& DrawMoney(Rectangle& page, Opening& opening) {
  // One component counts the amount in this row and another shows the total in the corner. The
  // coins fly from the coin of this row to the coin of that counter. `EndGameRewardViewer` gets
  // both texts, the coins and the counter's animator, and so ties the payment together.
  auto& money = page.Group("Money", {120, 1680, 1200, 240});
  money.arrangement = {.way = Arrangement::Way::Row, .spacing = 50};
  auto& coin = money.Draw(Icon::Coin, {300, 1705, 190, 190});
  auto& amount = money.Write("0", {540, 1680, 600, 240}, {.size = 340});
  amount.hugs = true;
  opening.Row(money);
  auto& moneys = amount.object.Add<game::TextCountRenderer>();
  moneys.text = amount;
  moneys.speed = 1 / 30.f;
  auto& swelling = money.Animate();  // the amount is larger while it counts up
  swelling.realTime = true;
  swelling.State("Counting").When("Add").To(money, {.scale = 1.08f}, 0.12f);
  moneys.animator = swelling;

  const PurseView purse = DrawPurse(page, {1016, 2308, 352, 116}, Icon::Coin);

  auto& coins = page.object.Add<game::FlyCurrencyParticleGenerator>();
  coins.source = coin;
  coins.target = purse.coin;
  coins.sky = page;
  coins.speed = {1300, 1800};
  coins.scale = {0.6f, 0.9f};
  moneys.particleGenerator = coins;

  auto& view = money.object.Add<game::EndGameRewardViewer>();
  view.moneys = moneys;
  view.purse = purse.total;
  view.coins = coins;
  view.motion = purse.motion;

  // Comes last, because it adds its prize to the finished `view` and its group to the end of the
  // row.
  DrawStars(page, money, view);
  return view;
}

/// Adds the progress bar of the next club, and the badge that flies from the sun to this bar.
game::ClubProgressViewer& DrawClub(Rectangle& window, Rectangle& page, Opening& opening) {
  auto& panel = game::Glass(page, "Club", {72, 1380, 1296, 230});
  opening.Row(panel);
  auto& view = panel.object.Add<game::ClubProgressViewer>();
  view.cupTarget = panel.Draw(Icon::Badge, {110, 1434, 124, 124}, game::Night4);
  auto& name = panel.Write("", {272, 1490, 800, 100}, {.size = 88, .align = Align::Left});
  view.progressText = panel.Write("", {1034, 1490, 300, 100}, {.size = 88, .align = Align::Right});
  view.progressBar = game::Bar(panel, "Points", {272, 1424, 1062, 56});
  // This badge lies in the same box as the golden cup that `EndGameWindow` draws on the sun, {570,
  // 2002, 300, 300}, so its flight to `cupTarget` starts exactly there. If one box moves, the
  // other must follow.
  auto& cup = page.Draw(Icon::Badge, {570, 2002, 300, 300}, White);
  cup.object.name = "FlyingCup";
  cup.object.SetActive(false);
  view.cup = cup;

  // The message is a child of the window and not of the page. It therefore lies in front of the
  // whole page, even of rows that are added to the page later, and does not fade when the page
  // does.
  auto& popup = window.Group("NewClub", game::WholeScreen, Hold::Fill);
  game::Dusk(popup, 0.9f);
  auto& confity = DrawConfity(popup);
  confity.object.SetActive(true);  // the confetti starts as soon as the message opens
  view.confityGenerator = confity;
  auto sunrise = game::Sunrise(popup, {720, 1330}, 390);
  sunrise.sun.Draw(Icon::Badge, {570, 1350, 300, 300}, White);
  auto& title = popup.Write("", {72, 1060, 1296, 230}, {.size = 220});
  auto& line = popup.Write("Now open, with new bikes", {72, 960, 1296, 80},
                           {.size = 60, .font = Font::Sentence});
  line.color = game::Second;
  auto& close = game::MainButton(popup, "GREAT", {72, 400, 1296, 236}, Icon::Check);
  close.answersBack = true;
  close.object.Add<game::PlaySoundButton>();
  popup.object.SetActive(false);
  view.popup = popup.object;
  view.closePopup = close;
  // Both texts are created empty and handed over together, so that the bar and the message can
  // name the same club.
  view.nextClubNames = {name, title};
  auto& motion = popup.Animate(engine::InRealTime);
  motion.State("Hide").To(popup, {.alpha = 0}, 0.15f);
  view.popupMotion = motion;
  return view;
}

/// Adds the zones on an arc. Each shows the number by which it multiplies the money, and lights up
/// when the arrow reaches it.
void DrawZones(Rectangle& all, Vector2 pivot, game::RewardMultiplierViewer& view) {
  constexpr float OuterRadius = 650, InnerRadius = 500;  // radii of the arc with the zones
  constexpr float NumberRadius = 580;                    // radius of the circle with the numbers
  constexpr float RimWidth = 7;                          // width of the dark rim around the arc
  struct Tone {
    Color face, edge, text;
  };
  // There is one tone for each zone, found by the same index. A list of more than three zones
  // needs more tones here, or the loop reads past the end.
  const Tone tones[] = {{Color::Hex(0x6B4720), Color::Hex(0x9A7448), White},
                        {Color::Hex(0xBF7E1C), Color::Hex(0xE3AC58), White},
                        {game::Money, Color::Hex(0xFFE39A), game::Ink}};
  const Texts& texts = all.world.System<Interface>().Language();
  // Zones are drawn from left to right, while `until` is measured the other way, hence the minus
  // signs. The list must run from the largest `until` to the smallest. With clamps of 60 and a
  // first `until` of 20, the first zone reaches from -60 to -20.
  float from = -view.ArrowClamps;  // angle at which the zone starts, degrees clockwise from the top
  for (size_t i = 0; i < view.zones.size(); ++i) {
    const float to = -view.zones[i].until;
    const auto draw = [&](const char* name, Color color, float rim) -> Ring& {
      auto& piece =
          game::AddHalfRing(all, name, pivot, OuterRadius + rim, InnerRadius - rim, color);
      // Turns the width of the rim into degrees, so that the rim also sticks out at both ends: 7 /
      // 650 radians is about 0.62 degrees. For the zone itself `rim` is 0, and nothing is added.
      const float more = rim / OuterRadius / DegreesToRadians;
      piece.pieces = 24;
      piece.gap = -1;  // below 0, the pieces touch and look like one arc
      // The half ring spans 180 degrees, so `fill` is the zone's share of them: a zone of 40
      // degrees gets 40 / 180 = 0.22. Without a turn the half ring starts at the left, at -90. A
      // zone that starts at -60 is turned by -30, which is clockwise.
      piece.fill = (to - from + 2 * more) / 180;
      piece.turn = -(from - more + 90);
      return piece;
    };
    // The rim goes below its own zone but above the zone before it. It covers the last 0.62
    // degrees of that zone, which gives the dark line between two neighbours.
    draw("Rim", game::Night, RimWidth);
    auto& zone = draw("Zone", tones[i].face, 0);
    zone.edge = 8;
    zone.edgeColor = tones[i].edge;
    // The light has the shape of the zone and starts invisible. The viewer gets it at the same
    // index as the zone and raises its alpha.
    view.zoneLights[i] = draw("Light", tones[i].edge.WithAlpha(0.6f), 0);
    view.zoneLights[i]->alpha = 0;
    // The angle is counted from the top, so x takes the sine and y the cosine. A zone around 0
    // gets its number straight above the pivot, at {720, 590 + 580}. The text box is then centred
    // on that point.
    const float middle = (from + to) / 2 * DegreesToRadians;
    const Vector2 at = pivot + Vector2(std::sin(middle), std::cos(middle)) * NumberRadius;
    // Rounding to whole tenths avoids digits lost to float errors. A factor of 2.5 becomes 25 and
    // is written as 2 and 5 through the language's texts; 3 becomes 30 and is written as "3"
    // without a fraction.
    const int tenths = RoundToInt(view.zones[i].multiplier * 10);
    all.Write(
        "<size=64>x</size>" + (tenths % 10 == 0 ? std::to_string(tenths / 10)
                                                : texts.Get("{0}.{1}", tenths / 10, tenths % 10)),
        {at.x - 120, at.y - 60, 240, 120}, {.size = 116, .color = tones[i].text});
    from = to;
  }
}

/// Adds the button for the multiplied money, with the amount on it.
game::LabelButton& DrawGetButton(Rectangle& offer, game::RewardMultiplierViewer& view) {
  // The label is empty because the button shows its own parts: a film sign, the factor and the
  // sum. The object gets a name here for the same reason.
  auto& get = game::MainButton(offer, "", {72, 400, 1296, 236});
  get.object.name = "Get";
  get.object.Add<game::PlaySoundButton>();
  get.Draw(Icon::Film, {132, 460, 116, 116}, game::Ink);
  view.text =
      get.Write("", {280, 420, 300, 200}, {.size = 150, .color = game::Ink, .align = Align::Left});
  // The sum is aligned to the right, at 600 + 710 = 1310. A longer amount therefore pushes the
  // coin to the left and leaves the right margin as it is.
  auto& sum = get.Group("Sum", {600, 420, 710, 200});
  sum.arrangement = {.way = Arrangement::Way::Row, .spacing = 24, .align = Align::Right};
  sum.Draw(Icon::Coin, {850, 460, 116, 116});
  auto& amount = sum.Write("0", {980, 420, 330, 200}, {.size = 190, .color = game::Ink});
  amount.hugs = true;
  view.rewardText = amount;
  view.button = get;
  return get;
}

/// Adds the offer to multiply the money: an arc with factors such as x2, an arrow that swings below
/// them, and the button.
game::RewardMultiplierViewer& DrawMultiplier(Rectangle& page, Opening& opening) {
  constexpr Vector2 Pivot{720, 590};
  auto& offer = page.Group("Offer", game::WholeScreen, Hold::Fill);
  auto& view = offer.object.Add<game::RewardMultiplierViewer>();
  auto& motion = offer.Animate(engine::InRealTime);
  // The offer is the parent of the arc and of the button, so both leave together. It is switched
  // off at 0.15 s, when the fade has ended; sooner would cut the fade short.
  motion.State("Hide").To(offer, {.y = -60, .alpha = 0}, 0.15f).At(0.15f).SwitchOff(offer);
  view.motion = motion;

  auto& all = offer.Group("Multiplier", {70, 640, 1300, 620});
  opening.Row(all);
  DrawZones(all, Pivot, view);
  // The group is a square centred on the pivot, so turning it swings the needle around the pivot.
  // The needle's tip is at 282 + 215 = 497 units from there, just inside the arc's inner radius of
  // 500.
  auto& arrow = all.Group("Arrow", {Pivot.x - 520, Pivot.y - 520, 1040, 1040});
  arrow.Draw(Icon::Needle, {Pivot.x - 70, Pivot.y + 282, 140, 215});
  view.arrow = arrow;

  opening.Row(DrawGetButton(offer, view));
  return view;
}

// Builds the page that shows how close the player is to the next bike. Some parts share a place
// and take turns: the two titles, and the buttons GET IT NOW and CONTINUE. Whoever shows one
// button must hide the other.
game::MotoProgressionViewer& DrawNextMoto(Rectangle& window) {
  auto& page = game::AddPage(window, "NextMoto", 2440);
  auto& view = page.object.Add<game::MotoProgressionViewer>();
  view.confityGenerator = DrawConfity(page);
  auto& title = page.Write("NEXT BIKE", {72, 2160, 1296, 220}, {.size = 190});
  auto& yours = page.Write("IT'S YOURS!", {72, 2160, 1296, 220}, {.size = 190});
  auto sunrise = game::Sunrise(page, {720, 1330}, 648);
  constexpr Box Bike{60, 1070, 1320, 1009};
  // Both pictures lie in the same box and are still empty here. The dark shape stays whole, and
  // the filler in front of it is revealed from the bottom up, so the bike gains its colours as
  // progress grows.
  auto& shape = page.Draw(Photo{}, Bike, game::Night2);
  auto& filler = page.Draw(Photo{}, Bike);
  filler.filling = Filling::Up;
  view.motoImage = shape;
  view.motoImageFiller = filler;
  auto& percent = page.Write("0%", {72, 740, 1296, 280}, {.size = 300});
  view.progressText = percent;
  view.button = game::MainButton(page, "GET IT NOW", {72, 400, 1296, 236}, Icon::Film, 140);
  view.collectButton = game::MainButton(page, "CONTINUE", {72, 400, 1296, 236}, Icon::Check, 140);
  view.noThanksButton = game::QuietButton(page, "NO THANKS", {420, 170, 600, 160});
  view.collectButton->answersBack = view.noThanksButton->answersBack = true;
  for (const auto& button : {view.button, view.collectButton, view.noThanksButton})
    button->object.Add<game::PlaySoundButton>();

  auto& motion = page.Animate(engine::InRealTime);
  // Hides the second title, because it shares its box with the first; "Collected" swaps them. The
  // sun starts 648 units lower, the same number that `Sunrise` gets, and sets off at 0.1 s, while
  // the line it rises from is still growing.
  motion.State("Show")
      .SwitchOff(yours)
      .From(sunrise.line, {.scale = 0}, 0.2f)
      .From(title, {.y = 60, .alpha = 0}, 0.24f)
      .From(shape, {.x = -300, .alpha = 0}, 0.4f)
      .From(filler, {.x = -300, .alpha = 0}, 0.4f)
      .From(percent, game::Below, 0.3f)
      .At(0.1f)
      .From(sunrise.sun, {.y = -648}, 0.35f);
  motion.State("Collected").SwitchOff(title).From(yours, {.scale = 1.25f}, 0.16f);
  view.motion = motion;
  page.object.SetActive(false);
  return view;
}

}  // namespace

// The count and its change stand in one row. The count is as wide as its text, so the change
// follows 24 units after the last digit, whether the count is 7 or 1200.
void DrawTrophies(Rectangle& page, Opening& opening) {
  constexpr Box Board{72, 2308, 400, 116};
  auto& all = page.Group("Trophies", Board, Hold::Top);
  opening.Row(all);
  auto& view = all.object.Add<game::CupsChangerView>();
  all.Draw(Icon::Crown, {72, 2318, 96, 96}, White);
  auto& row = all.Group("Row", {184, 2308, 288, 116});
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = 24, .align = Align::Left};
  auto& count = row.Write("0", {184, 2308, 130, 116}, {.size = 112, .outline = 4});
  count.hugs = true;
  auto& counter = count.object.Add<game::TextCountRenderer>();
  counter.text = count;
  counter.hasSound = false;
  view.cupsCountBar = counter;
  auto& change = row.Write("", {330, 2308, 130, 116}, {.size = 84, .outline = 4});
  change.hugs = true;
  view.changedValueText = change;
  auto& motion = all.Animate(engine::InRealTime);
  // The change rises from 40 units below and fades in, while the count beside it stays still.
  motion.State("Change").From(change, {.y = -40, .alpha = 0}, 0.24f);
  view.animator = motion;
}

namespace {

/// Adds the buttons that leave the window. They work at once, so that nobody has to wait until the
/// money is counted.
void DrawWaysOn(Rectangle& page, Opening& opening, game::EndGameWindow& view) {
  // The two widths and the space between them fill the row: 1036 + 24 + 236 = 1296. Changing one
  // button means changing the other.
  auto& ways = page.Group("Ways", {72, 150, 1296, 190});
  ways.arrangement = {.way = Arrangement::Way::Row, .spacing = game::Gap};
  view.continueButton = game::DarkButton(ways, "CONTINUE", {72, 150, 1036, 190}, {}, 120);
  view.continueButton->answersBack = true;
  auto& skip = game::DarkButton(ways, "", {1132, 150, 236, 190}, Icon::House, 110);
  skip.object.name = "SKIP";
  skip.object.Add<game::PlaySoundButton>();
  view.skipButton = skip;
  opening.Row(ways);
}

}  // namespace

// Parts are made in the order in which they depend on each other. The sun comes first because the
// cups fly from it, then the money, whose list of prizes the cups join, and then the other rows.
// The page of the next bike is added to the window last and lies in front of everything else.
void EndGameWindow(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::EndGameWindow>();
  Opening opening(window, view);
  opening.FadeIn(game::Dusk(window));

  // Drawn first, so that the confetti falls behind the texts.
  view.confityGenerator = DrawConfity(window);

  auto& page = game::AddPage(window, "Reward", 2440);
  auto sunrise = game::Sunrise(page, {720, 1990}, 390);
  view.cup = sunrise.sun.Draw(Icon::GoldCup, {570, 2002, 300, 300});
  view.place = game::AddPlate(sunrise.sun, "2", {840, 2010, 130, 150}, game::PlateKind::You);
  opening.Sun(sunrise, 390);
  auto& rewards = DrawMoney(page, opening);
  // Joins the list after the stars that `DrawMoney` has added, so the stars stay the first prize.
  // It reads `view.cup`, which must be set by now.
  rewards.prizes.push_back(DrawPrize(page, game::CurrencyTypeId::Cup, Icon::Cup, *view.cup, 2028));
  view.rewardViewer = rewards;
  DrawTrophies(page, opening);
  // Stands between the trophies and the club, so `opening` gets this call after the rows of the
  // money and the trophies, and before those of the club, the offer and the buttons.
  opening.Then(view, &game::EndGameWindow::CheckReward);
  view.clubProgressViewer = DrawClub(window, page, opening);
  view.rewardMultiplier = DrawMultiplier(page, opening);
  DrawWaysOn(page, opening, view);
  view.firstPrizes = DrawFirstPrizes(page);
  view.motoProgressionViewer = DrawNextMoto(window);

  auto& steps = page.Animate(engine::InRealTime);
  // The page fades out at step 2 and is switched off when the fade of 0.2 s is over. The new
  // club's message and the next bike are not its children, so they can still be shown.
  steps.State("Leave").When("StepID", 2).To(page, {.alpha = 0}, 0.2f).At(0.2f).SwitchOff(page);
  view.steps = steps;
}

}  // namespace templates
