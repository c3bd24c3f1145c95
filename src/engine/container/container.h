// Creates services and passes them to the constructors that ask for them.
//
//   services.Add<SaveLoadService>().As<ISaveLoadService>();  // created when first needed
//   services.AddInstance(window);                          // already exists
//   services.Start();                                      // creates all services marked Eager()
//
// A service lists the services it needs as constructor parameters (`Foo&`). Components and services
// may also have one method `void Constructor(Foo&, Bar&)`. Use this method if two services need
// each other. A service that inherits from ITickable, IInitializable or IDisposable is called
// automatically.
#pragma once
#include <memory>
#include <string>
#include <type_traits>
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

/// An argument that fits any constructor parameter `Foo&` and passes the service Foo. The container
/// tries one, two, three … such arguments to find out how many parameters a constructor has. They
/// do not fit `Made&`, because then the copy constructor would count, too.
template <class Made>
struct Argument {
  Container& services;
  template <class Wanted>
    requires(!std::is_same_v<std::remove_const_t<Wanted>, Made>)
  operator Wanted&() const;
};

template <class Made, class... Arguments>
void* New(Container& services, void*) {
  const Argument<Made> service{services};
  return new Made(static_cast<const Arguments&>(service)...);
}
/// Finds out how many services the constructor of Made needs. Returns the function New that passes
/// so many.
template <class Made, class... Arguments>
consteval auto FindNew() {
  static_assert(sizeof...(Arguments) <= 24,
                "no constructor of this service takes only services by reference");
  if constexpr (std::is_constructible_v<Made, Arguments...>)
    return New<Made, Arguments...>;
  else
    return FindNew<Made, Arguments..., Argument<Made>>();
}

// Helps to find out if a class T has a method `Constructor`. Probe<T> inherits from T and from
// Namesake. If T also has the method, the name is ambiguous, and `&Probe<T>::Constructor` does not
// compile.
struct Namesake {
  void Constructor();
};
template <class T>
struct Probe : T, Namesake {};
template <class T>
constexpr bool NamesConstructor() {
  if constexpr (std::is_final_v<T>)
    return requires { &T::Constructor; };
  else
    return !requires { &Probe<T>::Constructor; };
}

/// Calls the method `Constructor` with the services that it asks for. `Method` is the method's
/// type.
template <class Method>
struct Injection;
template <class Class, class... Services>
struct Injection<void (Class::*)(Services...)> {
  static_assert((std::is_lvalue_reference_v<Services> && ...), "services are taken by reference");
  template <class T, class Base>
  static void Into(Container& services, Base* thing);
};

/// Returns a function that calls the method `Constructor` of T. Returns null if there is none.
template <class T, class Base>
consteval auto FindInjection() -> void (*)(Container&, Base*) {
  if constexpr (NamesConstructor<T>()) {
    static_assert(
        requires { &T::Constructor; },
        "Constructor is private or overloaded: it would silently not be called");
    return Injection<decltype(&T::Constructor)>::template Into<T, Base>;
  } else {
    return nullptr;
  }
}

}  // namespace detail

class Container {
 public:
  Container();
  ~Container();  // destroys the services, newest first
  Container(const Container&) = delete;

 private:
  using Cast = void* (*)(void*);
  /// Describes one class of services. Functions that this class does not need are null.
  struct Kind {
    TypeKey type;
    void (*inject)(Container&, void*);
    Cast toTickable, toInitializable, toDisposable;
  };
  struct Entry {
    const Kind& kind;
    void* (*make)(Container&, void* source);
    void* source;         // the function that creates the service, if one was given
    void (*free)(void*);  // null if the service does not belong to the container
    void* instance = nullptr;
    bool isEager = false;
    bool isBeingMade = false;
    bool isRemoved = false;
  };

 public:
  template <class T>
  class Binding {
   public:
    /// Makes the service available under these interfaces, too.
    template <class... Interfaces>
    Binding& As() {
      (_services.Bind(KeyOf<Interfaces>(), _entry, Upcast<T, Interfaces>), ...);
      return *this;
    }
    /// Creates the service in Start(). Without this call, the service is created when first needed.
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
    return {*this, Register(KindOf<T>, detail::FindNew<T>(), nullptr, Delete<T>)};
  }
  /// Adds a service that the given function creates. The function is called once.
  template <class T>
  Binding<T> Add(std::unique_ptr<T> (*make)(Container&)) {
    const auto call = [](Container& services, void* make) -> void* {
      return reinterpret_cast<std::unique_ptr<T> (*)(Container&)>(make)(services).release();
    };
    return {*this, Register(KindOf<T>, call, reinterpret_cast<void*>(make), Delete<T>)};
  }
  /// Adds a service that other code has created, for example a component of an object that outlives
  /// the scenes. `find` is called when the service is first needed.
  template <class T>
  Binding<T> AddFrom(T& (*find)(Container&)) {
    const auto call = [](Container& services, void* find) -> void* {
      return &reinterpret_cast<T& (*)(Container&)>(find)(services);
    };
    return {*this, Register(KindOf<T>, call, reinterpret_cast<void*>(find), nullptr)};
  }
  /// Adds an existing object, which must outlive the container.
  template <class T>
  Binding<T> AddInstance(T& instance) {
    const size_t entry = Register(KindOf<T>, nullptr, nullptr, nullptr);
    _entries[entry]->instance = &instance;
    return {*this, entry};
  }
  /// Removes a service. A test or a platform can then add its own service instead.
  template <class Interface>
  void Remove() {
    Unbind(KeyOf<Interface>());
  }

  template <class Wanted>
  Wanted& Get() {
    return *static_cast<Wanted*>(Resolve(KeyOf<Wanted>()));
  }
  template <class Wanted>
  bool Has() const {
    return IsBound(KeyOf<Wanted>());
  }
  /// Creates a new object for the caller and passes services to its constructor. The class need not
  /// be added first.
  template <class T>
  std::unique_ptr<T> Make() {
    std::unique_ptr<T> made(static_cast<T*>(detail::FindNew<T>()(*this, nullptr)));
    if (constexpr auto inject = detail::FindInjection<T, T>()) inject(*this, made.get());
    return made;
  }

  /// Creates all eager services, and all services that are ticked or initialised. Then initialises
  /// them in the order in which they were added.
  void Start();
  void Tick();
  void Dispose();

 private:
  template <class T>
  static void Delete(void* thing) {
    delete static_cast<T*>(thing);
  }
  template <class T, class Interface>
  static void* Upcast(void* thing) {
    return static_cast<Interface*>(static_cast<T*>(thing));
  }
  template <class T, class Interface>
  static consteval Cast UpcastIfPossible() {
    if constexpr (std::is_base_of_v<Interface, T>)
      return Upcast<T, Interface>;
    else
      return nullptr;
  }
  template <class T>
  static constexpr Kind KindOf{
      KeyOf<T>(), detail::FindInjection<T, void>(), UpcastIfPossible<T, ITickable>(),
      UpcastIfPossible<T, IInitializable>(), UpcastIfPossible<T, IDisposable>()};

  struct Bound;
  size_t Register(const Kind& kind, void* (*make)(Container&, void*), void* source,
                  void (*free)(void*));
  void Bind(TypeKey key, size_t entry, Cast cast);
  void Unbind(TypeKey key);
  bool IsBound(TypeKey key) const;
  void* Resolve(TypeKey key);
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
  requires(!std::is_same_v<std::remove_const_t<Wanted>, Made>)
Argument<Made>::operator Wanted&() const {
  return services.Get<std::remove_const_t<Wanted>>();
}

template <class Class, class... Services>
template <class T, class Base>
void Injection<void (Class::*)(Services...)>::Into(Container& services, Base* thing) {
  static_cast<T*>(thing)->Constructor(services.Get<std::remove_cvref_t<Services>>()...);
}

}  // namespace detail
}  // namespace engine
