// Content by address: "GameHud" is whatever was added under that name. A template is a function
// that draws an object tree; an asset is anything else.
//
//   catalogue.Add("Finish", DrawFinish);
//   ContentHandle finish = catalogue.Load("Finish");
//   co_await finish.Completion();                // goes on at once: it ships with the game
//   finish.Result<Template>()->Create(world);
//
// Content may also lie elsewhere and need a download first. Nothing of ours does; a test or
// somebody who tries it (--fetch) says so with PretendRemote.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/async/task.h"
#include "engine/container/container.h"
#include "engine/math.h"
#include "engine/type_name.h"

namespace engine {

class SceneObject;
class World;

/// Builds as many as are wanted; each gets its services from the world's container.
struct Template {
  using Build = void (*)(SceneObject&);

  std::string address;  // also the new object's name
  Build build = nullptr;

  SceneObject& Create(World& world, SceneObject* parent = nullptr,
                      std::optional<Pose> pose = {}) const;
};

enum class ContentStatus { None, Succeeded, Failed };

/// One load or download, running or done. Copies speak of the same one.
class ContentHandle {
 public:
  ContentHandle() = default;

  /// False before it was started and after it was released.
  bool IsValid() const { return _work && !_work->isReleased; }
  bool IsDone() const { return _work && _work->status != ContentStatus::None; }
  ContentStatus Status() const { return _work ? _work->status : ContentStatus::None; }
  int64_t LoadedBytes() const { return _work ? static_cast<int64_t>(_work->loadedBytes) : 0; }
  /// 0 to 1.
  float Progress() const;
  /// Fails if the content is unknown or did not come.
  Task<> Completion() const { return _work->end.GetTask(); }

  /// Null until it is done, after its release, and if the content is no T.
  template <class T>
  T* Result() const {
    return IsValid() && _work->type == KeyOf<T>() ? static_cast<T*>(_work->result) : nullptr;
  }
  /// The content itself stays: living objects use its parts.
  void Release() {
    if (_work) _work->isReleased = true;
  }

 private:
  friend class ContentCatalogue;
  struct Work {
    std::string address;
    int64_t totalBytes = 0;
    double loadedBytes = 0;
    bool onlyDownloads = false;
    bool isReleased = false;
    ContentStatus status = ContentStatus::None;
    TypeKey type = nullptr;
    void* result = nullptr;
    TaskSource<> end;
  };
  std::shared_ptr<Work> _work;
};

/// What a stand-in download is like.
struct RemoteContent {
  int64_t bytes = 1;
  float seconds = 0;   // 0: with the next frame
  bool fails = false;  // always
  int breaks = 0;      // so many tries fail before it comes
};

class ContentCatalogue : public ITickable {
 public:
  /// An address can be given once.
  void Add(std::string address, Template::Build build);
  /// `load` is called when the asset is first wanted and answers where it lives from then on.
  template <class T>
  void AddAsset(std::string address, std::function<T*()> load) {
    AddEntry(std::move(address),
             {KeyOf<T>(), [load = std::move(load)]() -> void* { return load(); }});
  }

  bool Has(std::string_view address) const { return _entries.contains(address); }
  std::vector<std::string> Addresses() const;

  /// In bytes, at once; 0 if nothing has to come.
  int64_t DownloadSize(std::string_view address) const;
  /// Downloads first if it must. Done when the call returns if nothing has to come.
  ContentHandle Load(std::string_view address) { return Start(address, false); }
  /// Only brings it onto the device.
  ContentHandle Download(std::string_view address) { return Start(address, true); }

  void PretendRemote(std::string_view address, const RemoteContent& remote);

  /// Downloads go on.
  void Tick() override;

 private:
  struct Entry {
    TypeKey type = nullptr;
    std::function<void*()> load;
    void* loaded = nullptr;
    std::optional<RemoteContent> remote;  // none: on the device
  };
  using Work = ContentHandle::Work;

  void AddEntry(std::string address, Entry entry);
  Entry& Find(std::string_view address);
  ContentHandle Start(std::string_view address, bool onlyDownloads);
  void Advance(Work& work);
  void Finish(Work& work);

  std::map<std::string, Entry, std::less<>> _entries;
  std::vector<std::shared_ptr<Work>> _running;
};

}  // namespace engine
