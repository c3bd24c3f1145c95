// A text field. The player touches the field to start typing. Enter or a touch elsewhere ends the
// typing.
#pragma once
#include "engine/async/event.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"

namespace engine {

class InputField : public Text, public ITouched, public ITyped {
 public:
  InputField();

  int longest = 16;  // maximum number of characters; 0: no limit
  bool onlyDigits = false;
  Event<const std::string&> Changed;    // raised after every typed letter
  Event<const std::string&> Committed;  // raised when typing ends

  void SetText(std::string_view newText);
  bool IsTyping() const;
  void StartTyping();

  void OnRelease(const Touch& touch) override;
  void OnTyped(std::string_view typed) override;
  void OnTypingEnded() override;

 protected:
  void Paint(Brush& brush) const override;
};

}  // namespace engine
