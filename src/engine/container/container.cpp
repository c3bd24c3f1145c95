#include "engine/container/container.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/log.h"

namespace engine {

struct Container::Bound {
  struct Place {
    size_t entry;
    void* (*cast)(void*);
  };
  std::unordered_map<TypeKey, Place> places;
};

Container::Container() : _bound(std::make_unique<Bound>()) {
  AddInstance(*this);
}

Container::~Container() {
  for (size_t i = _made.size(); i-- > 0;)
    if (_made[i]->free) _made[i]->free(_made[i]->instance);
}

size_t Container::Register(const Entry& entry) {
  _entries.push_back(std::make_unique<Entry>(entry));
  return _entries.size() - 1;
}

void Container::Bind(TypeKey key, std::string_view name, size_t entry, void* (*cast)(void*)) {
  const auto [place, isNew] = _bound->places.try_emplace(key, Bound::Place{entry, cast});
  if (!isNew && place->second.entry != entry)
    throw std::logic_error(fmt::format("{} is bound twice: to {} and to {}", name,
                                       _entries[place->second.entry]->name, _entries[entry]->name));
}

void Container::Unbind(TypeKey key) {
  const auto place = _bound->places.find(key);
  if (place == _bound->places.end()) return;
  const size_t entry = place->second.entry;
  _bound->places.erase(place);
  const auto isSame = [entry](const auto& other) { return other.second.entry == entry; };
  if (std::ranges::any_of(_bound->places, isSame)) return;
  // No code can ask for this service any more, so it must not be created at the start either.
  Entry& unwanted = *_entries[entry];
  unwanted.isEager = false;
  unwanted.tickable = nullptr;
  unwanted.initializable = nullptr;
}
bool Container::IsBound(TypeKey key) const {
  return _bound->places.contains(key);
}

std::string Container::Wanted() const {
  std::string chain;
  for (size_t i = _making.size(); i-- > 0;)
    chain += fmt::format(", wanted by {}", _making[i]->name);
  return chain;
}

void* Container::Resolve(TypeKey key, std::string_view name) {
  const auto place = _bound->places.find(key);
  if (place == _bound->places.end())
    throw std::logic_error(fmt::format("nobody provides {}{}", name, Wanted()));
  Entry& entry = *_entries[place->second.entry];
  if (!entry.instance) Make(entry);
  return place->second.cast(entry.instance);
}

void Container::Make(Entry& entry) {
  if (entry.isBeingMade)
    throw std::logic_error(fmt::format("{} needs itself{}", entry.name, Wanted()));
  entry.isBeingMade = true;
  _making.push_back(&entry);
  struct Leave {
    Container& self;
    Entry& entry;
    ~Leave() {
      self._making.pop_back();
      entry.isBeingMade = false;
    }
  } leave{*this, entry};
  entry.instance = entry.make(*this, entry.function);
  _made.push_back(&entry);
  // From here on, other services can get this service. So two services may need each other in their
  // `Constructor` methods.
  if (entry.inject) entry.inject(*this, entry.instance);
}

void Container::Start() {
  for (size_t i = 0; i < _entries.size(); ++i) {
    Entry& entry = *_entries[i];
    if (!entry.instance && (entry.isEager || entry.tickable || entry.initializable)) Make(entry);
  }
  for (size_t i = 0; i < _entries.size(); ++i) {
    Entry& entry = *_entries[i];
    if (entry.initializable && entry.instance) entry.initializable(entry.instance)->Initialize();
  }
}

namespace {
template <class Function>
void Guarded(std::string_view service, const char* what, Function function) {
  try {
    function();
  } catch (const std::exception& error) {
    log::Error("{}::{}: {}", service, what, error.what());
  }
}
}  // namespace

void Container::Tick() {
  for (size_t i = 0; i < _entries.size(); ++i) {
    Entry& entry = *_entries[i];
    if (entry.tickable && entry.instance)
      Guarded(entry.name, "Tick", [&] { entry.tickable(entry.instance)->Tick(); });
  }
}

void Container::Dispose() {
  for (size_t i = _made.size(); i-- > 0;) {
    Entry& entry = *_made[i];
    if (entry.disposable)
      Guarded(entry.name, "Dispose", [&] { entry.disposable(entry.instance)->Dispose(); });
  }
}

}  // namespace engine
