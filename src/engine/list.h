// A growing list of plain values: numbers, vectors, pointers, references, and structs of these. It
// is used like std::vector.
//
//   List<Vector3> path;
//   path.push_back(transform.Position());
//   path.remove_if([](Vector3 point) { return point.y < 0; });
//
// Plain values can be moved as bytes. So all lists share the compiled code that manages their
// memory, and compile much faster than a std::vector for each type. Values with memory of their
// own, such as texts, need a std::vector.
#pragma once
#include <cstddef>
#include <initializer_list>
#include <type_traits>

namespace engine {

namespace detail {

/// The memory of a list. It does not know the type of the values.
class ListMemory {
 protected:
  ListMemory() = default;
  ListMemory(const ListMemory& other);
  ListMemory(ListMemory&& other) noexcept;
  ListMemory& operator=(const ListMemory& other);
  ListMemory& operator=(ListMemory&& other) noexcept;
  ~ListMemory();

  /// Makes room for at least this many bytes. At least doubles the memory, so that a growing list
  /// rarely moves.
  void Reserve(size_t bytes);
  /// Adds bytes without a value at this place. The bytes behind it move back.
  std::byte* Open(const void* place, size_t bytes);
  /// Removes bytes. The bytes behind them move forward.
  void Close(const void* from, const void* to);

  [[noreturn]] static void ThrowMissing(size_t index, size_t size);

  std::byte *_begin = nullptr, *_end = nullptr, *_limit = nullptr;
};

}  // namespace detail

template <class T>
class List : private detail::ListMemory {
 public:
  using value_type = T;

  List() = default;
  List(std::initializer_list<T> values) { insert(end(), values.begin(), values.end()); }
  template <class Other>
  List(const Other* first, const Other* last) {
    reserve(size_t(last - first));
    while (first != last) push_back(T(*first++));
  }
  explicit List(size_t count, T value = {}) { resize(count, value); }

  T* begin() { return At(_begin); }
  T* end() { return At(_end); }
  const T* begin() const { return At(_begin); }
  const T* end() const { return At(_end); }
  T* data() { return begin(); }
  const T* data() const { return begin(); }
  size_t size() const { return size_t(end() - begin()); }
  bool empty() const { return _begin == _end; }

  T& operator[](size_t i) { return begin()[i]; }
  const T& operator[](size_t i) const { return begin()[i]; }
  /// Like [], but throws an exception if there is no such value.
  T& at(size_t i) {
    if (i >= size()) ThrowMissing(i, size());
    return begin()[i];
  }
  const T& at(size_t i) const { return const_cast<List*>(this)->at(i); }
  T& front() { return *begin(); }
  const T& front() const { return *begin(); }
  T& back() { return end()[-1]; }
  const T& back() const { return end()[-1]; }

  T& push_back(T value) {
    if (_end == _limit) Reserve((size() + 1) * sizeof(T));
    T* place = end();
    *place = value;
    _end += sizeof(T);
    return *place;
  }
  void pop_back() { _end -= sizeof(T); }
  void clear() { _end = _begin; }
  void reserve(size_t count) { Reserve(count * sizeof(T)); }
  void resize(size_t count, T value = {}) {
    reserve(count);
    T* last = begin() + count;
    for (T* place = end(); place < last; ++place) *place = value;
    _end = reinterpret_cast<std::byte*>(last);
  }
  void assign(size_t count, T value) {
    clear();
    resize(count, value);
  }

  T* insert(const T* place, T value) { return &(*At(Open(place, sizeof(T))) = value); }
  /// Inserts values that are not in this list yet.
  void insert(const T* place, const T* first, const T* last) {
    T* to = At(Open(place, size_t(last - first) * sizeof(T)));
    while (first != last) *to++ = *first++;
  }
  void insert(const T* place, std::initializer_list<T> values) {
    insert(place, values.begin(), values.end());
  }
  void erase(const T* place) { Close(place, place + 1); }
  void erase(const T* first, const T* last) { Close(first, last); }
  /// Removes all values for which `test` returns true.
  void remove_if(auto test) {
    T* kept = begin();
    for (T& value : *this)
      if (!test(value)) *kept++ = value;
    erase(kept, end());
  }
  void remove(T unwanted) {
    remove_if([&](const T& value) { return value == unwanted; });
  }

  bool operator==(const List& other) const {
    if (size() != other.size()) return false;
    for (size_t i = 0; i < size(); ++i)
      if (!((*this)[i] == other[i])) return false;
    return true;
  }

 private:
  static T* At(std::byte* place) {
    static_assert(std::is_trivially_copyable_v<T> && std::is_trivially_destructible_v<T>,
                  "use std::vector for values with memory of their own");
    return reinterpret_cast<T*>(place);
  }
};

}  // namespace engine
