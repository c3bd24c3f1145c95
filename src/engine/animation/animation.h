// Connects a component to its animator. The component lists the names of the states and values that
// it uses. The template assigns the animator.
//
//   Animation<"Show", "Add"> animator;       // public member
//   animator.Play("Add");                    // "Ad" does not compile
//   animator.SetBool("Show", true);
//   co_await Until([&] { return !animator.IsPlaying("Show"); });
#pragma once
#include <algorithm>
#include <string_view>

#include "engine/animation/animator.h"
#include "engine/scene/ref.h"

namespace engine {

namespace detail {

template <size_t Size>
struct FixedText {
  char text[Size];
  consteval FixedText(const char (&source)[Size]) { std::copy_n(source, Size, text); }
  constexpr std::string_view View() const { return {text, Size - 1}; }
};

// Has no definition, on purpose. A misspelt name calls this function, and the compiler reports an
// error.
void this_animation_has_no_such_name();

}  // namespace detail

template <detail::FixedText... Names>
class Animation {
 public:
  /// The name of a state or value. The compiler checks that the component has listed it.
  struct Name {
    std::string_view text;
    template <size_t Size>
    consteval Name(const char (&name)[Size]) : text(name, Size - 1) {
      if (!((text == Names.View()) || ...)) detail::this_animation_has_no_such_name();
    }
  };

  Animation() = default;
  Animation& operator=(Animator& animator) { return *this = Ref<Animator>(animator); }
  Animation& operator=(Ref<Animator> animator) {
    static constexpr std::string_view names[]{Names.View()...};
    _animator = animator;
    if (_animator) _animator->Expect(names);
    return *this;
  }
  /// True if the component has an animator.
  explicit operator bool() const { return static_cast<bool>(_animator); }

  void Play(Name state) { _animator->Play(state.text); }
  void Stop() { _animator->Stop(); }
  bool IsPlaying() const { return _animator && _animator->IsPlaying(); }
  bool IsPlaying(Name state) const { return _animator && _animator->IsPlaying(state.text); }
  void SetSpeed(float speed) { _animator->speed = speed; }
  void SetBool(Name value, bool isSet) { _animator->Set(value.text, isSet ? 1.f : 0.f); }
  void SetInt(Name value, int number) { _animator->Set(value.text, static_cast<float>(number)); }
  void SetFloat(Name value, float number) { _animator->Set(value.text, number); }
  void SetTrigger(Name value) { _animator->SetTrigger(value.text); }

 private:
  Ref<Animator> _animator;
};

}  // namespace engine
