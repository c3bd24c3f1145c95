// Thrown if a file, a save or received data cannot be used. The text names the file, the field and
// what was expected.
#pragma once
#include <stdexcept>

namespace engine {

class ContentError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

}  // namespace engine
