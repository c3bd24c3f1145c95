// A line that the player writes. A touch gives it the keyboard; Enter or a touch elsewhere ends.
#pragma once
#include "engine/async/event.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"

namespace engine {

class InputField : public Text, public ITouched, public ITyped {
 public:
  InputField();

  int longest = 16;  // characters; 0: any number
  bool onlyDigits = false;
  Event<const std::string&> Changed;    // with every letter
  Event<const std::string&> Committed;  // when writing ends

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
