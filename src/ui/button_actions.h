// Actions of a button when it is clicked: play a sound, open a window or change the game's state
// (see state_buttons.h). Templates add these components to the button. If a button has several
// actions, they run in the order in which they were added.
//
//   auto& garage = game::MainButton(lobby, "GARAGE", {72, 400, 236, 236});
//   garage.object.Add<game::PlaySoundButton>();
//   garage.object.Add<game::OpenWindowButton>().windowTypeId = game::WindowTypeId::GarageWindow;
#pragma once
#include "data/type_ids.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace engine {
class Button;
class PublisherSdk;
}  // namespace engine
namespace game {

enum class WindowTypeId : int;
class IWindowService;
class SoundEffectService;
class VibrationService;
class WindowBase;

/// The base class of all actions. Runs Act() when the button on the same object is clicked.
class ButtonAction : public engine::Component {
 public:
  virtual void Act() = 0;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};

class PlaySoundButton final : public ButtonAction {
 public:
  enum class SoundType { Click, UpdateParam, Negative };
  enum class VibrationType { None, Light, Medium, Heavy };
  SoundType soundType = SoundType::Click;
  VibrationType vibrationType = VibrationType::Light;

  void Constructor(SoundEffectService& sounds, VibrationService& vibration);
  void Act() override;

 private:
  SoundEffectService* _soundService = nullptr;
  VibrationService* _vibrationService = nullptr;
};

/// Opens a window. Does nothing while that window is still open.
class OpenWindowButton final : public ButtonAction {
 public:
  WindowTypeId windowTypeId{};  // the window to open; set by the template

  void Constructor(IWindowService& windows) { _windowService = &windows; }
  void Act() override { Open().Forget(); }

 private:
  engine::Task<> Open();

  IWindowService* _windowService = nullptr;
  engine::Ref<engine::SceneObject> _window;
  bool _isOpening = false;
};

class DestroyObjectOnClick final : public ButtonAction {
 public:
  engine::Ref<engine::SceneObject> gameObject;  // the object to remove; set by the template

  void Act() override {
    if (gameObject) gameObject->Destroy();
  }
};

/// Opens the publisher's help page.
class SupportButton final : public ButtonAction {
 public:
  void Constructor(engine::PublisherSdk& sdk) { _sdk = &sdk; }
  void Act() override;

 private:
  engine::PublisherSdk* _sdk = nullptr;
};

}  // namespace game
