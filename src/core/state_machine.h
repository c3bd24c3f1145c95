// The game is always in one state of each of two machines: the game's (starting, loading a level,
// being in one) and the level's (lobby, duel, race, crash, end). Entering a state leaves the one
// before it.
//
//   _machine.Enter<GameStates::LoadGarage>(level);
//   _machine.EnterAsync<LevelStates::Garage>(configuration).Forget();
//   _machine.Back();
//
// A state's class need only be declared where it is entered. Every state exists once and is entered
// again as it was left. An installer adds it to its machine:
//
//   services.Get<GameStateFactory>().Add<GameStates::LoadProgress>();
#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <unordered_map>

#include "engine/async/task.h"
#include "engine/container/container.h"
#include "engine/type_name.h"

namespace game {

// --- what a state implements

class IExitable {
 public:
  virtual ~IExitable() = default;
  virtual void Exit() {}
};
class IState : public virtual IExitable {
 public:
  virtual void Enter() = 0;
};
template <class Payload>
class IPayloadedState : public virtual IExitable {
 public:
  virtual void Enter(Payload payload) = 0;
};
template <class Payload>
class IPayloadedStateAsync : public IPayloadedState<Payload> {
 public:
  /// Done when the state is fully entered.
  virtual engine::Task<> EnterAsync(Payload payload) = 0;
  void Enter(Payload payload) override { EnterAsync(std::move(payload)).Forget(); }
};
/// Called once a frame while the state is current.
class IUpdatable {
 public:
  virtual ~IUpdatable() = default;
  virtual void Update() = 0;
};

// --- where states come from

class StateFactory {
 public:
  explicit StateFactory(engine::Container& services) : _services(services) {}
  virtual ~StateFactory() = default;

  /// Makes a state known. It is created when it is first entered.
  template <class State>
  engine::Container::Binding<State> Add() {
    return Substitute<State, State>();
  }
  /// Another class is entered in its place: for tests and debugging variants.
  template <class State, class Other>
  engine::Container::Binding<Other> Substitute() {
    _states[engine::KeyOf<State>()] = [](engine::Container& services) -> Made {
      Other& state = services.Get<Other>();
      return {&state, &state};
    };
    return _services.Add<Other>();
  }

 private:
  friend class StateMachine;
  struct Made {
    void* state = nullptr;
    IExitable* exitable = nullptr;
  };
  Made Create(engine::TypeKey key, std::string_view name) const;

  engine::Container& _services;
  std::unordered_map<engine::TypeKey, Made (*)(engine::Container&)> _states;
};

// --- the machine

class StateMachine : public IUpdatable {
 public:
  explicit StateMachine(StateFactory& factory) : _factory(factory) {}

  template <class State>
  State& Enter() {
    const auto made = Change(engine::KeyOf<State>(), engine::ShortTypeName<State>());
    IState& state = Seen<IState>(made, "entered without a value");
    Remember({engine::KeyOf<State>(), engine::ShortTypeName<State>(), made.exitable,
              [this] { Enter<State>(); }});
    state.Enter();
    return *static_cast<State*>(made.state);
  }
  template <class State, class Payload>
  State& Enter(Payload payload) {
    const auto made = Change(engine::KeyOf<State>(), engine::ShortTypeName<State>());
    auto& state = Seen<IPayloadedState<Payload>>(made, engine::TypeName<Payload>());
    Remember({engine::KeyOf<State>(), engine::ShortTypeName<State>(), made.exitable,
              [this, payload] { Enter<State, Payload>(payload); }});
    state.Enter(std::move(payload));
    return *static_cast<State*>(made.state);
  }
  template <class State, class Payload>
  engine::Task<> EnterAsync(Payload payload) {
    const auto made = Change(engine::KeyOf<State>(), engine::ShortTypeName<State>());
    auto& state = Seen<IPayloadedStateAsync<Payload>>(made, engine::TypeName<Payload>());
    Remember({engine::KeyOf<State>(), engine::ShortTypeName<State>(), made.exitable,
              [this, payload] { Enter<State, Payload>(payload); }});
    return state.EnterAsync(std::move(payload));
  }
  /// Enters the state before this one again, with what it was entered with. False if there is none.
  bool Back();

  template <class State>
  bool IsIn() const {
    return _current && _current->key == engine::KeyOf<State>();
  }
  /// Empty before the first entry.
  std::string_view ActiveStateName() const {
    return _current ? _current->name : std::string_view();
  }

  void Update() override;

 protected:
  /// Leaves the current state.
  void Leave();
  /// Between the old state's end and the new one's beginning. `from` may be empty.
  virtual void StateChanged(std::string_view from, std::string_view to) {}

 private:
  /// One entry of a state.
  struct StateInfo {
    engine::TypeKey key;
    std::string_view name;
    IExitable* state;
    std::function<void()> enterAgain;
  };

  StateFactory::Made Change(engine::TypeKey key, std::string_view name);
  void Remember(StateInfo info);
  template <class Interface>
  static Interface& Seen(const StateFactory::Made& made, std::string_view entered) {
    if (auto* state = dynamic_cast<Interface*>(made.exitable)) return *state;
    ThrowWrongEntry(*made.exitable, entered);
  }
  [[noreturn]] static void ThrowWrongEntry(const IExitable& state, std::string_view entered);

  StateFactory& _factory;
  std::shared_ptr<const StateInfo> _current;
  std::shared_ptr<const StateInfo> _last;
};

}  // namespace game
