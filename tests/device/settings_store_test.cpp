/*
 * These tests check that SettingsStore keeps typed values in one file and loads them at the next
 * start. Setters change the values in memory, and Flush or the end of the store brings them to the
 * disk. The harder tests fork a child process that is killed or runs out of space while it writes,
 * and the parent then reads what is left. The folder underneath is locked by an open store, so the
 * writer must be gone before another store can write.
 */
#include "engine/device/settings_store.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <random>
#include <thread>

#include <gtest/gtest.h>

#include "engine/log.h"
#include "support/folder.h"

using engine::SettingsStore;

TEST(SettingsStore, keeps_values_of_all_kinds_after_a_restart) {
  const test::Folder folder;
  {
    SettingsStore settings(folder.path);
    settings.SetInt("Level", 7);
    // 0.1 has no exact binary form. The stored text needs enough digits to give exactly the same
    // float again.
    settings.SetFloat("Volume", 0.1f);
    // A whole number may be stored without a decimal point and must still be readable as a float.
    settings.SetFloat("Whole", 3);
    // Quotes, a line break and a backslash have to be escaped in JSON, and the letter ë takes two
    // bytes in UTF-8.
    settings.SetText("Name", "Zoë \"Z\"\n\\");
    settings.SetText("Gone", "soon");
    settings.Delete("Gone");
  }
  SettingsStore settings(folder.path);
  EXPECT_EQ(settings.GetInt("Level"), 7);
  EXPECT_EQ(settings.GetFloat("Volume"), 0.1f);
  EXPECT_EQ(settings.GetFloat("Whole"), 3);
  EXPECT_EQ(settings.GetText("Name"), "Zoë \"Z\"\n\\");
  EXPECT_FALSE(settings.Has("Gone"));
  EXPECT_EQ(settings.GetInt("Name", 5), 5) << "a text is no number";

  settings.DeleteAll();
  // The store stays open here, so the deletion must reach the disk before another store reads the
  // file.
  settings.Flush();
  EXPECT_FALSE(SettingsStore(folder.path).Has("Level"));
}

TEST(SettingsStore, a_killed_program_leaves_either_the_old_or_the_new_values) {
  // Returns a text that begins with the number of the round. It is so long that writing it takes
  // some time.
  const auto text = [](int round) {
    return std::to_string(round) + ":" + std::string(200'000, static_cast<char>('a' + round % 26));
  };
  const test::Folder folder;
  SettingsStore(folder.path).SetText("PlayerProgress", text(0));
  // A fixed seed gives the same series of delays in each run.
  std::mt19937 random(1);
  int last = 0;
  for (int kill = 0; kill < 60; ++kill) {
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t writer = fork();
    if (writer == 0) {
      SettingsStore settings(folder.path);
      // Writes one round after the other until it is killed. It continues after the last round
      // found, so the numbers keep growing over all kills.
      for (int round = last + 1;; ++round) {
        settings.SetText("PlayerProgress", text(round));
        settings.Flush();
        // A round is reported only after Flush, so each reported number stands for a finished
        // save.
        if (write(pipe[1], &round, sizeof round) < 0) _exit(1);
      }
    }
    // As long as the parent holds this end open, the loop that empties the pipe below would never
    // see its end.
    close(pipe[1]);
    // The last round that the writer has reported as saved before it was killed.
    int finished = last;
    // Waits for one finished round, so that the kill hits a writer at work and not one that is
    // still starting.
    ASSERT_EQ(read(pipe[0], &finished, sizeof finished), static_cast<ssize_t>(sizeof finished));
    // A delay of up to four milliseconds lets the kill hit different moments of a save.
    std::this_thread::sleep_for(std::chrono::microseconds(random() % 4000));
    ::kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    // Rounds may have been reported since the first read. The last one in the pipe is what must
    // not be lost.
    while (read(pipe[0], &finished, sizeof finished) > 0) {
    }
    close(pipe[0]);

    const std::string found = SettingsStore(folder.path).GetText("PlayerProgress");
    // atoi stops at the colon, so this yields the number of the round.
    last = std::atoi(found.c_str());
    EXPECT_TRUE(found == text(last)) << "half a text after kill " << kill;
    EXPECT_GE(last, finished);
    // The writer may be killed after a save but before its report, so one round more than reported
    // is possible.
    EXPECT_LE(last, finished + 1);
  }
  // An interrupted save has left this temporary file behind. It must be deleted.
  std::ofstream(folder.path / "Purse.json.999999999.unfinished") << "{";
  SettingsStore(folder.path).SetInt("Level", 1);
  EXPECT_EQ(folder.Names(), (std::vector<std::string>{"settings.store", "settings.store.former"}));
}

TEST(SettingsStore, an_unreadable_value_costs_no_other_value) {
  const test::Folder folder;
  std::ofstream(folder.path / SettingsStore::FileName)
      << R"({"Level": 3, "New": true, "Long": 99999999999, "Wide": 1e300, "None": null, "Name": "M"})";
  // 99999999999 is too large for an int of 32 bits and 1e300 for a float, while true and null are
  // no kinds of value the store knows. Each of the four is skipped with one warning, not an error.
  engine::log::Capture log;
  const SettingsStore settings(folder.path);
  EXPECT_EQ(settings.GetInt("Level"), 3);
  EXPECT_EQ(settings.GetText("Name"), "M");
  for (const char* left : {"New", "Long", "Wide", "None"}) EXPECT_FALSE(settings.Has(left)) << left;
  EXPECT_EQ(log.Errors(), "");
  EXPECT_EQ(log.lines.size(), 4u);
}

TEST(SettingsStore, a_full_disk_keeps_the_old_values_and_logs_an_error) {
  const test::Folder folder;
  SettingsStore(folder.path).SetInt("Level", 3);
  const pid_t writer = fork();
  // Uses a child process, because the limit on the size of files applies to a whole process.
  if (writer == 0) {
    // Beyond the limit, the system sends SIGXFSZ, which would end the process. If it is ignored,
    // the write fails with an error instead, as on a full disk.
    signal(SIGXFSZ, SIG_IGN);
    // No file may grow beyond 1000 bytes, so the text of 5000 cannot be saved.
    const rlimit limit{1000, 1000};
    setrlimit(RLIMIT_FSIZE, &limit);
    engine::log::Capture log;
    SettingsStore settings(folder.path);
    settings.SetText("Long", std::string(5000, 'x'));
    settings.Flush();
    const bool goesOn = settings.GetText("Long").size() == 5000;
    // Failed checks in a child would not reach the parent's test, so the result travels as the
    // exit code. _exit also skips the destructors.
    _exit(goesOn && log.Errors().find("is not saved") != std::string::npos ? 0 : 1);
  }
  int result = -1;
  waitpid(writer, &result, 0);
  EXPECT_EQ(result, 0);
  EXPECT_EQ(SettingsStore(folder.path).GetInt("Level"), 3);
  EXPECT_FALSE(SettingsStore(folder.path).Has("Long"));
  // The failed save has left no unfinished file and has not turned the good one into a former one.
  EXPECT_EQ(folder.Names(), std::vector<std::string>{"settings.store"});
}
