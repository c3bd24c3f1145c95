// The components that a search has found. Use it like a constant List<Ref<T>>. If you want to
// change the list, store it as such a List.
//
//   for (const auto& part : bike.GetAllInChildren<MeshRenderer>()) part->share = 1;
#pragma once
#include <cstddef>
#include <utility>

#include "engine/list.h"
#include "engine/scene/ref.h"

namespace engine {

template <class T>
class Refs {
 public:
  class Iterator {
   public:
    using value_type = Ref<T>;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const detail::Found* found) : _found(found) {}
    Ref<T> operator*() const { return Ref<T>(*_found); }
    Iterator& operator++() {
      ++_found;
      return *this;
    }
    Iterator operator++(int) { return Iterator(_found++); }
    bool operator==(const Iterator& other) const { return _found == other._found; }

   private:
    const detail::Found* _found = nullptr;
  };

  explicit Refs(List<detail::Found> found) : _found(std::move(found)) {}
  operator List<Ref<T>>() const {
    List<Ref<T>> all;
    for (const auto& found : _found) all.push_back(Ref<T>(found));
    return all;
  }

  Iterator begin() const { return Iterator(_found.data()); }
  Iterator end() const { return Iterator(_found.data() + _found.size()); }
  size_t size() const { return _found.size(); }
  bool empty() const { return _found.empty(); }
  Ref<T> operator[](size_t index) const { return Ref<T>(_found[index]); }
  Ref<T> back() const { return Ref<T>(_found.back()); }

 private:
  List<detail::Found> _found;
};

}  // namespace engine
