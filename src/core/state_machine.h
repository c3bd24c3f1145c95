// A state machine is always in one state. Entering a state leaves the previous one. The game has
// two machines. One is for the whole program: starting, loading a level, or playing a level. The
// other is for the current level: lobby, duel, race, crash or end.
//
//   _machine.Enter<GameStates::LoadGarage>(level);
//   _machine.EnterAsync<LevelStates::Garage>(configuration).Forget();
//   _machine.Back();
//
// To enter a state, you only need a forward declaration of its class. Each state is created once
// and keeps its data between visits. An installer adds a state to its machine:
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

// --- interfaces of states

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
  /// Enters the state. The task ends when the state is ready.
  virtual engine::Task<> EnterAsync(Payload payload) = 0;
  void Enter(Payload payload) override { EnterAsync(std::move(payload)).Forget(); }
};
/// A state whose `Update` is called once a frame while the machine is in this state.
class IUpdatable {
 public:
  virtual ~IUpdatable() = default;
  virtual void Update() = 0;
};

/// The name of a state's class. Use it to enter a state that other code has chosen:
/// EnterByName(next, level).
using StateName = engine::TypeKey;

// --- creating states

class StateFactory {
 public:
  explicit StateFactory(engine::Container& services) : _services(services) {}
  virtual ~StateFactory() = default;

  /// Registers a state. It is created when it is first entered.
  template <class State>
  engine::Container::Binding<State> Add() {
    return Substitute<State, State>();
  }
  /// Replaces a state: whenever `State` is requested, the machine enters `Other`.
  template <class State, class Other>
  engine::Container::Binding<Other> Substitute() {
    Register(engine::KeyOf<State>(), [](engine::Container& services) -> Made {
      Other& state = services.Get<Other>();
      return {&state, &state};
    });
    return _services.Add<Other>();
  }
  /// Registers a state that only leads to other states. Entering it calls `lead` with the number of
  /// the level.
  void Add(StateName name, std::function<void(int level)> lead);

 private:
  friend class StateMachine;
  struct Made {
    void* state = nullptr;
    IExitable* exitable = nullptr;
  };
  using Creator = std::function<Made(engine::Container&)>;
  void Register(StateName name, Creator creator);
  Made Create(StateName name) const;

  engine::Container& _services;
  std::unordered_map<StateName, Creator> _states;
};

// --- machine

class StateMachine : public IUpdatable {
 public:
  explicit StateMachine(StateFactory& factory) : _factory(factory) {}

  template <class State>
  State& Enter() {
    return *static_cast<State*>(EnterByName(engine::KeyOf<State>()));
  }
  template <class State, class Payload>
  State& Enter(Payload payload) {
    return *static_cast<State*>(EnterByName(engine::KeyOf<State>(), std::move(payload)));
  }
  template <class State, class Payload>
  engine::Task<> EnterAsync(Payload payload) {
    constexpr StateName name = engine::KeyOf<State>();
    const auto made = Change(name);
    auto& state = Seen<IPayloadedStateAsync<Payload>>(made, engine::TypeName<Payload>());
    Remember({name, made.exitable, [this, payload] { EnterByName(name, payload); }});
    return state.EnterAsync(std::move(payload));
  }
  /// Enters a state that other code has chosen. Returns the state.
  void* EnterByName(StateName name);
  /// Enters a state and passes it the number of a level, which most states need.
  void* EnterByName(StateName name, int level);
  /// Enters a state and passes it a value of any type.
  template <class Payload>
  void* EnterByName(StateName name, Payload payload) {
    const auto made = Change(name);
    auto& state = Seen<IPayloadedState<Payload>>(made, engine::TypeName<Payload>());
    Remember({name, made.exitable, [this, name, payload] { EnterByName(name, payload); }});
    state.Enter(std::move(payload));
    return made.state;
  }
  /// Enters the previous state again, and passes it the same payload as before. Returns false if
  /// there is no previous state.
  bool Back();

  template <class State>
  bool IsIn() const {
    return _current && _current->name == engine::KeyOf<State>();
  }
  /// Returns the name of the current state. Returns an empty text before the first state.
  std::string_view ActiveStateName() const {
    return _current ? engine::ShortName(*_current->name) : std::string_view();
  }

  void Update() override;

 protected:
  /// Leaves the current state.
  void Leave();
  /// Called between leaving the state `from` and entering the state `to`. `from` is empty if there
  /// was no state before.
  virtual void StateChanged(std::string_view from, std::string_view to) {}

 private:
  /// A state and the value with which it was entered.
  struct StateInfo {
    StateName name;
    IExitable* state;
    std::function<void()> enterAgain;
  };

  StateFactory::Made Change(StateName name);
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
