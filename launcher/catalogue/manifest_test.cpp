/*
 * Feeds small manifests to ParseModelManifest and compares the result as text. The first test goes
 * through a table on the choice of files, their addresses and order; the second looks at the
 * notes. Both ask for the model "a", while some documents write "A", so the comparison without
 * case is tested along the way.
 */
#include "launcher/catalogue/manifest.h"

#include <gtest/gtest.h>

#include "launcher/base/program.h"

namespace tavrix {
namespace {

std::string File(const std::string& id, const std::string& path, const std::string& always = "0") {
  return "<file id='" + id + "' download_always='" + always + "'><version>1.0.2</version><location>" + id +
         "#sha256=0</location><localPath>" + path + "</localPath></file>";
}

// "address path" below the folder of models, one line for each.
CString Describe(const CModelManifest& manifest) {
  const CString models = GetProgramFolder() + L"\\model\\";
  CString text;
  for (const UpdateFileEntry& file : manifest.files) {
    // Checked here because the next line cuts off that many characters whatever they are.
    EXPECT_EQ(file.path.Left(models.GetLength()), models);
    text += file.address + L" " + file.path.Mid(models.GetLength()) + L"\n";
  }
  return text;
}

TEST(ModelManifest, HasTheFilesOfOneModelInItsOwnFolder) {
  const std::string base = "<baseLocation>http://a/</baseLocation>";
  const struct {
    const char* what;
    std::string document;
    const wchar_t* files;
    bool hasUpgrade;
  } cases[] = {
      {"of two models",
       "<phone name='other'><baseLocation>http://b/</baseLocation>" + File("x", "other\\x") +
           "</phone><phone name='A'>" + base + File("1", "a\\1.png") + "</phone>",
       L"http://a/1#sha256=0 a\\1.png\n", true},
      {"in two parts, each with its own place",
       "<phone name='a'>" + base + File("1", "a/1") + "</phone><phone name='A'><baseLocation>http://b/</baseLocation>" +
           File("2", "A\\2") + "</phone>",
       L"http://a/1#sha256=0 a\\1\nhttp://b/2#sha256=0 A\\2\n", true},
      {"in two parts with one place",
       "<phone name='a'>" + base + File("1", "a\\1") + "</phone><phone name='a'>" + File("2", "a\\2") + "</phone>",
       L"http://a/1#sha256=0 a\\1\nhttp://a/2#sha256=0 a\\2\n", true},
      {"with the place of another model, and one with a whole address",
       "<phone name='other'>" + base + File("x", "other\\x") + "</phone><phone name='a'>" + File("1", "a\\1") +
           File("http://b/2", "a\\2") + "</phone>",
       L"http://a/1#sha256=0 a\\1\nhttp://b/2#sha256=0 a\\2\n", true},
      {"those that always come are last",
       "<phone name='a'>" + base + File("1", "a\\1", "1") + File("2", "a\\2") + "</phone>",
       L"http://a/2#sha256=0 a\\2\nhttp://a/1#sha256=0 a\\1\n", true},
      {"and alone are no update", "<phone name='a'>" + base + File("1", "a\\1", "1") + "</phone>",
       L"http://a/1#sha256=0 a\\1\n", false},
      {"outside the folder",
       "<phone name='a'>" + base + File("1", "b\\1") + File("2", "a\\..\\b\\2") + File("3", "..\\a\\3") +
           File("4", "a") + File("5", "a\\") + File("6", "C:\\a\\6") + File("8", "a\\8") + "</phone>",
       L"http://a/8#sha256=0 a\\8\n", true},
      {"the same place twice", "<phone name='a'>" + base + File("1", "a\\1") + File("2", "a\\1") + "</phone>",
       L"http://a/2#sha256=0 a\\1\n", true},
      {"without a version",
       "<phone name='a'><file id='1'><location>1</location><localPath>a\\1</localPath></file></phone>", L"", false},
      {"broken off", "<phone name='a'>" + base + File("1", "a\\1"), L"", false},
  };
  for (const auto& c : cases) {
    // The closing tag is added to the broken document too. It then meets a phone that is still
    // open, so the whole text is no XML and even the complete file in it is left out.
    const CModelManifest manifest = ParseModelManifest("<list>" + c.document + "</list>", L"a");
    EXPECT_EQ(Describe(manifest), c.files) << c.what;
    EXPECT_EQ(manifest.HasUpgrade(), c.hasUpgrade) << c.what;
  }
}

TEST(ModelManifest, KeepsNotesAsTheyStand) {
  // The declaration names another encoding than the bytes have, so the Chinese text only survives
  // if the declaration is ignored. The note of phone b and the empty element must not be counted,
  // which leaves one.
  const CModelManifest manifest = ParseModelManifest(
      "<?xml version='1.0' encoding='gb2312'?>"  // it is UTF-8
      "<list><phone name='b'><content>no</content></phone><phone name='a'><content>新图标\n1 &lt; <b>2</b></content>"
      "<content/></phone></list>",
      L"a");
  ASSERT_EQ(manifest.notes.size(), 1u);
  // The entity and the tags are still there, as they are only in the source text and not in the
  // text of the element.
  EXPECT_EQ(manifest.notes[0], L"新图标\n1 &lt; <b>2</b>");
}

}  // namespace
}  // namespace tavrix
