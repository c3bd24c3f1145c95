// A reference to a function or lambda, for parameters. Unlike std::function, it copies nothing. So
// the function must outlive the reference.
#pragma once
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

template <class Signature>
class FunctionRef;

template <class Result, class... Values>
class FunctionRef<Result(Values...)> {
 public:
  FunctionRef() = default;
  FunctionRef(std::nullptr_t) {}

  // Excludes FunctionRef itself. Otherwise copying a non-const one would pick this constructor and
  // refer to the other reference instead of to its function.
  template <class Function>
    requires(!std::is_same_v<std::remove_cvref_t<Function>, FunctionRef> &&
             std::is_invocable_r_v<Result, Function&, Values...>)
  FunctionRef(Function&& function) {
    // Keeps the address of the function itself, not of the pointer variable, so that variable may
    // be gone before the call.
    if constexpr (std::is_function_v<std::remove_reference_t<Function>> ||
                  std::is_pointer_v<std::remove_cvref_t<Function>>) {
      Result (*pointer)(Values...) = function;
      _function = reinterpret_cast<void*>(pointer);
      // A null pointer leaves `_call` empty, so the reference tests as false.
      if (pointer)
        _call = [](void* f, Values... values) -> Result {
          return reinterpret_cast<Result (*)(Values...)>(f)(std::forward<Values>(values)...);
        };
    } else {
      using Plain = std::remove_reference_t<Function>;
      // Drops const only for storage. `Plain` still contains it, so the cast in `_call` brings it
      // back.
      _function = const_cast<void*>(static_cast<const void*>(std::addressof(function)));
      _call = [](void* f, Values... values) -> Result {
        return (*static_cast<Plain*>(f))(std::forward<Values>(values)...);
      };
    }
  }

  explicit operator bool() const { return _call != nullptr; }
  // Test an empty reference with bool first, because this calls `_call` unchecked.
  Result operator()(Values... values) const {
    return _call(_function, std::forward<Values>(values)...);
  }

 private:
  void* _function = nullptr;
  Result (*_call)(void*, Values...) = nullptr;
};

}  // namespace engine
