/*
 * Builds the styled elements that HUDs and windows are made of. A builder puts an element under
 * the given parent, sets its colours and measures and returns a reference, so the caller can go on
 * changing it. Buttons share AddLabelButton, and bevelled faces get their look from Light.
 * LabelButton and Page work out their layout again on each refresh, so changes to text, ink or
 * screen height show without another call. The sun and the horizon are painted from their current
 * box and colours.
 */
#include "ui/kit/kit.h"

namespace game {

using engine::Brush;
using engine::Letters;
using engine::Slab;

namespace {

constexpr Brush::Light AccentLight{Color::Hex(0xE4FF9C), Color::Hex(0x8ADB00),
                                   Color::Hex(0x4B7D00)};
constexpr Brush::Light DarkLight{Color::Hex(0x6274AC), Color::Hex(0x35457A), Color::Hex(0x0F1730)};

// Kept free at both ends of a button, so a label has 64 units less than the button's width.
constexpr float InnerMargin = 32;
constexpr float IconShare = 0.78f;  // size of a button's icon, as a share of the letter size
// The rise lifts the mark 20 units above the middle line of the button.
constexpr float MarkGap = 8, MarkRise = 20;

// The look of one plate kind: the light and the two tones of its face, and the ink for what is
// written on it.
struct Tone {
  Brush::Light light;
  Color bottom, top, ink;
};
// The kind is used as an index, so the rows must stand in the order of PlateKind: You, Rival,
// Night, Bonus, Danger. Danger has the value 4 and reads the fifth row. A new kind needs a row at
// the same position, or the read goes past the end of the table.
const Tone& ToneOf(PlateKind kind) {
  static const Tone All[]{{AccentLight, Accent, Color::Hex(0xB4FF28), Ink},
                          {{Color{1, 1, 1}, Color::Hex(0xBDB9AE), Color::Hex(0x85827A)},
                           Color::Hex(0xDAD6CB),
                           Rival,
                           Night2},
                          {DarkLight, Night3, Night4, White},
                          {{Color::Hex(0xFFE9AE), Color::Hex(0xC9841D), Color::Hex(0x8F570C)},
                           Money,
                           Color::Hex(0xFFD06A),
                           Night2},
                          {{Color::Hex(0xFF9A6B), Color::Hex(0xD03C00), Color::Hex(0x8F2A00)},
                           Danger,
                           Color::Hex(0xFF6E30),
                           White}};
  return All[static_cast<int>(kind)];
}

// Replaces cut, bevel, light and tones together. Fold, shadow and glass are left alone, so callers
// set them separately, and Emphasize keeps the fold a button already has.
void Light(Slab& slab, float cut, float bevel, const Brush::Light& light, Color bottom, Color top) {
  slab.cut = cut;
  slab.bevel = bevel;
  slab.light = light;
  slab.face = {bottom, top};
}

// Shared base of the button builders. A button without text is named after its icon, and the icon
// then gets the full size. Beside a text it is smaller: size 100 gives an icon of 78 units.
LabelButton& AddLabelButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon,
                            float size, const Color& ink, Hold hold) {
  LabelButton& button = parent.Put<LabelButton>(text.empty() ? icon.name : text, box, hold);
  button.ink = ink;
  Slab& face = button.Put<Slab>("Face", box, Hold::Fill);
  button.face = face;
  if (icon) {
    const float side = text.empty() ? size : size * IconShare;
    const Vector2 middle = box.Center();
    button.icon = button.Draw(icon, {middle.x - side / 2, middle.y - side / 2, side, side}, ink);
    // Anchored to the middle with no offset, a lone icon stays centred. SetSideBySide relies on
    // this too, because it changes only the horizontal position of the icon.
    button.icon->place.anchorLow = button.icon->place.anchorHigh = {0.5f, 0.5f};
    button.icon->place.position = {0, 0};
  }
  // The label exists even when the text is empty. SetSideBySide checks for that case and then
  // leaves the icon in the middle.
  engine::Text& label = button.Write(text, box, {.size = size, .color = ink}, Hold::Fill);
  label.object.name = "Label";
  button.label = label;
  return button;
}

}  // namespace

// --- buttons

void LabelButton::Refresh(float realSeconds) {
  constexpr float FadeTime = 0.2f;  // time in which a button appears, s
  Button::Refresh(realSeconds);
  // A full fade takes 0.2 s, so a refresh of 0.02 s adds 0.1. Without fadesIn, alpha is already 1
  // when the button is switched on. Any other alpha set from outside drifts back to 1.
  alpha = engine::MoveTowards(alpha, 1, realSeconds / FadeTime);
  UpdateFace();
  SetSideBySide();
}

// Swaps the face only when the state changes. _normalFace is both the saved look and the sign that
// the button is dimmed, so the dark look is never saved over the normal one. A face without tones
// is not swapped; only the ink of such a button changes.
void LabelButton::UpdateFace() {
  if (face && !interactable && !_normalFace && !face->face.empty()) {
    _normalFace = {face->bevel, face->fold, face->face};
    face->bevel = face->fold = 0;
    face->face = {Night3, Night4};
  } else if (face && interactable && _normalFace) {
    // Whatever was written to bevel, fold or tones while the button was dimmed is lost here.
    face->bevel = _normalFace->bevel;
    face->fold = _normalFace->fold;
    face->face = _normalFace->tones;
    _normalFace.reset();
  }
  // Set on each refresh, so a new ink shows without another call. A disabled button shows grey,
  // but its ink is kept.
  const Color shown = interactable ? ink : Color::Hex(0xA6A9B4);
  if (label) label->color = shown;
  // These icons keep the colour they have, also on a disabled button.
  const auto hasOwnColours = [](const Sprite& it) {
    return it == Icon::Coin || it == Icon::Gem || it == Icon::Ticket;
  };
  if (icon && !hasOwnColours(icon->sprite)) icon->color = shown;
}

/// Centres icon and label together. Makes the label smaller if there is not enough room.
void LabelButton::SetSideBySide() {
  // With only one of the two there is nothing to line up: a lone icon is already centred, and a
  // lone label fills the button.
  if (!icon || !label || label->text.empty()) return;
  Letters letters = label->letters;
  // A hidden icon takes up neither width nor gap, so the label moves to the middle.
  const bool hasIcon = icon->object.IsActiveItself();
  const float gap = hasIcon ? letters.size * 0.16f : 0, side = hasIcon ? icon->Width() : 0;
  // In a button of 500 units with letters of 100 and an icon of 78, the gap is 16 and the label
  // gets 500 - 64 - 78 - 16 = 342 units at most.
  const float room = Width() - 2 * InnerMargin - side - gap;
  const float width = std::min(engine::LayOut(label->text, letters, {0, 0}).size.x, room);
  const bool isMarked = mark && mark->object.IsActiveItself();
  // A mark may follow the label. The label keeps its size, because the mark may stand in the
  // button's margin.
  const float behind = isMarked ? MarkGap + mark->Width() : 0;
  // Measured from the middle of the button. Icon 78, gap 16 and label 306 make 400, so the row
  // begins at -200, the icon's centre is at -161 and the label's at 47.
  const float begin = -(side + gap + width + behind) / 2;
  icon->place.position.x = begin + side / 2;
  label->place.anchorLow = {0.5f, 0};
  label->place.anchorHigh = {0.5f, 1};
  label->place.size = {width + 1, 0};
  label->place.position = {begin + side + gap + width / 2, 0};
  if (!isMarked) return;
  mark->place.anchorLow = mark->place.anchorHigh = {0.5f, 0.5f};
  // The row is centred, so its right end is at -begin. With a mark of 40 units the example above
  // begins at -224, and the centre of the mark is at 204, which leaves 8 units after the label.
  mark->place.position = {-begin - mark->Width() / 2, MarkRise};
}

LabelButton& MainButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon,
                        float size, Hold hold) {
  LabelButton& button = AddLabelButton(parent, text, box, icon, size, Ink, hold);
  // Emphasize repeats these values for its main look. Change both together, or a highlighted
  // button no longer matches this one.
  Light(*button.face, 32, 14, AccentLight, Accent, Color::Hex(0xB9FF33));
  button.face->fold = 0.16f;
  button.face->shadow = 12;
  button.invites = true;
  button.fadesIn = true;
  return button;
}

LabelButton& DarkButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon,
                        float size, Hold hold) {
  LabelButton& button = AddLabelButton(parent, text, box, icon, size, White, hold);
  // The same values are in Emphasize, which uses them to turn a button back to dark.
  Light(*button.face, 32, 9, DarkLight, Color::Hex(0x1C2543), Color::Hex(0x2C375B));
  button.face->fold = 0.1f;
  button.face->shadow = 12;
  return button;
}

// On a disabled or dimmed button only the ink changes. To change the face as well, call this again
// once the button has its normal look back.
void Emphasize(LabelButton& button, bool isMain) {
  button.ink = isMain ? Ink : White;
  // IsDimmed also covers a button that is enabled again but not yet refreshed. UpdateFace would
  // still put the saved look over a new face there.
  if (!button.interactable || button.IsDimmed()) return;  // a disabled button stays dark
  if (isMain)
    Light(*button.face, 32, 14, AccentLight, Accent, Color::Hex(0xB9FF33));
  else
    Light(*button.face, 32, 9, DarkLight, Color::Hex(0x1C2543), Color::Hex(0x2C375B));
}

LabelButton& QuietButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon,
                         float size, Hold hold) {
  LabelButton& button = AddLabelButton(parent, text, box, icon, size, Second, hold);
  // The face stays in place but is transparent, so code that uses `face` works for this button
  // too.
  button.face->color = {0, 0, 0, 0};
  button.fadesIn = true;
  return button;
}

// Builds both states in full, each as a group with its own trough and knob, and hands the two
// groups to the toggle.
engine::Toggle& Switch(Rectangle& parent, std::string_view name, Vector2 middle,
                       const std::optional<Box>& touched) {
  constexpr float Width = 260, Height = 112, KnobWidth = 130;
  const Box box{middle.x - Width / 2, middle.y - Height / 2, Width, Height};
  auto& toggle = parent.Put<engine::Toggle>(name, touched.value_or(box));
  const auto draw = [&](const char* state, Color trough, float knobX, Brush::Light light,
                        Color bottom, Color top) -> Rectangle& {
    Rectangle& group = toggle.Group(state, box);
    Slab& back = group.Put<Slab>("Trough", box);
    back.cut = 26;
    back.color = trough;
    Slab& knob = group.Put<Slab>("Knob", {knobX, box.y + 4, KnobWidth, Height - 8});
    Light(knob, 24, 8, light, bottom, top);
    return group;
  };
  // The knob stays 4 units from the end of the trough: it starts at box.x + 126 when on, and at
  // box.x + 4 when off.
  toggle.whenOn = draw("On", Color::Hex(0x7C88B4), box.x + Width - KnobWidth - 4,
                       {Color{1, 1, 1}, Color::Hex(0xCFCBC2), Color::Hex(0x9C9A95)},
                       Color::Hex(0xE9E6DD), White)
                      .object;
  toggle.whenOff = draw("Off", Night4, box.x + 4, DarkLight, Night5, Color::Hex(0x5C6A98)).object;
  return toggle;
}

// --- panels

Slab& Glass(Rectangle& parent, std::string_view name, const Box& box, Hold hold) {
  Slab& panel = parent.Put<Slab>(name, box, hold);
  // The tones are partly transparent, 0.9 at the bottom and 0.78 at the top, so the blurred scene
  // still shows through.
  Light(panel, 36, 4,
        {Color::Hex(0x6274AC, 0.8f), Color::Hex(0x3D4A73, 0.6f), Night2.WithAlpha(0.8f)},
        Night.WithAlpha(0.9f), Color::Hex(0x1B2440, 0.78f));
  panel.glass = 1;
  panel.glow = 0.5f;
  return panel;
}

Slab& Card(Rectangle& parent, std::string_view name, const Box& box, Hold hold) {
  Slab& card = parent.Put<Slab>(name, box, hold);
  Light(card, 34, 9, DarkLight, Color::Hex(0x0F1630), Color::Hex(0x212C4E));
  card.shadow = 8;
  return card;
}

Slab& Well(Rectangle& parent, std::string_view name, const Box& box, Hold hold) {
  Slab& well = parent.Put<Slab>(name, box, hold);
  well.cut = 26;
  well.color = Night.WithAlpha(0.72f);
  return well;
}

Slab& Plain(Rectangle& parent, std::string_view name, const Box& box, std::vector<Color> face,
            Hold hold) {
  Slab& plain = parent.Put<Slab>(name, box, hold);
  plain.cut = 0;
  // One colour goes into `color`; two or more become the tones of the face. An empty list takes
  // the second way and leaves the face without tones.
  if (face.size() == 1)
    plain.color = face[0];
  else
    plain.face = std::move(face);
  return plain;
}

Rectangle& Dusk(Rectangle& window, float strength) {
  Slab& dusk = window.Put<Slab>("Dusk", WholeScreen, Hold::Fill);
  dusk.cut = 0;
  dusk.glass = 1;
  // A strength of 0.5 gives 0.625 at the bottom and 0.5 at the top. From 0.8 on the bottom is
  // opaque. Only the bottom value is capped, so keep the strength between 0 and 1.
  dusk.face = {Night.WithAlpha(std::min(strength * 1.25f, 1.f)), Night2.WithAlpha(strength)};
  dusk.touch = true;
  return dusk;
}

/// Makes the page smaller on low screens. Its top edge stays at the top of the screen.
void Page::Refresh(float) {
  // On a screen of 1920 units, a page that needs 2560 gets the scale 0.75 and the height 2560,
  // which covers the screen exactly. On a screen of 3000 the scale stays 1 and the page grows to
  // 3000. Both `needs` and the parent's height must be above 0, as they end up as divisors.
  const float screen = Above()->Height();
  scale = std::min(screen / needs, 1.f);
  SetHeight(screen / scale);
}

Page& AddPage(Rectangle& window, std::string_view name, float needs) {
  Page& page = window.Put<Page>(name, WholeScreen, Hold::Fill);
  page.needs = needs;
  // Scaling around the middle of the width leaves equal space on both sides.
  page.ChangePivot({0.5f, 0});
  return page;
}

// Can be called again at any time to recolour a plate. Its measures stay as they are.
void Plate::SetKind(PlateKind kind) {
  const Tone& tone = ToneOf(kind);
  light = tone.light;
  face = {tone.bottom, tone.top};
  if (figure) figure->color = tone.ink;
}

// All measures follow the height of the box, so plates of any size look alike. A height of 68
// gives a cut of 7.82, a bevel of 3.74 and figures of 58.48.
Plate& AddPlate(Rectangle& parent, std::string_view figure, const Box& box, PlateKind kind,
                Hold hold) {
  Plate& plate = parent.Put<Plate>("Plate", box, hold);
  const float size = box.height;
  plate.outline = Slab::Outline::Plate;
  plate.cut = size * 0.115f;
  plate.bevel = size * 0.055f;
  plate.shadow = size * 0.04f;
  engine::Text& text =
      plate.Write(figure, {box.x, box.y + size * 0.04f, box.width, size}, {.size = size * 0.86f});
  text.object.name = "Figure";
  plate.figure = text;
  // Must come after the figure is set, or the figure would not get the ink of its kind.
  plate.SetKind(kind);
  return plate;
}

// Uses a LabelButton for its layout of icon and text, with touch switched off because a sign is
// only for show.
LabelButton& Sign(Rectangle& parent, std::string_view text, const Box& box, PlateKind kind,
                  Sprite icon, Hold hold) {
  const Tone& tone = ToneOf(kind);
  LabelButton& sign = AddLabelButton(parent, text, box, icon, box.height * 0.85f, tone.ink, hold);
  sign.touch = false;
  Light(*sign.face, box.height * 0.28f, box.height * 0.09f, tone.light, tone.bottom, tone.top);
  sign.face->shadow = 4;
  // SetSideBySide reads the icon's width on each refresh, so the text moves closer to the smaller
  // icon.
  if (sign.icon) sign.icon->place.size *= 0.7f;
  return sign;
}

// --- bars

engine::Dashes& Bar(Rectangle& parent, std::string_view name, const Box& box, int dashes,
                    Hold hold) {
  // The trough is the parent of the dashes, but the dashes are returned. Moving the result
  // therefore moves it inside the trough, which stays where it is.
  Slab& trough = parent.Put<Slab>(name, box, hold);
  trough.cut = 10;
  trough.color = Night.WithAlpha(0.85f);
  auto& bar = trough.Put<engine::Dashes>("Dashes", box.Inside(6), Hold::Fill);
  bar.count = dashes;
  bar.color = Accent;
  // A square bar counts as lying.
  bar.isUpright = box.height > box.width;
  return bar;
}

// Works along the width, so it is meant for lying bars. A number outside the bar is moved to the
// first or last dash, and a count below 1 is treated as 1.
void LayOverDash(Rectangle& mark, const engine::Dashes& bar, int dash) {
  const int count = std::max(bar.count, 1);
  // There is no gap after the last dash, so one is added before dividing. With a width of 390, a
  // gap of 10 and 4 dashes, a step is 100 and a dash 90. Dash 2 then has its centre at 245.
  const float step = (bar.Width() + bar.gap) / static_cast<float>(count);
  mark.SetWidth(step - bar.gap);
  mark.place.position.x =
      step * static_cast<float>(std::clamp(dash, 0, count - 1)) + mark.Width() / 2;
}

// Both radii are measured from `middle`: 120 and 98 give a box of 240 units and a ring 22 units
// wide.
engine::Ring& AddRing(Rectangle& parent, std::string_view name, Vector2 middle, float outer,
                      float inner, const Color& color, Hold hold) {
  const Box box{middle.x - outer, middle.y - outer, 2 * outer, 2 * outer};
  auto& ring = parent.Put<engine::Ring>(name, box, hold);
  ring.width = outer - inner;
  ring.color = color;
  return ring;
}

// The box is still that of the whole circle, so its lower half stays empty.
engine::Ring& AddHalfRing(Rectangle& parent, std::string_view name, Vector2 middle, float outer,
                          float inner, const Color& color) {
  engine::Ring& ring = AddRing(parent, name, middle, outer, inner, color);
  ring.start = 90;
  ring.whole = 0.5f;
  return ring;
}

// --- the low sun

void Sun::Paint(Brush& brush) const {
  constexpr int Pieces = 12;  // number of straight pieces that form the half circle
  const Box box = LocalBox();
  // The half circle stands on the lower edge of the box. It is round only if the box is twice as
  // wide as it is high, as Sunrise makes it.
  const Vector2 middle{box.Center().x, box.y};
  Vector2 corners[Pieces + 1];
  for (int i = 0; i <= Pieces; ++i) {
    // Goes from the right end over the top, at i = 6, to the left end. Twelve pieces need thirteen
    // corners.
    const float angle = engine::Pi * static_cast<float>(i) / Pieces;
    corners[i] = middle + Vector2{std::cos(angle) * box.width / 2, std::sin(angle) * box.height};
  }
  // Even at dim 1 only 55 percent of the dark blue is mixed in, so the sun keeps some of its own
  // colour.
  const auto shade = [&](size_t i) { return Lerp(shades[i], Night3, dim * 0.55f); };
  brush.Polygon(corners, {{0, shade(0)}, {0.22f, shade(1)}, {0.62f, shade(2)}, {1, shade(3)}});
}

void Horizon::Paint(Brush& brush) const {
  const Box box = LocalBox();
  const float y = box.Center().y, right = box.x + box.width;
  // Goes from wide and faint to narrow and bright, so the core must be painted last to lie on top.
  brush.Streak({box.x, y}, {right, y}, 60, glow.WithAlpha(0.14f), 1);
  brush.Streak({box.x, y}, {right, y}, 18, glow, 0.3f);
  brush.Streak({box.x, y}, {right, y}, 9, core);
}

SunParts Sunrise(Rectangle& parent, Vector2 middle, float radius, Hold hold) {
  Rectangle& sky = parent.Group("Sky", {0, middle.y, 1440, radius + 40}, hold);
  sky.horizon = true;
  Sun& sun = sky.Put<Sun>("Sun", {middle.x - radius, middle.y, 2 * radius, radius});
  // The line belongs to the parent and not to the sky, so it stays in place when the sky or the
  // sun moves. Its box reaches 50 units above and below middle.y, and Horizon paints at the centre
  // of the box.
  Horizon& line = parent.Put<Horizon>("Horizon", {0, middle.y - 50, 1440, 100}, hold);
  return {sun, line};
}

// --- small parts

void Glow::Paint(Brush& brush) const {
  brush.Spot(LocalBox(), ShownColor());
}

PurseParts Purse(Rectangle& parent, std::string_view amount, const Box& box, Hold hold,
                 bool isTight) {
  constexpr float Spacing = 16;
  Rectangle& all = parent.Group("Purse", box, hold);
  // In a box 100 units high the coin is 84 units, with 8 free above and below. The number's part
  // begins 100 units from the left edge.
  const float side = box.height * 0.84f;
  engine::Image& coin = all.Draw(Icon::Coin, {box.x, box.y + (box.height - side) / 2, side, side});
  engine::Text& text =
      all.Write(amount, {box.x + side + Spacing, box.y, box.width - side - Spacing, box.height},
                {.size = box.height * 1.12f, .align = engine::Align::Right});
  text.object.name = "Amount";
  if (isTight) {
    // The text must hug its number here. Otherwise its wide box would still hold the coin away
    // from the digits.
    text.hugs = true;
    all.arrangement = {
        .way = engine::Arrangement::Way::Row, .spacing = Spacing, .align = engine::Align::Right};
  }
  return {all, coin, text};
}

Rectangle& DrawSum(Rectangle& parent, const Box& box, Sprite sign, float size,
                   const Letters& letters, engine::Ref<engine::Text>& amount) {
  Rectangle& sum = parent.Group("Sum", box);
  sum.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = size * 0.2f};
  sum.Draw(sign, {box.x, box.y + (box.height - size) / 2, size, size});
  engine::Text& text = sum.Write("0", {box.x + size, box.y, box.width - size, box.height}, letters);
  // The row follows the real width of the number, so the sum stays centred when the amount gets
  // longer.
  text.hugs = true;
  amount = text;
  return sum;
}

TeacherParts Teacher(Rectangle& screen, float words, Hold hold) {
  Rectangle& all = screen.Group("Teacher", WholeScreen, Hold::Fill);
  // Starts empty; the caller fills in the words through the returned `text`.
  engine::Text& text = all.Write("", {72, words, 1296, 110},
                                 {.size = 112, .outline = 8, .outlineColor = Outline}, hold);
  text.object.name = "Words";
  // Keeps the hand below the rider on any screen. If the text is at the bottom, keeps the hand
  // above the text.
  Rectangle& hand =
      all.Group("Hand", {590, 480, 260, 260}, hold == Hold::Bottom ? Hold::Bottom : Hold::Share);
  // Ring and hand picture are in the same group and move together. The centre of the ring is 18
  // units below the upper edge of the picture, so change both positions together.
  engine::Ring& touch = AddRing(hand, "Touch", {681, 722}, 120, 98, Accent);
  touch.pieces = 12;
  touch.gap = 10;
  hand.Draw(Icon::Hand, {590, 480, 260, 260}, White);
  return {all, hand, touch, text};
}

}  // namespace game
