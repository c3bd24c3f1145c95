// An error in a file, a save or received data. The text names the file, the field and the expected
// value.
#pragma once
#include <stdexcept>

namespace engine {

class ContentError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

}  // namespace engine
