/*
 * Lets the player edit a text at its end. A released touch asks Interface for the typed text,
 * which then arrives in OnTyped until Interface calls OnTypingEnded. Edits go through SetText,
 * which raises Changed only if the text differs.
 */
#include "engine/ui/input_field.h"

#include "engine/scene/time.h"
#include "engine/ui/interface.h"

namespace engine {

namespace {
int CountCharacters(std::string_view text) {
  int count = 0;
  for (; !text.empty(); ++count) TakeCharacter(text);
  return count;
}
}  // namespace

InputField::InputField() {
  touch = true;
  letters.font = Font::Sentence;
  letters.size = 60;
  letters.align = Align::Left;
  letters.hasTags = false;
}

void InputField::SetText(std::string_view newText) {
  if (text == newText) return;
  text = newText;
  Changed(text);
}

bool InputField::IsTyping() const {
  return world.System<Interface>().TypingField().GetHandle() == GetHandle();
}

void InputField::StartTyping() {
  world.System<Interface>().StartTyping(Ref<Component>(this, GetHandle()));
}

void InputField::OnRelease(const Touch& touch) {
  if (touch.isInside) StartTyping();
}

// Edits a copy, so that Changed is raised at most once per call. Drops whatever follows a newline.
void InputField::OnTyped(std::string_view typed) {
  std::string changed = text;
  bool isDone = false;
  while (!typed.empty() && !isDone) {
    const std::string_view rest = typed;
    const char32_t code = TakeCharacter(typed);
    if (code == '\n') {
      isDone = true;
    } else if (code == '\b') {
      while (!changed.empty() && (changed.back() & 0xC0) == 0x80) changed.pop_back();
      // The loop above removed the UTF-8 continuation bytes. This removes the lead byte, so "é"
      // (C3 A9) disappears whole.
      if (!changed.empty()) changed.pop_back();
    } else if (code >= ' ' && (!onlyDigits || (code >= '0' && code <= '9')) &&
               (longest <= 0 || CountCharacters(changed) < longest)) {
      changed += rest.substr(0, rest.size() - typed.size());
    }
  }
  // Must come before StopTyping, which leads to OnTypingEnded and so raises Committed with the
  // stored text.
  SetText(changed);
  if (isDone) world.System<Interface>().StopTyping();
}

void InputField::OnTypingEnded() {
  Committed(text);
}

void InputField::Paint(Brush& brush) const {
  Text::Paint(brush);
  // The cursor changes every half second: 3.2 gives 6, lit; 3.6 gives 7, dark.
  const bool isLit = static_cast<int64_t>(Time::RealNow() * 2) % 2 == 0;
  if (!IsTyping() || !isLit) return;
  const Box box = LocalBox();
  const float width = WrittenSize().x, room = box.width - width;
  // In a box 300 wide, centered text of width 100 begins at 100, so the cursor stands at 204.
  const float begin = letters.align == Align::Left     ? 0
                      : letters.align == Align::Center ? room / 2
                                                       : room;
  const float height = letters.size * 0.9f;
  brush.Rect({box.x + begin + width + 4, box.Center().y - height / 2, 5, height}, ShownColor());
}

}  // namespace engine
