// Connects a component to its animator. The component lists the names of the states and values that
// it uses. The template assigns the animator.
//
//   Animation<"Show", "Add"> animator;       // public member
//   animator.Play("Add");                    // "Ad" does not compile
//   animator.SetBool("Show", true);
//   co_await Until([&] { return !animator.IsPlaying("Show"); });
#pragma once
#include <algorithm>
#include <span>
#include <string_view>

#include "engine/scene/ref.h"

namespace engine {

class Animator;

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

class AnimationBase {
 public:
  /// True if the component has an animator.
  explicit operator bool() const { return static_cast<bool>(_animator); }
  bool IsPlaying() const { return AsksPlaying({}); }
  void Stop();
  void SetSpeed(float speed);

 protected:
  void Connect(Ref<Animator> animator, std::span<const std::string_view> names);
  void PlayState(std::string_view state);
  void Set(std::string_view value, float number);
  void Trigger(std::string_view value);
  bool AsksPlaying(std::string_view state) const;

 private:
  Ref<Animator> _animator;
};

}  // namespace detail

template <detail::FixedText... Names>
class Animation : public detail::AnimationBase {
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
    Connect(animator, names);
    return *this;
  }

  void Play(Name state) { PlayState(state.text); }
  void SetBool(Name value, bool isSet) { Set(value.text, isSet ? 1.f : 0.f); }
  void SetInt(Name value, int number) { Set(value.text, static_cast<float>(number)); }
  void SetFloat(Name value, float number) { Set(value.text, number); }
  void SetTrigger(Name value) { Trigger(value.text); }
  using AnimationBase::IsPlaying;
  bool IsPlaying(Name state) const { return AsksPlaying(state.text); }
};

}  // namespace engine
