/*
 * Writes small files to a temporary folder and loads them back as records, texts and lines. A
 * loaded record is kept and shared, so later loads return the same pointer along with changes made
 * to it. A missing file gives null, whereas an unreadable one throws an error that names it.
 */
#include "engine/content/resources.h"

#include <gtest/gtest.h>

#include <fstream>

#include "support/folder.h"

namespace engine {
namespace {

struct Pack {
  RECORD(Pack);
  FIELD(int, Id) = -1;
};
struct Badge {
  RECORD(Badge);
  FIELD(std::string, Title);
};

class Shipped : public testing::Test {
 protected:
  // Folders are created first, since a file stream doesn't create them. The stream is a temporary
  // and closes at the end of its line, so the content is complete before a test loads it.
  void Ship(const char* path, std::string_view content) {
    std::filesystem::create_directories((folder.path / path).parent_path());
    std::ofstream(folder.path / path) << content;
  }
  // A missing file also ends as "no error", because Load then returns null.
  std::string ErrorOf(const char* path) {
    try {
      resources.Load<Pack>(path);
      return "no error";
    } catch (const ContentError& error) {
      return error.what();
    }
  }
  // Must stay above resources, which is initialised from its path.
  const test::Folder folder;
  Resources resources{folder.path};
};

TEST_F(Shipped, a_record_is_loaded_once_and_shared) {
  Ship("Packs/Gold.json", R"({"Id": 3})");
  Pack* gold = resources.Load<Pack>("Packs/Gold");
  ASSERT_TRUE(gold);
  EXPECT_EQ(gold->Id, 3);
  gold->Id = 4;  // changes the loaded record, as remote values do
  EXPECT_EQ(resources.Load<Pack>("Packs/Gold"), gold);
  EXPECT_EQ(resources.LoadAll<Pack>("Packs"), std::vector{gold});
  EXPECT_EQ(resources.NameOf(gold), "Gold");
  EXPECT_EQ(resources.NameOf(&resources), "");
}

TEST_F(Shipped, a_folder_lists_its_records_of_one_kind_in_a_fixed_order) {
  Ship("Packs/B.json", R"({"Id": 2, "Asset": "Pack"})");
  Ship("Packs/A/Deep.json", R"({"Id": 1})");
  // "Asset" names the kind of record, so this one is left out when packs are listed.
  Ship("Packs/AA.json", R"({"Asset": "Badge", "Title": "?"})");
  Ship("Packs/C.json", R"({"Id": 3})");
  Ship("Packs/notes.txt", "no record");
  std::string ids;
  for (const Pack* pack : resources.LoadAll<Pack>("Packs")) ids += std::to_string(pack->Id);
  // A/Deep comes before B and C, so folders below are included.
  EXPECT_EQ(ids, "123");
  EXPECT_TRUE(resources.LoadAll<Pack>("Nothing").empty());
  EXPECT_EQ(resources.Load<Badge>("Packs/AA")->Title, "?");
}

TEST_F(Shipped, a_missing_file_gives_null_and_a_broken_one_is_named_in_the_error) {
  EXPECT_EQ(resources.Load<Pack>("Packs/None"), nullptr);
  EXPECT_EQ(resources.LoadText("None"), nullptr);
  Ship("Typo.json", R"({"Idd": 3})");
  Ship("Half.json", R"({"Id": )");
  Ship("List.json", "[]");
  Ship("Twice.json", R"({"Id": 3, "Id": 4})");
  const std::string base = folder.path.filename();
  EXPECT_EQ(ErrorOf("Typo"), base + "/Typo.json: Pack has no field 'Idd'");
  // "/Half.json:" has 11 characters. The rest of the message is not compared.
  EXPECT_EQ(ErrorOf("Half").substr(0, base.size() + 11), base + "/Half.json:");
  EXPECT_EQ(ErrorOf("Twice"), base + "/Twice.json: 'Id' stands twice in the same object");
  EXPECT_EQ(ErrorOf("List"), base + "/List.json: the whole text should be an object but is []");
  EXPECT_THROW(resources.File("Models/Bike.glb"), ContentError);
  EXPECT_THROW(Resources::FindFolder(folder.path / "none"), ContentError);
}

TEST_F(Shipped, a_text_is_read_line_by_line) {
  // The text starts with a byte order mark, which must not end up in the first name. It is a
  // literal of its own because "A" is a hexadecimal digit and would be read as part of \xBF. The
  // empty line is kept, and the final line break adds none.
  Ship("Names.txt",
       "\xEF\xBB\xBF"
       "Ann\r\n\nBob\n");
  EXPECT_EQ(resources.LoadLines("Names"), (std::vector<std::string>{"Ann", "", "Bob"}));
}

}  // namespace
}  // namespace engine
