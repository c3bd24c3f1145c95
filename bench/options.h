// Reads the options of a benchmark from the command line, such as `gaps --speed 100 --lightest`.
#pragma once
#include <cstdio>
#include <map>
#include <string>
#include <string_view>

class Options {
 public:
  Options(int count, char** words) {
    for (int i = 1; i < count; ++i) {
      const std::string_view word = words[i];
      if (!word.starts_with("--"))
        first = word;
      else if (i + 1 < count && !std::string_view(words[i + 1]).starts_with("--"))
        _values[std::string(word.substr(2))] = words[++i];
      else
        _values[std::string(word.substr(2))] = "";
    }
  }

  std::string first;  // a word that belongs to no option; must come before the options

  bool Has(const char* name) const { return _values.contains(name); }
  std::string Text(const char* name, const char* otherwise = "") const {
    const auto found = _values.find(name);
    return found == _values.end() ? otherwise : found->second;
  }
  float Number(const char* name, float otherwise = 0) const {
    const auto found = _values.find(name);
    return found == _values.end() ? otherwise : std::stof(found->second);
  }
  /// Reads `--size`, such as 540x960.
  void Size(int& width, int& height) const {
    std::sscanf(Text("size").c_str(), "%dx%d", &width, &height);
  }

 private:
  std::map<std::string, std::string> _values;
};
