/*
 * Collects facts about the device from system files, sysconf and the environment, and hands web
 * addresses and copied text to SDL. FirstLine and ValueIn return an empty text when a file or
 * entry is missing, and Or then puts a substitute in its place, so Read still fills in the texts
 * on a system that lacks them. Read must find the model and processor before the id, which may be
 * made from them.
 */
#include "engine/device/facts.h"

#include <SDL2/SDL.h>
#include <fmt/format.h>
#include <unicode/locid.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>

#include "engine/log.h"

namespace engine {
namespace {

std::string FirstLine(const char* file) {
  // Stays empty if the file cannot be opened. Zero bytes are cut off below because texts in the
  // device tree end with one.
  std::string line;
  std::getline(std::ifstream(file), line);
  while (!line.empty() && (line.back() == ' ' || line.back() == '\0')) line.pop_back();
  return line;
}

/// Reads a value from a line such as `PRETTY_NAME="Debian…"` or `model name : …`.
std::string ValueIn(const char* file, std::string_view name, char separator) {
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    // The first matching line wins, so with several processors the values are those of the first.
    if (!line.starts_with(name)) continue;
    // In `PRETTY_NAME="Debian"` the separator is at 11, so `begin` is 13 and `end` is 18, without
    // the quotes. If nothing follows the separator, `begin` is npos and the result is empty.
    const size_t begin = line.find_first_not_of(" \t\"", line.find(separator) + 1);
    const size_t end = line.find_last_not_of(" \t\"");
    return begin <= end ? line.substr(begin, end - begin + 1) : "";
  }
  return "";
}

std::string Or(std::string text, const char* other) {
  return text.empty() ? other : text;
}

/// Returns a hash of the machine's id, so that reports do not contain the id itself. The hash is
/// not secure, because the id can be found by trying. Do not change the hash, or every player would
/// get a new number.
std::string HiddenId(const std::string& secret) {
  constexpr uint64_t Prime = 1099511628211u;  // constant of the FNV-1a hash
  std::string id;
  // Each start value gives 64 bits, written as 16 digits with leading zeros, so the id has 32
  // digits.
  for (uint64_t half : {14695981039346656037u, 7809847782465536322u}) {
    // The cast keeps bytes above 127 positive. Otherwise the hash would depend on whether `char`
    // is signed.
    for (const char letter : "corvanta3d:" + secret)
      half = (half ^ static_cast<unsigned char>(letter)) * Prime;
    id += fmt::format("{:016x}", half);
  }
  return id;
}

icu::Locale PlayersLocale() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    const icu::Locale locale = icu::Locale::createCanonical(value);
    // Ignores the names "C" and "POSIX", which mean that no language was chosen.
    if (*locale.getLanguage() && std::string_view(value).find_first_of("_.") == 2) return locale;
    // The first variable that is set decides alone: with LC_ALL=C the result is English, even if
    // LANG is de_DE.UTF-8.
    break;
  }
  return icu::Locale::getEnglish();
}

std::string EnglishName(const icu::Locale& locale) {
  icu::UnicodeString name;
  std::string text;
  locale.getDisplayLanguage(icu::Locale::getEnglish(), name).toUTF8String(text);
  return text;
}

}  // namespace

DeviceFacts DeviceFacts::Read() {
  DeviceFacts facts;
  facts.model = Or(FirstLine("/sys/devices/virtual/dmi/id/product_name"),
                   Or(FirstLine("/proc/device-tree/model"), "PC").c_str());
  facts.system = Or(ValueIn("/etc/os-release", "PRETTY_NAME", '='), "Linux");
  facts.processor = Or(ValueIn("/proc/cpuinfo", "model name", ':'), "unknown processor");
  // sysconf returns -1 on failure, which becomes 1 here.
  facts.processorCount = std::max(1, static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)));
  // Drops the fraction, and turns a missing entry into 0.
  facts.processorFrequency = std::atoi(ValueIn("/proc/cpuinfo", "cpu MHz", ':').c_str());
  // Multiplies in 64 bits before shifting: 4'194'304 pages of 4096 bytes give 16384 MB.
  facts.memory = static_cast<int>(int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE) >> 20);
  // Without a machine id, devices with the same model and processor get the same number.
  facts.id = HiddenId(Or(FirstLine("/etc/machine-id"), (facts.model + facts.processor).c_str()));
  const icu::Locale locale = PlayersLocale();
  facts.language = EnglishName(locale);
  facts.culture = locale.getLanguage();
  if (*locale.getCountry()) facts.culture += fmt::format("-{}", locale.getCountry());
  return facts;
}

std::filesystem::path PicturesFolder() {
  const auto place = [](const char* variable, const std::filesystem::path& other) {
    const char* value = std::getenv(variable);
    return value && value[0] == '/' ? std::filesystem::path(value) : other;
  };
  constexpr std::string_view HomePrefix = "$HOME/";
  const auto home = place("HOME", "/tmp"), config = place("XDG_CONFIG_HOME", home / ".config");
  const std::string named = ValueIn((config / "user-dirs.dirs").c_str(), "XDG_PICTURES_DIR", '=');
  if (named.starts_with('/')) return named;
  // "$HOME/Bilder" becomes "Bilder" inside the home folder. A missing entry or one of another form
  // gives "Pictures". The folder may not exist yet.
  return home / (named.starts_with(HomePrefix) ? named.substr(HomePrefix.size()) : "Pictures");
}

bool IsWebAddress(const std::string& address) {
  return address.starts_with("https://") || address.starts_with("http://");
}

// Checks the address first, because SDL would also pass other kinds, such as local files, to the
// desktop.
bool OpenWebAddress(const std::string& address) {
  if (!IsWebAddress(address)) {
    log::Error("'{}' should be a web address", address);
    return false;
  }
  return SDL_OpenURL(address.c_str()) == 0;
}

bool CopyText(const std::string& text) {
  return SDL_SetClipboardText(text.c_str()) == 0;
}

}  // namespace engine
