// Opens messages one after another. Several messages can be waiting when the player returns to the
// lobby.
//
//   opener.Open(firstBike);
//   opener.Open(reward);                 // opens when the first one is closed
//   co_await Until([&] { return opener.CanOpen(); });
#pragma once
#include <deque>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class IWindowService;

class Popup : public engine::Component {
 public:
  /// Reported when the player has closed the message.
  engine::Event<engine::Ref<Popup>> Closed;

  virtual void Open() = 0;

 protected:
  void OnClose() { Closed(*this); }
};

/// A window that each player sees only once.
class OnceShowedPopup final : public Popup {
 public:
  OnceShowedWindowTypeId window = OnceShowedWindowTypeId::Unknown;  // set by the template

  void Constructor(IWindowService& windows) { _windows = &windows; }
  bool IsNews() const;
  void Open() override { Show().Forget(); }

 private:
  engine::Task<> Show();
  IWindowService* _windows = nullptr;
};

class PopupOpener : public engine::Component {
 public:
  void Open(engine::Ref<Popup> popup);
  /// True if no message is open.
  bool CanOpen() const { return !_opened; }

 private:
  void OnPopupClosed(engine::Ref<Popup> popup);

  engine::Ref<Popup> _opened;
  std::deque<engine::Ref<Popup>> _queue;
};

}  // namespace game
