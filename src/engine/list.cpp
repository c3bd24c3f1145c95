/*
 * Manages one block of bytes for lists of any plain type. The values lie from `_begin` to `_end`,
 * and the room up to `_limit` is spare. Growing can move the block, which makes earlier pointers
 * into the list invalid.
 */
#include "engine/list.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <new>
#include <stdexcept>
#include <utility>

namespace engine::detail {

ListMemory::ListMemory(const ListMemory& other) {
  *this = other;
}
ListMemory::ListMemory(ListMemory&& other) noexcept {
  *this = std::move(other);
}
ListMemory::~ListMemory() {
  std::free(_begin);
}

ListMemory& ListMemory::operator=(const ListMemory& other) {
  if (this == &other) return *this;
  const size_t bytes = size_t(other._end - other._begin);
  Reserve(bytes);
  // An empty list may have no block, and memcpy must not get null pointers.
  if (bytes > 0) std::memcpy(_begin, other._begin, bytes);
  _end = _begin + bytes;
  return *this;
}

ListMemory& ListMemory::operator=(ListMemory&& other) noexcept {
  if (this == &other) return *this;
  std::free(_begin);
  _begin = std::exchange(other._begin, nullptr);
  _end = std::exchange(other._end, nullptr);
  _limit = std::exchange(other._limit, nullptr);
  return *this;
}

void ListMemory::Reserve(size_t bytes) {
  const size_t room = size_t(_limit - _begin);
  if (bytes <= room) return;
  // With room for 16 bytes, a request for 20 reserves 32, but one for 50 reserves 50.
  bytes = std::max(bytes, room * 2);
  const size_t used = size_t(_end - _begin);
  auto* memory = static_cast<std::byte*>(std::realloc(_begin, bytes));
  // If realloc fails, the old block stays valid, so the list is unchanged.
  if (!memory) throw std::bad_alloc();
  _begin = memory;
  _end = memory + used;
  _limit = memory + bytes;
}

std::byte* ListMemory::Open(const void* place, size_t bytes) {
  const size_t used = size_t(_end - _begin);
  // Measured before Reserve, because `place` may point into the old block afterwards.
  const size_t before = size_t(static_cast<const std::byte*>(place) - _begin);
  Reserve(used + bytes);
  // The ranges can overlap, so this needs memmove.
  if (used > before) std::memmove(_begin + before + bytes, _begin + before, used - before);
  _end += bytes;
  return _begin + before;
}

void ListMemory::Close(const void* from, const void* to) {
  if (from == to) return;
  // Going through `_begin` gives a writable pointer without a const_cast.
  std::byte* place = _begin + (static_cast<const std::byte*>(from) - _begin);
  const size_t rest = size_t(_end - static_cast<const std::byte*>(to));
  std::memmove(place, to, rest);
  _end = place + rest;
}

void ListMemory::ThrowMissing(size_t index, size_t size) {
  throw std::out_of_range(fmt::format("a list of {} has no element {}", size, index));
}

}  // namespace engine::detail
