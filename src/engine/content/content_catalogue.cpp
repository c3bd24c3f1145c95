/*
 * Maps addresses to loader functions and simulates downloads in front of them. Load and Download
 * both call Start, which finishes the work at once or queues it in _running for Tick to advance.
 * The handle and the queue share one Work, so the caller sees progress, status and result without
 * asking the catalogue. Loaded content is kept in its entry and reused by later loads.
 */
#include "engine/content/content_catalogue.h"

#include <fmt/format.h>

#include "engine/content/content_error.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"

namespace engine {

SceneObject& Template::Create(World& world, SceneObject* parent, std::optional<Pose> pose) const {
  return world.Create(address, build, parent, pose);
}

float ContentHandle::Progress() const {
  if (!_work) return 0;
  // Avoids a division by zero and gives 1 for finished work, even if it failed. Otherwise 50 of
  // 200 bytes give 0.25.
  if (IsDone() || _work->totalBytes == 0) return IsDone();
  return static_cast<float>(_work->loadedBytes / static_cast<double>(_work->totalBytes));
}

void ContentCatalogue::Add(std::string_view address, Template::Build build) {
  auto drawing = std::make_shared<Template>(Template{std::string(address), build});
  // The function shares ownership of the template, so the pointer it returns stays valid as long
  // as the entry exists.
  AddEntry(drawing->address, {KeyOf<Template>(), [drawing]() -> void* { return drawing.get(); }});
}

void ContentCatalogue::AddEntry(std::string address, Entry entry) {
  const auto [place, isNew] = _entries.emplace(std::move(address), std::move(entry));
  // The message takes the address from the map, because the parameter has been moved from.
  if (!isNew) throw ContentError(fmt::format("two contents have the address '{}'", place->first));
}

std::vector<std::string> ContentCatalogue::Addresses() const {
  std::vector<std::string> all;
  for (const auto& [address, entry] : _entries) all.push_back(address);
  return all;
}

ContentCatalogue::Entry& ContentCatalogue::Find(std::string_view address) {
  const auto found = _entries.find(address);
  if (found == _entries.end())
    throw ContentError(fmt::format("there is no content at the address '{}'", address));
  return found->second;
}

// An unknown address gives 0 too. Start then goes straight to Finish, where the failed lookup
// becomes a failed handle instead of an exception for the caller.
int64_t ContentCatalogue::DownloadSize(std::string_view address) const {
  const auto found = _entries.find(address);
  return found != _entries.end() && found->second.remote ? found->second.remote->bytes : 0;
}

void ContentCatalogue::PretendRemote(std::string_view address, const RemoteContent& remote) {
  Find(address).remote = remote;
}

ContentHandle ContentCatalogue::Start(std::string_view address, bool onlyDownloads) {
  ContentHandle handle;
  handle._work = std::make_shared<Work>();
  handle._work->address = address;
  handle._work->onlyDownloads = onlyDownloads;
  handle._work->totalBytes = DownloadSize(address);
  if (handle._work->totalBytes > 0)
    _running.push_back(handle._work);
  else
    Finish(*handle._work);
  return handle;
}

void ContentCatalogue::Tick() {
  // A copy, because code that waits for a download may start another one.
  const auto running = _running;
  for (const auto& work : running) Advance(*work);
  // Work started during the loop has no final status yet, so it stays queued and first advances in
  // the next Tick.
  std::erase_if(_running, [](const auto& work) { return work->status != ContentStatus::None; });
}

void ContentCatalogue::Advance(Work& work) {
  Entry& entry = Find(work.address);
  const auto total = static_cast<double>(work.totalBytes);
  if (entry.remote && entry.remote->seconds > 0)
    work.loadedBytes += total * Time::RealDelta() / entry.remote->seconds;
  else  // there is no delay, or another download has already loaded the content
    work.loadedBytes = total;
  if (work.loadedBytes < total) return;
  work.loadedBytes = total;
  // With breaks = 2, two attempts fail and the third succeeds. A failure keeps `remote`, so the
  // next load has to download again from zero.
  if (entry.remote && (entry.remote->fails || entry.remote->breaks-- > 0)) {
    work.status = ContentStatus::Failed;
    work.end.Fail(std::make_exception_ptr(
        ContentError(fmt::format("the download of '{}' failed", work.address))));
    return;
  }
  // Must come before Finish, so that code which resumes there finds the content downloaded.
  entry.remote.reset();
  Finish(work);
}

void ContentCatalogue::Finish(Work& work) {
  try {
    Entry& entry = Find(work.address);
    // A pure download leaves type and result null, so Result returns null although the status is
    // Succeeded.
    if (!work.onlyDownloads) {
      if (!entry.loaded) entry.loaded = entry.load();
      work.type = entry.type;
      work.result = entry.loaded;
    }
    // The status is set before the task ends, so that waiting code already sees it.
    work.status = ContentStatus::Succeeded;
  } catch (...) {
    work.status = ContentStatus::Failed;
    work.end.Fail(std::current_exception());
    return;
  }
  work.end.Finish();
}

}  // namespace engine
