// Reads the options of a benchmark from the command line, such as `--speed 100`.
#pragma once
#include <map>
#include <string>

class Options {
 public:
  Options(int count, char** words) {
    for (int i = 1; i + 1 < count; i += 2) _values[words[i] + 2] = words[i + 1];
  }
  std::string Text(const char* name, const char* otherwise = "") const {
    const auto found = _values.find(name);
    return found == _values.end() ? otherwise : found->second;
  }
  float Number(const char* name, float otherwise = 0) const {
    const auto found = _values.find(name);
    return found == _values.end() ? otherwise : std::stof(found->second);
  }

 private:
  std::map<std::string, std::string> _values;
};
