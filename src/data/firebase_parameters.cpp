/*
 * Builds two level lists from campaign data and logs the parameters by walking their FIELD
 * entries, so plain members stay out.
 */
#include "data/firebase_parameters.h"

#include "engine/content/json.h"
#include "engine/log.h"

namespace game::legacy {

FirebaseParameters::FirebaseParameters(const CampaignResources& campaign)
    : LevelSettings(campaign.levelLengths), BonusLevelSettings(campaign.bonusRewards) {}

void FirebaseParameters::Verbalize() const {
  std::string text = "Firebase Parameters:";
  engine::ForEachField(const_cast<FirebaseParameters&>(*this),
                       [&](const std::string& name, engine::FieldRef field) {
                         const engine::Json value = field.Write();
                         text += "\n" + name + " - ";
                         // An enum is written as a number; its name is logged instead, WatchAD
                         // rather than 1.
                         if (field.type->names)
                           text += field.type->names().NameOf(value.AsWhole());
                         else
                           text += value.ToText();
                       });
  // Passed as an argument so that braces in a value aren't read as placeholders.
  engine::log::Info("{}", text);
}

}  // namespace game::legacy
