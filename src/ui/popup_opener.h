// Messages that come by themselves, one after another: whoever comes back to the lobby may have
// several waiting.
//
//   opener.Open(firstBike);
//   opener.Open(reward);                 // when the first one is closed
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
  /// The player has seen it.
  engine::Event<engine::Ref<Popup>> Closed;

  virtual void Open() = 0;

 protected:
  void OnClose() { Closed(*this); }
};

/// A window that a player sees once in his life.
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
  /// None is open.
  bool CanOpen() const { return !_opened; }

 private:
  void OnPopupClosed(engine::Ref<Popup> popup);

  engine::Ref<Popup> _opened;
  std::deque<engine::Ref<Popup>> _queue;
};

}  // namespace game
