/*
 * Switches between registered states and remembers the current and the previous one. Each entry
 * runs in a fixed order: Change() exits the old state and gets the new one, Seen() checks that it
 * accepts the given value, Remember() makes it current, and only then is it entered.
 */
#include "core/state_machine.h"

#include <fmt/format.h>

namespace game {

void StateFactory::Register(StateName name, Creator creator) {
  _states[name] = std::move(creator);
}

// The creator holds the shared pointer, so one Passage serves all entries and lives as long as its
// registration.
void StateFactory::Add(StateName name, std::function<void(int level)> lead) {
  struct Passage final : IPayloadedState<int> {
    std::function<void(int)> lead;
    void Enter(int level) override { lead(level); }
  };
  const auto state = std::make_shared<Passage>();
  state->lead = std::move(lead);
  Register(name, [state](engine::Container&) -> Made { return {state.get(), state.get()}; });
}

StateFactory::Made StateFactory::Create(StateName name) const {
  const auto creator = _states.find(name);
  if (creator == _states.end())
    throw std::logic_error(fmt::format("State for {} can't be created", engine::ShortName(*name)));
  return creator->second(_services);
}

void* StateMachine::EnterByName(StateName name) {
  const auto made = Change(name);
  IState& state = Seen<IState>(made, "entered without a value");
  // Must come before Enter(), which may itself enter another state. Otherwise this call would
  // afterwards overwrite the newer state as the current one.
  Remember({name, made.exitable, [this, name] { EnterByName(name); }});
  state.Enter();
  return made.state;
}

void* StateMachine::EnterByName(StateName name, int level) {
  return EnterByName<int>(name, level);
}

StateFactory::Made StateMachine::Change(StateName name) {
  if (_current) _current->state->Exit();
  // If Create() throws, the old state remains the current one, although its Exit() was already
  // called.
  const auto made = _factory.Create(name);
  // Remember() has not run yet, so ActiveStateName() still gives the state being left.
  StateChanged(ActiveStateName(), engine::ShortName(*name));
  return made;
}

void StateMachine::Remember(StateInfo info) {
  _last = std::move(_current);
  _current = std::make_shared<const StateInfo>(std::move(info));
}

// The state being left becomes the previous one. After A and then B, the first call enters A and a
// second one enters B again.
bool StateMachine::Back() {
  if (!_last) return false;
  const auto last = _last;  // a copy, because entering a state replaces `_last`
  last->enterAgain();
  return true;
}

void StateMachine::Update() {
  if (!_current) return;
  // States need not implement IUpdatable; those that don't are skipped.
  if (auto* updatable = dynamic_cast<IUpdatable*>(_current->state)) updatable->Update();
}

// Forgets both states, so Back() returns false until two more states have been entered.
void StateMachine::Leave() {
  if (_current) _current->state->Exit();
  _current.reset();
  _last.reset();
}

void StateMachine::ThrowWrongEntry(const IExitable& state, std::string_view entered) {
  throw std::logic_error(
      fmt::format("State {} cannot be entered with {}", typeid(state).name(), entered));
}

}  // namespace game
