/*
 * Checks that logging and writing reports cope with outputs that are full, unread or not plain
 * files.
 */
#include "engine/device/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/log.h"
#include "support/folder.h"

namespace {

TEST(Log, a_full_disk_or_closed_log_does_not_stop_the_game) {
  int unread[2];
  ASSERT_EQ(pipe(unread), 0);
  const int before = dup(STDERR_FILENO);
  // Writes to /dev/full fail for lack of space. The pipe is open but nobody reads it, and 100
  // messages of at least 1000 characters exceed the usual 64 KiB of a Linux pipe.
  for (const int log : {open("/dev/full", O_WRONLY), unread[1]}) {
    dup2(log, STDERR_FILENO);
    for (int i = 0; i < 100; ++i) EXPECT_NO_THROW(engine::log::Error("{:1000}", i));
    close(log);
  }
  dup2(before, STDERR_FILENO);
  close(before);
  close(unread[0]);
}

TEST(Files, a_report_can_be_written_into_a_pipe) {
  const test::Folder folder;
  const auto pipe = folder.path / "pipe";
  ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
  EXPECT_THROW(engine::WriteWholeFile(pipe, "nobody reads this"), std::exception);
  // Without O_NONBLOCK, this open would wait for a writer.
  const int reader = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
  engine::WriteWholeFile(pipe, "report");
  char text[16] = "";
  EXPECT_EQ(read(reader, text, sizeof text), 6);
  EXPECT_STREQ(text, "report");
  EXPECT_TRUE(std::filesystem::is_fifo(pipe));
  close(reader);
}

}  // namespace
