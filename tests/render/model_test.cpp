/*
 * Builds a tiny binary glTF file in memory and checks how ReadModel turns it into a Model.
 * ArrowFile puts the file together, ArrowFileWith changes numbers in its data, and ErrorOf reduces
 * a reading attempt to its error text. The tests use these to check the converted values, the
 * exact messages for single faults, and the behaviour with random damage. The byte offsets in the
 * tests depend on the layout that ArrowFile writes.
 */
#include "engine/render/model.h"

#include <gtest/gtest.h>

#include <cstring>

namespace engine {
namespace {

void Append(std::string& text, const auto& value) {
  text.append(reinterpret_cast<const char*>(&value), sizeof(value));
}

/// Returns a model file with one arrow: a flat triangle that points up and ahead. In model files,
/// ahead is -z. The file lists the arrow before its parent.
std::string ArrowFile(std::string json = {}) {
  // The data holds one block after the other: positions at byte 0, normals at 36, colours at 72,
  // texture coordinates at 84 and indices at 108. The accessors in the JSON below repeat these
  // offsets, so both must change together.
  std::string data;
  for (const float number : {-1.f, 0.f, 0.f, 1.f, 0.f, 0.f, 0.f, 1.f, -2.f}) Append(data, number);
  for (int i = 0; i < 3; ++i)
    for (const float number : {0.f, 0.894427f, 0.447214f}) Append(data, number);
  for (int i = 0; i < 3; ++i)
    for (const uint8_t number : {170, 250, 20, 128}) Append(data, number);
  // The reader takes the paint slot from the first texture coordinate and the surface from the
  // second.
  for (int i = 0; i < 3; ++i)
    for (const float number : {4.f, 5.f}) Append(data, number);
  for (const uint16_t index : {0, 1, 2}) Append(data, index);
  data += "\0\0";
  // Rounds up to a multiple of 4, as glTF demands of each chunk: 114 bytes become 116, the
  // byteLength in the JSON.
  data.resize((data.size() + 3) / 4 * 4);
  if (json.empty())
    json = R"({"nodes":[{"name":"Arrow","mesh":0,"translation":[1,2,-3]},
      {"name":"Body","children":[0]}],
      "meshes":[{"primitives":[{"attributes":{"POSITION":0,"NORMAL":1,"COLOR_0":2,"TEXCOORD_0":3},
      "indices":4}]}],
      "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},
      {"bufferView":0,"byteOffset":36,"componentType":5126,"count":3,"type":"VEC3"},
      {"bufferView":0,"byteOffset":72,"componentType":5121,"normalized":true,"count":3,"type":"VEC4"},
      {"bufferView":0,"byteOffset":84,"componentType":5126,"count":3,"type":"VEC2"},
      {"bufferView":0,"byteOffset":108,"componentType":5123,"count":3,"type":"SCALAR"}],
      "bufferViews":[{"byteLength":116}]})";
  // Pads with spaces, because the JSON must stay valid.
  json.resize((json.size() + 3) / 4 * 4, ' ');
  std::string file = "glTF";
  Append(file, uint32_t(2));
  // The 28 bytes are the file header of 12 and two chunk headers of 8 each.
  Append(file, uint32_t(28 + json.size() + data.size()));
  Append(file, uint32_t(json.size()));
  file += "JSON" + json;
  Append(file, uint32_t(data.size()));
  // The explicit length keeps the zero byte, at which a plain literal would end.
  file += std::string("BIN\0", 4) + data;
  return file;
}

/// Returns the same file with another number at this place of its data.
std::string ArrowFileWith(const auto& value, size_t place) {
  constexpr size_t DataSize = 116;
  std::string file = ArrowFile();
  // The data is the last part of the file, so its start is found by counting back from the end.
  std::memcpy(&file[file.size() - DataSize + place], &value, sizeof(value));
  return file;
}

// Returns an empty string if the model can be read. Only a ContentError is caught, so an exception
// of another type fails the test.
std::string ErrorOf(const std::string& bytes) {
  try {
    ReadModel(bytes, "arrow.glb");
    return "";
  } catch (const ContentError& error) {
    return error.what();
  }
}

TEST(Models, face_along_the_road) {
  const Model arrow = ReadModel(ArrowFile(), "models/arrow.glb");
  EXPECT_EQ(arrow.name, "arrow");
  ASSERT_EQ(arrow.parts.size(), 2u);
  // The parent comes first, although it is the last one in the file.
  EXPECT_EQ(arrow.parts[0].name, "Body");
  const ModelPart& part = *arrow.Find("Arrow");
  EXPECT_EQ(part.parent, 0);
  EXPECT_EQ(part.pose.position, Vector3(1, 2, 3));
  const Mesh& mesh = *part.mesh;
  EXPECT_EQ(mesh.GetBounds().max, Vector3(1, 1, 2));  // the tip of the arrow is in front, at z = 2
  const auto corner = [&](int i) { return mesh.vertices[mesh.indices[i]].position; };
  // Turning -z into +z mirrors the triangle. With the corners in their old order, this product
  // would be (0, -4, 2) and the arrow would face down, so the reader must also swap the order.
  const Vector3 outward = glm::cross(corner(1) - corner(0), corner(2) - corner(0));
  EXPECT_GT(outward.y, 0);
  EXPECT_LT(outward.z, 0);
  const Vertex& vertex = mesh.vertices[0];
  EXPECT_LT(vertex.normal[2], 0);
  EXPECT_EQ(vertex.color[0], 170);
  EXPECT_EQ(vertex.color[3], 128);
  EXPECT_EQ(vertex.paint, uint8_t(PaintSlot::Rider));
  EXPECT_EQ(vertex.surface, uint8_t(Surface::Glowing));
}

TEST(Models, an_error_names_the_fault_and_the_file) {
  const std::string good = ArrowFile();
  // The JSON starts at byte 20, after both headers. "BIN" comes 4 bytes after its end, behind the
  // length of the data, so subtracting 24 leaves just the size of the JSON.
  const std::string json = good.substr(20, good.find("BIN") - 24);
  // Replaces the first match and builds the file anew, so that the lengths in its headers fit the
  // changed JSON. Text that does not occur makes replace() throw.
  const auto changed = [&](std::string_view from, std::string_view to) {
    std::string text = json;
    text.replace(text.find(from), from.size(), to);
    return ErrorOf(ArrowFile(text));
  };
  EXPECT_EQ(ErrorOf("no model at all, but long enough"), "arrow.glb: is no .glb model");
  EXPECT_EQ(changed("\"NORMAL\":1", "\"NORMAL\":9"), "arrow.glb: there is no accessors[9]");
  EXPECT_EQ(changed("\"NORMAL\":1,", ""), "arrow.glb: NORMAL is missing");
  EXPECT_EQ(changed("[1,2,-3]", "[1,2]"), "arrow.glb: translation should be 3 numbers");
  // Body is node 1, so it becomes its own child.
  EXPECT_EQ(changed("\"children\":[0]", "\"children\":[1]"),
            "arrow.glb: has nodes that hang on each other in a circle");
  EXPECT_EQ(changed("\"byteOffset\":108", "\"byteOffset\":-4"),
            "arrow.glb: indices runs past the end of the file's data");
  constexpr size_t PaintPlace = 84, IndexPlace = 108;
  EXPECT_EQ(ErrorOf(ArrowFileWith(15.6f, PaintPlace)),
            "arrow.glb: meshes[0] has a vertex with paint slot 15.6 and surface 5");
  EXPECT_EQ(ErrorOf(ArrowFileWith(uint16_t(3), IndexPlace)),
            "arrow.glb: meshes[0] has an index 3 but 3 vertices");
  // The two bytes of -1 would read as 65535 in the unsigned type 5123. Type 5122 is signed. Both
  // names have 4 digits, so no length in the file changes.
  std::string below = ArrowFileWith(int16_t(-1), IndexPlace);
  below.replace(below.find("5123"), 4, "5122");  // the indices may now be below 0
  EXPECT_EQ(ErrorOf(below), "arrow.glb: meshes[0] has an index -1 but 3 vertices");
}

/// Damages a file in thousands of ways. The game must then either read a model or report an error
/// with the name of the file. Run this test with the sanitizers.
TEST(Models, a_damaged_file_never_crashes_the_game) {
  std::string good = ArrowFile();
  // Every shortened file must be refused, even the empty one. A successful read would return an
  // empty text and fail here.
  for (size_t size = 0; size < good.size(); ++size)
    EXPECT_EQ(ErrorOf(good.substr(0, size)).substr(0, 9), "arrow.glb");
  // The fixed start value makes each run damage the same bytes, so a failure can be repeated.
  uint32_t state = 7;
  const auto chance = [&](size_t below) {
    // Dropping the lower 16 bits matters, because the low bits of such a generator repeat after a
    // few steps.
    return (state = state * 1664525 + 1013904223) / 65536 % below;
  };
  int refused = 0;
  for (int i = 0; i < 20000; ++i) {
    std::string bytes = good;
    for (int k = 0; k < 1 + i % 3; ++k) bytes[chance(bytes.size())] = char(chance(256));
    const std::string error = ErrorOf(bytes);
    // Some damage still leaves a readable model, for example another coordinate.
    if (error.empty()) continue;
    ++refused;
    ASSERT_EQ(error.substr(0, 9), "arrow.glb");
  }
  // Guards the test itself: if hardly any file were refused, the damage would prove little.
  EXPECT_GT(refused, 1000);
}

}  // namespace
}  // namespace engine
