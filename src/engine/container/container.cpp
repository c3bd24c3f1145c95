/*
 * Creates services on demand and finds them by type key; several keys may lead to one entry.
 * Resolve looks up the entry and has Make create it once. The constructor that Make runs asks this
 * container for its own services, so Resolve and Make call each other until the chain is complete.
 * Make records created services in _made, which Dispose and the destructor walk backwards, while
 * Start and Tick follow the order of _entries.
 */
#include "engine/container/container.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/log.h"

namespace engine {

struct Container::Bound {
  struct Place {
    size_t entry;
    Cast cast;  // null if the key is the service's own class, and not an interface
  };
  std::unordered_map<TypeKey, Place> places;
};

Container::Container() : _bound(std::make_unique<Bound>()) {
  AddInstance(*this);
}

// A service's constructor arguments were in _made before the service itself, so going backwards
// deletes the user first. Objects from AddInstance do not pass through Make and are not in this
// list.
Container::~Container() {
  for (size_t i = _made.size(); i-- > 0;)
    if (_made[i]->free) _made[i]->free(_made[i]->instance);
}

size_t Container::Register(const Kind& kind, void* (*make)(Container&, void*), void* source,
                           void (*free)(void*)) {
  const size_t entry = _entries.size();
  // Each entry has its own allocation, because _made, _making and the reference in Make must stay
  // valid if a constructor adds services and the vector grows.
  _entries.push_back(std::make_unique<Entry>(Entry{kind, make, source, free}));
  Bind(kind.type, entry, nullptr);
  return entry;
}

void Container::Bind(TypeKey key, size_t entry, Cast cast) {
  const auto [place, isNew] = _bound->places.try_emplace(key, Bound::Place{entry, cast});
  // Binding a key to the same entry again changes nothing. To replace a service, call Remove
  // before the new Add.
  if (!isNew && place->second.entry != entry)
    throw std::logic_error(fmt::format("{} is bound twice: to {} and to {}", *key,
                                       *_entries[place->second.entry]->kind.type,
                                       *_entries[entry]->kind.type));
}

// Takes away one key. A service that is still bound under another key stays active, and an unknown
// key is ignored.
void Container::Unbind(TypeKey key) {
  const auto place = _bound->places.find(key);
  if (place == _bound->places.end()) return;
  const size_t entry = place->second.entry;
  _bound->places.erase(place);
  const auto isSame = [entry](const auto& other) { return other.second.entry == entry; };
  if (std::ranges::any_of(_bound->places, isSame)) return;
  // No code can ask for this service any more, so Start must not create it either.
  _entries[entry]->isRemoved = true;
}
bool Container::IsBound(TypeKey key) const {
  return _bound->places.contains(key);
}

// Lists the services under construction, innermost first. If A needs B and B needs a missing C,
// _making is [A, B] and the error reads "nobody provides C, wanted by B, wanted by A".
std::string Container::Wanted() const {
  std::string chain;
  for (size_t i = _making.size(); i-- > 0;)
    chain += fmt::format(", wanted by {}", *_making[i]->kind.type);
  return chain;
}

void* Container::Resolve(TypeKey key) {
  const auto place = _bound->places.find(key);
  if (place == _bound->places.end())
    throw std::logic_error(fmt::format("nobody provides {}{}", *key, Wanted()));
  Entry& entry = *_entries[place->second.entry];
  if (!entry.instance) Make(entry);
  const Cast cast = place->second.cast;
  // An interface can lie at another address than the object, and Get casts this pointer straight
  // to the wanted type.
  return cast ? cast(entry.instance) : entry.instance;
}

void Container::Make(Entry& entry) {
  // The instance is still null while its constructor runs, so a circle of constructors ends here
  // instead of recursing forever.
  if (entry.isBeingMade)
    throw std::logic_error(fmt::format("{} needs itself{}", *entry.kind.type, Wanted()));
  entry.isBeingMade = true;
  _making.push_back(&entry);
  // Also runs when an exception passes, so a service whose constructor threw can be tried again.
  struct Leave {
    Container& self;
    Entry& entry;
    ~Leave() {
      self._making.pop_back();
      entry.isBeingMade = false;
    }
  } leave{*this, entry};
  entry.instance = entry.make(*this, entry.source);
  // Services first created by the injection below come later in _made, so they are deleted before
  // this one.
  _made.push_back(&entry);
  // Calls the service's method `Constructor`, if it has one. Other services can already get this
  // service now, so two services may need each other there. Leaves out services that other code has
  // created.
  if (entry.free && entry.kind.inject) entry.kind.inject(*this, entry.instance);
}

void Container::Start() {
  for (size_t i = 0; i < _entries.size(); ++i) {
    Entry& entry = *_entries[i];
    const bool isCalled = entry.kind.toTickable || entry.kind.toInitializable;
    if (!entry.instance && !entry.isRemoved && (entry.isEager || isCalled)) Make(entry);
  }
  // A second pass, so that Initialize can use the services created above. An exception from it
  // ends Start, unlike one from Tick.
  for (size_t i = 0; i < _entries.size(); ++i) {
    Entry& entry = *_entries[i];
    if (entry.kind.toInitializable && entry.instance && !entry.isRemoved)
      static_cast<IInitializable*>(entry.kind.toInitializable(entry.instance))->Initialize();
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
    // A service added after Start has no instance, and is not ticked, until something asks for it.
    if (!entry.kind.toTickable || !entry.instance || entry.isRemoved) continue;
    auto* service = static_cast<ITickable*>(entry.kind.toTickable(entry.instance));
    Guarded(*entry.kind.type, "Tick", [&] { service->Tick(); });
  }
}

// Deletes nothing, so a service can still use others here. Guarded logs a std::exception and the
// loop goes on.
void Container::Dispose() {
  for (size_t i = _made.size(); i-- > 0;) {
    Entry& entry = *_made[i];
    if (!entry.kind.toDisposable) continue;
    auto* service = static_cast<IDisposable*>(entry.kind.toDisposable(entry.instance));
    Guarded(*entry.kind.type, "Dispose", [&] { service->Dispose(); });
  }
}

}  // namespace engine
