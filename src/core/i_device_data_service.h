// Facts about the device, as analytics name them.
#pragma once
#include <string>

namespace game {

class IDeviceDataService {
 public:
  virtual ~IDeviceDataService() = default;
  virtual std::string Platform() const = 0;                // "android"
  virtual std::string OperatingSystemVersion() const = 0;  // "Android 12"
  virtual std::string DeviceId() const = 0;
  virtual std::string OperatingSystem() const = 0;
  virtual std::string DeviceModel() const = 0;
  virtual std::string DeviceLanguage() const = 0;  // "English"
  virtual bool IsInternetEnabled() const = 0;
  virtual bool IsWifiEnabled() const = 0;
  virtual int ProcessorFrequency() const = 0;  // MHz
  virtual int ProcessorCount() const = 0;
  virtual std::string ProcessorType() const = 0;
};

}  // namespace game
