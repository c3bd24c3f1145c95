/*
 * Fills scene objects with audio sources and the services that use them, and assigns a sound file
 * to each event. The effects and the classic interface each get their own set of sources, equal in
 * number, while the music has one looping source for each piece. Building the effects also names
 * the files in the sounds folder.
 */
#include "templates/sounds.h"

#include "engine/audio/audio_source.h"
#include "engine/content/resources.h"
#include "engine/scene/scene.h"
#include "sound/music_service.h"
#include "sound/sound_effect_service.h"
#include "sound/ui_sound.h"

namespace templates {

using engine::AudioSource;

namespace {
constexpr int Voices = 8;  // number of sounds that can play at once

/// Names all sounds, so that other threads read them behind the first loading screen. Otherwise,
/// the start of the first race would wait for them.
void NameAllSounds() {
  const auto folder = engine::Resources::FindFolder() / "sounds";
  // The iterator does not enter subfolders, and it throws if the folder is missing. Music has its
  // own folder, so it is not named here.
  for (const auto& file : std::filesystem::directory_iterator(folder))
    engine::AudioClip("sounds/" + file.path().filename().string());
}

}  // namespace

void SoundEffects(engine::SceneObject& object) {
  NameAllSounds();
  // Unlike the sources in OlderInterfaceSounds, these are not handed to the service. They only
  // share its object.
  for (int i = 0; i < Voices; ++i) object.Add<AudioSource>();
  auto& sounds = object.Add<game::SoundEffectService>();
  sounds.buttonClick = sounds.click = "sounds/Click.ogg";
  sounds.purchase = "sounds/Purchase.ogg";
  sounds.refusal = sounds.negative = "sounds/Negative.ogg";
  sounds.emptyNitro = "sounds/EmptyNitro.ogg";
  sounds.updateParam = "sounds/UpdateParam.ogg";
  sounds.coin = "sounds/Coin0.ogg";
  sounds.coinLoop = "sounds/CoinLoop.ogg";
  sounds.whoosh = "sounds/Whoosh.ogg";
}

void Music(engine::SceneObject& object) {
  auto& music = object.Add<game::MusicService>();
  // The order here sets the index in tracks: 0 for the lobby, 1 for the race.
  for (const char* piece : {"music/Lobby.ogg", "music/Race.ogg"}) {
    auto& source = object.Add<AudioSource>();
    source.loop = true;
    source.clip = piece;
    source.volume = 0;  // silent at first, and fades in later
    music.tracks.push_back(source);
  }
}

void OlderInterfaceSounds(engine::SceneObject& object) {
  auto& sounds = object.Add<game::legacy::UISound>();
  for (int i = 0; i < Voices; ++i) sounds.sources.push_back(object.Add<AudioSource>());
  sounds.scroll = "sounds/Scroll.ogg";
  sounds.click = "sounds/Click.ogg";
  sounds.hit = "sounds/Hit1.ogg";
  sounds.clickElektronik = "sounds/ClickElektronik.ogg";
  sounds.clickDisabled = "sounds/ClickDisabled.ogg";
  sounds.swipe = sounds.whoosh = "sounds/Whoosh.ogg";
  sounds.pointAppeared = "sounds/UpdateParam.ogg";
  sounds.pointSumAppeared = sounds.getReward = "sounds/GetReward.ogg";
  sounds.purchased = "sounds/Purchase.ogg";
  sounds.refuelled = "sounds/NitroEnd.ogg";
  sounds.toGame = "sounds/NitroTaken.ogg";
  sounds.wrong = "sounds/Wrong.ogg";
  sounds.gasStationBell = "sounds/Countdown.ogg";
  sounds.piggyBankBrokes = "sounds/Glass.ogg";
  // The loop fills index 3, so the index of each other entry matches the number in its file name.
  sounds.coins = {"sounds/Coin0.ogg",    "sounds/Coin1.ogg", "sounds/Coin2.ogg",
                  "sounds/CoinLoop.ogg", "sounds/Coin4.ogg", "sounds/Coin5.ogg"};
  sounds.salvos = {"sounds/Salvo1.ogg", "sounds/Salvo2.ogg", "sounds/Salvo3.ogg"};
}

}  // namespace templates
