// Finds content by its address, such as "GameHud". A template is a function that builds an object
// tree. An asset is anything else.
//
//   catalogue.Add("Finish", DrawFinish);
//   ContentHandle finish = catalogue.Load("Finish");
//   co_await finish.Completion();                // continues at once: no download needed
//   finish.Result<Template>()->Create(world);
//
// Content may also need a download first. Everything ships with the game, so PretendRemote
// simulates this for tests and for the option --fetch.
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

/// Builds a new object tree with each call of Create. Its components get their services from the
/// world's container.
struct Template {
  using Build = void (*)(SceneObject&);

  std::string address;  // also the name of the new object
  Build build = nullptr;

  SceneObject& Create(World& world, SceneObject* parent = nullptr,
                      std::optional<Pose> pose = {}) const;
};

enum class ContentStatus { None, Succeeded, Failed };

/// Refers to a load or download, running or finished. Copies refer to the same load.
class ContentHandle {
 public:
  ContentHandle() = default;

  /// True between the start of the load and Release.
  bool IsValid() const { return _work && !_work->isReleased; }
  bool IsDone() const { return _work && _work->status != ContentStatus::None; }
  ContentStatus Status() const { return _work ? _work->status : ContentStatus::None; }
  int64_t LoadedBytes() const { return _work ? static_cast<int64_t>(_work->loadedBytes) : 0; }
  /// Returns how much is loaded, 0 to 1.
  float Progress() const;
  /// Returns a task that ends when the content is loaded. The task fails if the content is unknown
  /// or its download failed.
  Task<> Completion() const { return _work->end.GetTask(); }

  /// Returns the content. Returns null if it is not loaded yet, was released or has another type
  /// than T.
  template <class T>
  T* Result() const {
    return IsValid() && _work->type == KeyOf<T>() ? static_cast<T*>(_work->result) : nullptr;
  }
  /// Releases this handle. The content stays in memory, because objects may still use it.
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

/// Settings of a simulated download.
struct RemoteContent {
  int64_t bytes = 1;
  float seconds = 0;   // duration of the download, s; with 0, it ends in the next frame
  bool fails = false;  // true if every attempt fails
  int breaks = 0;      // number of attempts that fail before one succeeds
};

class ContentCatalogue : public ITickable {
 public:
  /// Adds a template. Throws if the address is taken.
  void Add(std::string_view address, Template::Build build);
  /// Adds an asset. `load` is called when the asset is first needed, and must return a pointer to
  /// it.
  template <class T>
  void AddAsset(std::string address, std::function<T*()> load) {
    AddEntry(std::move(address),
             {KeyOf<T>(), [load = std::move(load)]() -> void* { return load(); }});
  }

  bool Has(std::string_view address) const { return _entries.contains(address); }
  std::vector<std::string> Addresses() const;

  /// Returns the number of bytes to download, or 0 if no download is needed.
  int64_t DownloadSize(std::string_view address) const;
  /// Loads the content, and downloads it first if necessary. If no download is needed, the content
  /// is loaded when this function returns.
  ContentHandle Load(std::string_view address) { return Start(address, false); }
  /// Downloads the content without loading it.
  ContentHandle Download(std::string_view address) { return Start(address, true); }

  void PretendRemote(std::string_view address, const RemoteContent& remote);

  /// Continues all downloads.
  void Tick() override;

 private:
  struct Entry {
    TypeKey type = nullptr;
    std::function<void*()> load;
    void* loaded = nullptr;
    std::optional<RemoteContent> remote;  // empty if no download is needed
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
