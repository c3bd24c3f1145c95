// Creates services and passes them to the constructors that ask for them.
//
//   services.Add<SaveLoadService>().As<ISaveLoadService>();  // created when first needed
//   services.AddInstance(window);                          // already exists
//   services.Start();                                     // creates and initialises the eager ones
//
// A service lists the services it needs as constructor parameters (`Foo&`). Components and services
// may also have one method `void Constructor(Foo&, Bar&)`. Use it if two services need each other.
// A service that inherits from ITickable, IInitializable or IDisposable is called automatically.
#pragma once
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/type_name.h"

namespace engine {

/// A service that is called once a frame, before the scene is updated. Services are called in the
/// order in which they were added.
class ITickable {
 public:
  virtual ~ITickable() = default;
  virtual void Tick() = 0;
};

/// A service that is called once, after all services marked with Eager() were created.
class IInitializable {
 public:
  virtual ~IInitializable() = default;
  virtual void Initialize() = 0;
};

/// A service that is called at shutdown, while the scene still exists. The newest service is called
/// first.
class IDisposable {
 public:
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

class Container;

namespace detail {

/// Fits any parameter `Foo&` of a constructor, and passes the service Foo to it. So the container
/// can find out how many parameters a constructor has. Does not fit `Made&`, because then the copy
/// constructor would count, too.
template <class Made>
struct Argument {
  Container& services;
  template <class Wanted>
  requires(!std::is_same_v<std::remove_const_t<Wanted>, Made>) operator Wanted&() const;
};

template <class Made, size_t>
using NthArgument = Argument<Made>;

template <class Made, size_t... N>
constexpr bool Takes(std::index_sequence<N...>) {
  return std::is_constructible_v<Made, NthArgument<Made, N>...>;
}
template <class Made, size_t Count = 0>
constexpr size_t ArgumentCount() {
  static_assert(Count <= 24, "no constructor of this service takes only services by reference");
  if constexpr (Takes<Made>(std::make_index_sequence<Count>()))
    return Count;
  else
    return ArgumentCount<Made, Count + 1>();
}
template <class Made, size_t... N>
Made* New(Container& services, std::index_sequence<N...>) {
  return new Made(NthArgument<Made, N>{services}...);
}

// Checks whether a class has a method `Constructor`. If it has one, the name is ambiguous in Probe,
// and `&Probe<T>::Constructor` does not compile.
struct Namesake {
  void Constructor();
};
template <class T>
struct Probe : T, Namesake {};
template <class T>
constexpr bool NamesConstructor() {
  if constexpr (std::is_final_v<T>) return requires {
      &T::Constructor;
    };
  else
    return !requires {
      &Probe<T>::Constructor;
    };
}

template <class T, class Class, class... Services>
void CallConstructor(Container& services, T& thing, void (Class::*method)(Services...));

template <class T>
void InjectInto(Container& services, T& thing) {
  if constexpr (NamesConstructor<T>()) {
    static_assert(
        requires { &T::Constructor; },
        "Constructor is private or overloaded: it would silently not be called");
    CallConstructor(services, thing, &T::Constructor);
  }
}

}  // namespace detail

class Container {
 public:
  Container();
  ~Container();  // destroys the services, newest first
  Container(const Container&) = delete;

 private:
  struct Entry {
    std::string_view name;
    void* instance = nullptr;
    void* (*make)(Container&, void* function) = nullptr;
    void* function = nullptr;  // the function that creates the service, if one was given
    void (*inject)(Container&, void*) = nullptr;
    void (*free)(void*) = nullptr;
    ITickable* (*tickable)(void*) = nullptr;
    IInitializable* (*initializable)(void*) = nullptr;
    IDisposable* (*disposable)(void*) = nullptr;
    bool isEager = false;
    bool isBeingMade = false;
  };

 public:
  template <class T>
  class Binding {
   public:
    /// Makes the service available under these interfaces, too.
    template <class... Interfaces>
    Binding& As() {
      (_services.Bind(
           KeyOf<Interfaces>(), TypeName<Interfaces>(), _entry,
           [](void* thing) -> void* { return static_cast<Interfaces*>(static_cast<T*>(thing)); }),
       ...);
      return *this;
    }
    /// Creates the service at the start. Without this, it is created when first needed.
    Binding& Eager() {
      _services._entries[_entry]->isEager = true;
      return *this;
    }

   private:
    friend Container;
    Binding(Container& services, size_t entry) : _services(services), _entry(entry) {}
    Container& _services;
    size_t _entry;
  };

  /// Adds a service. Its constructor is called once.
  template <class T>
  Binding<T> Add() {
    Entry entry = Describe<T>();
    entry.make = [](Container& services, void*) -> void* {
      return detail::New<T>(services, std::make_index_sequence<detail::ArgumentCount<T>()>());
    };
    entry.free = [](void* thing) { delete static_cast<T*>(thing); };
    return Enter<T>(entry);
  }
  /// Adds a service that the given function creates. The function is called once.
  template <class T>
  Binding<T> Add(std::unique_ptr<T> (*make)(Container&)) {
    Entry entry = Describe<T>();
    entry.function = reinterpret_cast<void*>(make);
    entry.make = [](Container& services, void* function) -> void* {
      return reinterpret_cast<std::unique_ptr<T> (*)(Container&)>(function)(services).release();
    };
    entry.free = [](void* thing) { delete static_cast<T*>(thing); };
    return Enter<T>(entry);
  }
  /// Adds a service that other code has created, for example a component of an object that outlives
  /// the scenes. `find` is called when the service is first needed.
  template <class T>
  Binding<T> AddFrom(T& (*find)(Container&)) {
    Entry entry = Describe<T>();
    entry.function = reinterpret_cast<void*>(find);
    entry.make = [](Container& services, void* function) -> void* {
      return &reinterpret_cast<T& (*)(Container&)>(function)(services);
    };
    // Does not call the service's `Constructor`. The code that created the service has done that.
    entry.inject = nullptr;
    return Enter<T>(entry);
  }
  /// Adds an existing object. It must outlive the container.
  template <class T>
  Binding<T> AddInstance(T& instance) {
    Entry entry = Describe<T>();
    entry.instance = &instance;
    entry.inject = nullptr;
    return Enter<T>(entry);
  }
  /// Removes a service. A test or a platform can then add its own service instead.
  template <class Interface>
  void Remove() {
    Unbind(KeyOf<Interface>());
  }

  template <class Wanted>
  Wanted& Get() {
    return *static_cast<Wanted*>(Resolve(KeyOf<Wanted>(), TypeName<Wanted>()));
  }
  template <class Wanted>
  bool Has() const {
    return IsBound(KeyOf<Wanted>());
  }
  /// Creates a new object for the caller and passes services to its constructor. The class need not
  /// be added first.
  template <class T>
  std::unique_ptr<T> Make() {
    std::unique_ptr<T> made(
        detail::New<T>(*this, std::make_index_sequence<detail::ArgumentCount<T>()>()));
    detail::InjectInto(*this, *made);
    return made;
  }

  /// Creates all eager services, and all services that are ticked or initialised. Then initialises
  /// them in the order in which they were added.
  void Start();
  void Tick();
  void Dispose();

 private:
  template <class T>
  static Entry Describe() {
    Entry entry{.name = TypeName<T>(), .inject = [](Container& services, void* thing) {
                  detail::InjectInto(services, *static_cast<T*>(thing));
                }};
    if constexpr (std::is_base_of_v<ITickable, T>)
      entry.tickable = [](void* thing) -> ITickable* { return static_cast<T*>(thing); };
    if constexpr (std::is_base_of_v<IInitializable, T>)
      entry.initializable = [](void* thing) -> IInitializable* { return static_cast<T*>(thing); };
    if constexpr (std::is_base_of_v<IDisposable, T>)
      entry.disposable = [](void* thing) -> IDisposable* { return static_cast<T*>(thing); };
    return entry;
  }
  template <class T>
  Binding<T> Enter(const Entry& entry) {
    Binding<T> binding(*this, Register(entry));
    binding.template As<T>();
    return binding;
  }

  struct Bound;
  size_t Register(const Entry& entry);
  void Bind(TypeKey key, std::string_view name, size_t entry, void* (*cast)(void*));
  void Unbind(TypeKey key);
  bool IsBound(TypeKey key) const;
  void* Resolve(TypeKey key, std::string_view name);
  void Make(Entry& entry);
  std::string Wanted() const;

  std::vector<std::unique_ptr<Entry>> _entries;  // in the order in which they were added
  std::unique_ptr<Bound> _bound;
  std::vector<Entry*> _made;    // created services, oldest first
  std::vector<Entry*> _making;  // services that are being created now; each one needs the next
};

namespace detail {

template <class Made>
template <class Wanted>
requires(
    !std::is_same_v<std::remove_const_t<Wanted>, Made>) Argument<Made>::operator Wanted&() const {
  return services.Get<std::remove_const_t<Wanted>>();
}

template <class T, class Class, class... Services>
void CallConstructor(Container& services, T& thing, void (Class::*method)(Services...)) {
  static_assert((std::is_lvalue_reference_v<Services> && ...), "services are taken by reference");
  (thing.*method)(services.Get<std::remove_cvref_t<Services>>()...);
}

}  // namespace detail
}  // namespace engine
