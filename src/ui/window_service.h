// Opens windows by their type. Several windows can be open at once, even of the same type.
//
//   auto window = co_await _windows.OpenWindow(WindowTypeId::PopupInfo);
//   window->Get<InfoPopupWindow>()->infoType = …;       // before the window appears
#pragma once
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
class World;
}  // namespace engine

namespace game {

enum class WindowTypeId : int;
class AssetProviderService;
class ISaveLoadService;
class PersistenceProgressService;
class StaticDataService;

class IWindowService {
 public:
  using Opening = engine::Task<engine::Ref<engine::SceneObject>>;
  virtual ~IWindowService() = default;

  virtual Opening OpenWindow(WindowTypeId type) = 0;
  /// Opens a window and remembers that the player has seen it. Call CanOpenOnceShowedWindow()
  /// first.
  virtual Opening OpenOnceShowedWindow(OnceShowedWindowTypeId type) = 0;
  virtual bool CanOpenOnceShowedWindow(OnceShowedWindowTypeId type) const = 0;
  /// Removes all open windows. Windows that are still loading do not open anymore.
  virtual void CleanUp() = 0;
};

class WindowService : public IWindowService {
 public:
  WindowService(engine::World& world, StaticDataService& staticData, AssetProviderService& assets,
                PersistenceProgressService& progress, ISaveLoadService& saves);

  Opening OpenWindow(WindowTypeId type) override;
  Opening OpenOnceShowedWindow(OnceShowedWindowTypeId type) override;
  bool CanOpenOnceShowedWindow(OnceShowedWindowTypeId type) const override;
  void CleanUp() override;

 private:
  Opening Open(std::string address);

  engine::World& _world;
  StaticDataService& _staticData;
  AssetProviderService& _assets;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saves;
  std::vector<engine::Ref<engine::SceneObject>> _windows;
  int _cleanUps = 0;
};

}  // namespace game
