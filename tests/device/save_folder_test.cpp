/*
 * These tests check that SaveFolder loses no progress when files are damaged, disks fail, or other
 * programs touch the folder. A SaveFolder locks its folder while it lives, writes a new save
 * beside the former one, and keeps in memory what it cannot write. Read returns the texts it
 * found, with the one to use at the end, and GetState tells whether saves still reach the disk.
 * Many tests use a SaveFolder for a single statement, so that its lock is free again for the next
 * one, as after a restart.
 */
#include "engine/device/save_folder.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <functional>
#include <memory>
#include <thread>

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "engine/log.h"
#include "support/folder.h"

using engine::SaveFolder;
using Texts = std::vector<std::string>;

namespace {

struct Saves : testing::Test {
  const test::Folder folder;
  engine::log::Capture log;

  // Writes past the SaveFolder, without checksum or lock, as an editor would. The stream closes at
  // the end of the statement, so the text is in the file afterwards.
  void Put(const char* file, std::string_view text) { std::ofstream(folder.path / file) << text; }
  // A missing or unreadable file gives an empty text.
  std::string Content(const char* file) {
    return engine::ReadWholeFile(folder.path / file).value_or("");
  }
  // Reads like the next start of the game. This can change the folder, because damaged files are
  // renamed.
  Texts Found(const char* name) { return SaveFolder(folder.path).Read(name).texts; }
};

/// Damages the newest file in all ways: each byte changed, and cut off at each length. Each time,
/// the next start must load the previous save.
TEST_F(Saves, any_damage_is_noticed_and_costs_only_the_last_save) {
  constexpr const char* Name = "Purse.json";
  SaveFolder(folder.path).Write(Name, R"({"Gems":1})");
  // The second write turns the first save into Purse.json.former.
  SaveFolder(folder.path).Write(Name, R"({"Gems":2})");
  const std::string former = Content("Purse.json.former"), newest = Content(Name);
  EXPECT_NE(former.find("\"Gems\":1"), former.npos);
  // Both files are written anew each time, because the attempt before may have renamed them.
  const auto tryWith = [&](const std::string& spoilt) {
    Put("Purse.json.former", former);
    Put(Name, spoilt);
    const auto texts = Found(Name);
    // Damage inside the word "checksum" leaves valid JSON without a checksum, which counts as
    // written by hand. For example, the byte at index 2 is changed by 1 << 2, which turns c into
    // g. Such a text may be accepted as it is, and is then the only one found.
    const bool isNamed = spoilt.starts_with("{\"checksum\":\"");
    EXPECT_EQ(texts.back(), isNamed || texts.size() > 1 ? former : spoilt) << spoilt;
    // The damaged file was put aside under this name. Without removing it, each attempt would add
    // one more file.
    std::filesystem::remove(folder.path / "Purse.json.unreadable-1");
  };
  for (size_t i = 0; i < newest.size(); ++i) {
    std::string spoilt = newest;
    // Flips one of the lower seven bits, so that the byte surely changes and ASCII stays ASCII.
    spoilt[i] ^= 1 << (i % 7);
    tryWith(spoilt);
    // Length 0 is included: an empty file is damaged too.
    tryWith(newest.substr(0, i));
  }
  std::filesystem::remove(folder.path / Name);
  EXPECT_EQ(Found(Name), Texts{former}) << "gone";
}

TEST_F(Saves, a_wrong_number_in_a_save_costs_only_the_last_save) {
  SaveFolder(folder.path).Write("Purse.json", R"({"Gems":1})");
  // A double ends near 1.8e308, so 1e400 is well-formed JSON that no number can hold.
  SaveFolder(folder.path).Write("Purse.json", R"({"Gems":1e400,"Tickets":2})");
  // The closing brace belongs to the search, because "Gems":1 alone would also be found in 1e400.
  EXPECT_NE(Found("Purse.json").back().find("\"Gems\":1}"), std::string::npos);
}

TEST_F(Saves, written_by_hand_or_by_an_older_version_need_no_checksum) {
  Put("Purse.json", "{\"Gems\": 5}\n");
  EXPECT_EQ(Found("Purse.json"), Texts{"{\"Gems\": 5}\n"});
  // Without a checksum, a file counts as damaged if one of its records is unreadable.
  Put("settings.store", R"({"PlayerProgress": "{\"Money\":5,\"Level\"5}"})");
  Put("settings.store.former", R"({"PlayerProgress": "{\"Money\":4}"})");
  const auto found = SaveFolder(folder.path).Read("settings.store");
  // The outer JSON is fine here, but the text inside lacks a colon after "Level". The damaged text
  // is returned as well, before the former one that should be used.
  EXPECT_FALSE(found.isWhole);
  EXPECT_EQ(found.texts.size(), 2u);
  EXPECT_EQ(found.texts.back(), R"({"PlayerProgress": "{\"Money\":4}"})");
}

TEST_F(Saves, a_second_program_can_read_but_not_write_until_the_first_one_ends) {
  int pipe[2];
  ASSERT_EQ(::pipe(pipe), 0);
  // The lock has to be held by another process, because the test also checks that a killed one
  // leaves no lock behind.
  const pid_t first = fork();
  if (first == 0) {
    SaveFolder saves(folder.path);
    saves.Write("Purse.json", R"({"Gems":1})");
    // The byte tells the parent that the lock is taken and the save is written. The child then
    // sleeps until it is killed and never returns into the test framework.
    if (write(pipe[1], "!", 1) != 1) _exit(1);
    while (true) pause();
  }
  char ready;
  // Waits for the child. Without this, the second program could get the lock first.
  ASSERT_EQ(read(pipe[0], &ready, 1), 1);
  const std::string kept = Content("Purse.json");
  {
    SaveFolder second(folder.path);
    EXPECT_EQ(second.GetState(), SaveFolder::State::IsInUse);
    EXPECT_EQ(second.Read("Purse.json").texts, Texts{kept});
    // The write is refused, but the value stays in memory for this program, as the next read
    // shows.
    EXPECT_FALSE(second.Write("Purse.json", R"({"Gems":9})"));
    EXPECT_EQ(second.Read("Purse.json").texts, Texts{R"({"Gems":9})"})
        << "the second game continues with its own values";
    EXPECT_FALSE(second.Delete("Purse.json"));
  }
  EXPECT_EQ(Content("Purse.json"), kept);
  // SIGKILL runs no destructors, so the lock must vanish with the process itself.
  kill(first, SIGKILL);
  // Only after this is the first program surely gone and its lock free.
  waitpid(first, nullptr, 0);
  SaveFolder next(folder.path);
  EXPECT_EQ(next.GetState(), SaveFolder::State::Keeps);
  EXPECT_TRUE(next.Write("Purse.json", R"({"Gems":2})"));
}

TEST_F(Saves, of_a_second_window_begin_when_the_first_is_closed) {
  auto first = std::make_unique<SaveFolder>(folder.path);
  first->Write("Purse.json", R"({"Gems":1})");
  // The function is called because the folder is in use. It gets a way to ask for the lock, and
  // its result decides whether the folder counts as taken over.
  SaveFolder second(folder.path, SaveFolder::Use::Keep, [&](const auto& isFree) {
    EXPECT_FALSE(isFree());
    // This save is newer than the start of the second window, which therefore must not read any
    // file before it has the lock.
    first->Write("Purse.json", R"({"Gems":2})");
    first.reset();
    return isFree();
  });
  EXPECT_NE(second.Read("Purse.json").texts.at(0).find("\"Gems\":2"), std::string::npos);
  EXPECT_TRUE(second.Write("Purse.json", R"({"Gems":3})"));
  // Giving up at once leaves the lock with the second window.
  const SaveFolder impatient(folder.path, SaveFolder::Use::Keep, [](const auto&) { return false; });
  EXPECT_EQ(impatient.GetState(), SaveFolder::State::IsInUse);
}

/// In each case, the player or another program changes the folder while the game is open.
TEST_F(Saves, that_come_from_elsewhere_are_never_overwritten) {
  constexpr const char* Name = "Purse.json";
  const std::string other = R"({"Gems":40})";
  const test::Folder elsewhere;
  // Puts another folder in the place of this one. An open SaveFolder then still has its lock in
  // the folder that was moved away.
  const auto exchange = [&](const std::filesystem::path& next) {
    std::filesystem::rename(folder.path, elsewhere.path / "former");
    std::filesystem::rename(next, folder.path);
  };
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"a sync program replaces the file",
       [&] {
         Put("new", other);
         // A rename puts a new file in the place of the old one, while the next case changes the
         // content of the same file. Both have to be noticed.
         std::filesystem::rename(folder.path / "new", folder.path / Name);
       }},
      {"an editor writes into the file", [&] { Put(Name, other); }},
      {"a disk with other saves is mounted",
       [&] {
         const auto disk = elsewhere.path / "disk";
         std::filesystem::create_directory(disk);
         std::ofstream(disk / Name) << other;
         exchange(disk);
       }},
      {"the player puts back a copy of the folder from this morning",
       [&] { exchange(elsewhere.path / "copy"); }},
  };
  for (const auto& [way, change] : ways) {
    SaveFolder saves(folder.path);
    saves.Write(Name, R"({"Gems":1})");
    saves.Write("Bikes.json", R"({"Cafe":1})");
    // The leftovers of the round before must go first, since a folder cannot be renamed onto one
    // that has files in it.
    std::filesystem::remove_all(elsewhere.path / "copy");
    std::filesystem::remove_all(elsewhere.path / "former");
    // The copy is made at one gem and the game then saves two, so the copy that comes back is an
    // older state than the game expects.
    std::filesystem::copy(folder.path, elsewhere.path / "copy");
    saves.Write(Name, R"({"Gems":2})");
    change();
    const std::string kept = Content(Name);
    // Only the purse was changed in some of the cases, yet the bikes must not be written either.
    // Otherwise the folder would mix two different states of the game.
    EXPECT_FALSE(saves.Write("Bikes.json", R"({"Cafe":2})")) << way;
    EXPECT_FALSE(saves.Write(Name, R"({"Gems":3})")) << way;
    EXPECT_EQ(saves.GetState(), SaveFolder::State::IsOutdated) << way;
    EXPECT_EQ(Content(Name), kept) << way;
    // The outdated SaveFolder still exists here, but it must no longer hold a lock on this folder.
    EXPECT_EQ(SaveFolder(folder.path).GetState(), SaveFolder::State::Keeps) << "for the next start";
  }
}

TEST_F(Saves, that_come_from_elsewhere_are_noticed_even_if_the_game_reads_them_later) {
  Put("Bikes.json", R"({"Cafe":1})");
  SaveFolder saves(folder.path);
  // This file appears after the folder was opened, so it cannot come from this game.
  Put("Purse.json", R"({"Gems":40})");
  EXPECT_TRUE(saves.Write("Bikes.json", R"({"Cafe":2})")) << "it was there before";
  // Reading the foreign file must not make it count as known, or the next write would replace it.
  saves.Read("Purse.json");
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":41})"));
  EXPECT_EQ(Content("Purse.json"), R"({"Gems":40})");
}

/// Makes the program unable to open any file, as if the disk were broken.
struct NoMoreFiles {
  // The limit from before, which the destructor restores.
  rlimit before;
  NoMoreFiles() {
    getrlimit(RLIMIT_NOFILE, &before);
    // The system gives out the lowest free number. If 0 to 6 are in use, this yields 7, and a
    // limit of 7 then allows no number beyond 6. Files that are already open go on working.
    const int next = dup(0);
    close(next);
    // Only the soft limit is lowered. A process without special rights could not raise the hard
    // one again.
    const rlimit none{static_cast<rlim_t>(next), before.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
  }
  ~NoMoreFiles() { setrlimit(RLIMIT_NOFILE, &before); }
};

TEST_F(Saves, that_cannot_be_read_for_a_moment_do_not_count_as_damaged) {
#if __has_feature(address_sanitizer)
  GTEST_SKIP() << "The sanitizers open files for their own checks, and this test leaves none.";
#endif
  SaveFolder(folder.path).Write("Purse.json", R"({"Gems":1})");
  SaveFolder(folder.path).Write("Purse.json", R"({"Gems":2})");
  const auto names = folder.Names();
  const std::string kept = Content("Purse.json");
  {
    // The folder is opened before the files run out, so only the reading fails and not the lock.
    SaveFolder saves(folder.path);
    auto none = std::make_unique<NoMoreFiles>();
    // The limit holds for the whole process, so another thread can lift it while Read is still
    // trying. Read has to hold out longer than these 400 milliseconds.
    std::thread soon([&] {
      std::this_thread::sleep_for(std::chrono::milliseconds(400));
      none.reset();
    });
    EXPECT_EQ(saves.Read("Purse.json").texts, Texts{kept}) << "it asks again";
    soon.join();
  }
  {
    SaveFolder saves(folder.path);
    {
      const NoMoreFiles none;
      // This time the trouble lasts for the whole Read, which has to give up.
      EXPECT_FALSE(saves.Read("Purse.json").isWhole);
    }
    // Files can be opened again by now, but the game has started without its save. Writing its
    // empty values would destroy a save that is in order.
    EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":0})")) << "a new player's";
    EXPECT_EQ(saves.GetState(), SaveFolder::State::CannotWrite);
  }
  EXPECT_EQ(Content("Purse.json"), kept);
  // No file was put aside as unreadable, because failing to open a file says nothing about its
  // content.
  EXPECT_EQ(folder.Names(), names);
}

TEST_F(Saves, that_cannot_be_written_stay_in_memory_and_are_tried_again) {
  // A save is first written under this name, which contains the number of the process. A folder of
  // the same name makes that fail, even for a user who may write everywhere.
  const auto inTheWay = folder.path / ("Purse.json." + std::to_string(getpid()) + ".unfinished");
  SaveFolder saves(folder.path);
  saves.Write("Purse.json", R"({"Gems":0})");
  std::filesystem::create_directory(inTheWay);
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":1})"));
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":2})"));
  // The obstacle is still there, so this attempt fails as well, without a second warning.
  saves.TryAgain();
  EXPECT_EQ(saves.GetState(), SaveFolder::State::CannotWrite);
  // Only the newest of the two refused texts is kept for the next attempt.
  EXPECT_EQ(saves.Read("Purse.json").texts, Texts{R"({"Gems":2})"});
  EXPECT_EQ(log.lines.size(), 1u) << "the warning is logged once";
  // Some disks change the time of a file by themselves. The file is still no other save.
  std::filesystem::last_write_time(folder.path / "Purse.json", {});
  std::filesystem::remove(inTheWay);
  // Writes the waiting text without a new call of Write.
  saves.TryAgain();
  EXPECT_EQ(saves.GetState(), SaveFolder::State::Keeps);
  EXPECT_NE(Content("Purse.json").find(R"("Gems":2)"), std::string::npos);
}

TEST_F(Saves, in_a_folder_that_cannot_be_written_cause_one_warning_and_no_error) {
  Put("file", "");
  // A plain file stands where the folder should be, so the folder can neither be opened nor
  // created.
  SaveFolder saves(folder.path / "file");
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":1})"));
  EXPECT_FALSE(saves.Write("Bikes.json", R"({"Cafe":1})"));
  saves.TryAgain();
  EXPECT_EQ(saves.Read("Purse.json").texts, Texts{R"({"Gems":1})"});
  // Two files and one more attempt share a single warning.
  EXPECT_EQ(log.lines.size(), 1u);
  EXPECT_EQ(log.Errors(), "");
}

TEST_F(Saves, continue_in_a_new_folder_if_theirs_was_deleted) {
  SaveFolder(folder.path).Write("Bikes.json", R"({"Cafe":1})");
  SaveFolder saves(folder.path);
  // After this, the SaveFolder knows the bikes and can write them again without the disk.
  const std::string bikes = saves.Read("Bikes.json").texts.at(0);
  std::filesystem::remove_all(folder.path);
  // The lock was deleted with the folder, so the folder must be created and locked anew.
  EXPECT_TRUE(saves.Write("Purse.json", R"({"Gems":1})"));
  EXPECT_EQ(SaveFolder(folder.path).GetState(), SaveFolder::State::IsInUse);
  EXPECT_EQ(Content("Bikes.json"), bikes) << "which nobody has changed since";
  std::filesystem::remove_all(folder.path);
  // Here another program creates and locks the folder first. The older one has to step back,
  // although its values are newer.
  const SaveFolder quicker(folder.path);
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":2})"));
  EXPECT_EQ(saves.GetState(), SaveFolder::State::IsOutdated);
}

TEST_F(Saves, lock_their_folder_again_when_it_comes_back) {
  const auto away = folder.path.string() + "-away";
  SaveFolder saves(folder.path);
  std::filesystem::rename(folder.path, away);
  // A file in this place keeps the SaveFolder from simply creating a new folder.
  std::ofstream(folder.path) << "in its place";
  EXPECT_FALSE(saves.Write("Purse.json", R"({"Gems":1})"));
  std::filesystem::remove(folder.path);
  std::filesystem::rename(away, folder.path);
  EXPECT_TRUE(saves.Write("Purse.json", R"({"Gems":2})"));
  // A write that succeeds is not enough: the returned folder must also be locked against a second
  // program.
  EXPECT_EQ(SaveFolder(folder.path).GetState(), SaveFolder::State::IsInUse);
}

TEST_F(Saves, of_a_folder_that_comes_back_get_all_that_was_earned_meanwhile) {
  const auto away = folder.path.string() + "-away";
  SaveFolder saves(folder.path);
  saves.Write("Purse.json", R"({"Gems":1})");
  std::filesystem::rename(folder.path, away);
  // The folder is gone, so this save goes into a newly created one.
  EXPECT_TRUE(saves.Write("Purse.json", R"({"Gems":500})"));
  // Deletes the replacement together with the 500 gems. They are now only in memory, and the
  // folder that comes back knows one gem.
  std::filesystem::remove_all(folder.path);
  std::filesystem::rename(away, folder.path);
  // Only the bikes are written here, but the purse in the returned folder is older than the one in
  // memory and must be renewed too. It is the game's own former state, so it does not count as a
  // save from elsewhere.
  EXPECT_TRUE(saves.Write("Bikes.json", R"({"Cafe":1})"));
  EXPECT_NE(Content("Purse.json").find("\"Gems\":500"), std::string::npos);
}

TEST_F(Saves, that_are_links_stay_links) {
  const test::Folder synced;
  const auto link = folder.path / "Purse.json", second = synced.path / "link",
             target = synced.path / "purse";
  // The links form a chain from Purse.json over link to purse. The last step is relative, so it
  // must be resolved from the folder of the second link. Its target does not exist before the
  // first write.
  std::filesystem::create_symlink(second, link);
  std::filesystem::create_symlink("purse", second);
  for (const char* text : {R"({"Gems":1})", R"({"Gems":2})"}) {
    SaveFolder saves(folder.path);
    EXPECT_TRUE(saves.Write("Purse.json", text));
    // Replacing Purse.json by a rename would turn the link into a file and cut it off from the
    // synced folder.
    EXPECT_EQ(std::filesystem::read_symlink(link), second);
    EXPECT_EQ(std::filesystem::read_symlink(second), "purse");
  }
  std::ofstream(target) << "damaged";
  // The former save has to be found through the links as well.
  EXPECT_NE(Found("Purse.json").back().find("\"Gems\":1"), std::string::npos);
}

TEST_F(Saves, opened_for_reading_are_never_changed) {
  Put("Purse.json", R"({"Gems":1})");
  {
    SaveFolder trial(folder.path, SaveFolder::Use::OnlyRead);
    EXPECT_EQ(trial.Read("Purse.json").texts, Texts{R"({"Gems":1})"});
    // The write counts as done, but it only reaches the memory of this SaveFolder.
    EXPECT_TRUE(trial.Write("Purse.json", R"({"Gems":2})"));
    EXPECT_EQ(trial.Read("Purse.json").texts, Texts{R"({"Gems":2})"});
    EXPECT_EQ(trial.GetState(), SaveFolder::State::Keeps);
    // The trial is still open, so it cannot have locked the folder.
    SaveFolder player(folder.path);
    EXPECT_EQ(player.GetState(), SaveFolder::State::Keeps) << "the player can play meanwhile";
  }
  EXPECT_EQ(Content("Purse.json"), R"({"Gems":1})");
}

TEST_F(Saves, that_are_far_too_long_count_as_damaged) {
  Put("Purse.json.former", R"({"Gems":1})");
  // 5 << 20 is 5,242,880 letters. The text is valid JSON, so only its length can make it count as
  // damaged.
  const std::string tooLong = R"({"Gems":2,"More":")" + std::string(5 << 20, 'x') + "\"}";
  Put("Purse.json", tooLong);
  EXPECT_EQ(Found("Purse.json").back(), R"({"Gems":1})");
  // A text that could not be read again is refused when it is written, before it can push out a
  // good save.
  EXPECT_FALSE(SaveFolder(folder.path).Write("Purse.json", tooLong));
  EXPECT_EQ(Found("Purse.json").back(), R"({"Gems":1})") << "the last save stays";
}

TEST_F(Saves, of_which_both_copies_are_damaged_are_both_kept) {
  Put("Purse.json", R"({"Gems":2)");
  Put("Purse.json.former", R"({"Gems":1)");
  // If neither copy is whole, the newest comes last, so the more recent one is tried first.
  EXPECT_EQ(Found("Purse.json"), (Texts{R"({"Gems":1)", R"({"Gems":2)"}));
  EXPECT_EQ(folder.Names(), (Texts{"Purse.json.former.unreadable-1", "Purse.json.unreadable-1"}));
}

TEST_F(Saves, that_the_system_cannot_read_do_not_stop_the_start) {
  // A folder that is not empty cannot be replaced by a rename, nor removed like a file.
  std::filesystem::create_directories(folder.path / "Purse.json" / "in the way");
  // Opening a pipe for reading normally blocks until somebody writes, which would stop the start
  // of the game for good.
  ASSERT_EQ(mkfifo((folder.path / "Pipe.json").c_str(), 0600), 0);
  EXPECT_EQ(Found("Purse.json"), Texts{""});
  EXPECT_EQ(Found("Pipe.json"), Texts{""}) << "nobody will ever write into it";
  SaveFolder saves(folder.path);
  // The folder in the way has to be moved aside so that saving works again.
  EXPECT_TRUE(saves.Write("Purse.json", "{}"));
  // These names lead out of the folder or name no file. Write throws for them, while Read just
  // finds nothing.
  for (const char* name : {"../Purse.json", "/tmp/Purse.json", "", ".."}) {
    EXPECT_THROW(saves.Write(name, "{}"), std::exception) << name;
    EXPECT_TRUE(saves.Read(name).texts.empty());
  }
}

}  // namespace
