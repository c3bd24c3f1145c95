#include "core/state_machine.h"

#include <fmt/format.h>

namespace game {

void StateFactory::Register(engine::TypeKey key, Creator creator) {
  _states[key] = creator;
}

StateFactory::Made StateFactory::Create(engine::TypeKey key, std::string_view name) const {
  const auto creator = _states.find(key);
  if (creator == _states.end())
    throw std::logic_error(fmt::format("State for {} can't be created", name));
  return creator->second(_services);
}

StateFactory::Made StateMachine::Change(engine::TypeKey key, std::string_view name) {
  if (_current) _current->state->Exit();
  // If Create() throws, the old state remains the current one, although its Exit() was already
  // called.
  const auto made = _factory.Create(key, name);
  StateChanged(ActiveStateName(), name);
  return made;
}

void StateMachine::Remember(StateInfo info) {
  _last = std::move(_current);
  _current = std::make_shared<const StateInfo>(std::move(info));
}

bool StateMachine::Back() {
  if (!_last) return false;
  const auto last = _last;  // a copy, because entering a state replaces `_last`
  last->enterAgain();
  return true;
}

void StateMachine::Update() {
  if (!_current) return;
  if (auto* updatable = dynamic_cast<IUpdatable*>(_current->state)) updatable->Update();
}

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
