// Opens the publisher's page in the browser. The settings contain its address. If there is none,
// the button is hidden.
#pragma once
#include "engine/device/facts.h"
#include "engine/device/settings_store.h"
#include "ui/button_actions.h"

namespace classic {

class URLOpener final : public game::ButtonAction {
 public:
  static constexpr const char* AddressSetting = "WebPage";

  void Constructor(engine::SettingsStore& settings) { _address = settings.GetText(AddressSetting); }
  void Act() override { engine::OpenWebAddress(_address); }

 protected:
  void OnEnabled() override {
    ButtonAction::OnEnabled();
    if (!engine::IsWebAddress(_address)) object.SetActive(false);
  }

 private:
  std::string _address;
};

}  // namespace classic
