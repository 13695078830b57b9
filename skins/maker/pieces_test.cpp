/*
 * Feeds small tables of text to ReadPieces and checks what comes back: the text of the Fault for a
 * row with an error, and the area that grows for a correct one. The tables lie in temporary
 * folders that are removed when the call or the test ends.
 */
#include "skins/maker/pieces.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <fstream>

#include "skins/draw/fault.h"

namespace {

// The text of the Fault for a table with a correct row and this one; empty if it is accepted.
std::string Complaint(const std::string& row) {
  const QTemporaryDir folder;
  const std::string table = folder.filePath("pictures.txt").toStdString();
  // The stream is a temporary, so the file is written and closed at the end of this statement,
  // before ReadPieces opens it. The row under test is the third line, hence ":3:" in the expected
  // texts.
  std::ofstream(table) << "numbers    size   kind  keep     drawing\n"
                          "7007 7006  34x30  P     -        close\n"
                       << row << "\n";
  try {
    ReadPieces(QString::fromStdString(table));
    return "";
  } catch (const draw::Fault& fault) {
    // The message starts with the path of the table, which differs in each run, so it is cut off.
    return std::string(fault.what()).substr(table.size());
  }
}

TEST(PictureTable, FaultyRowStopsTheBuildAndNamesTheNumber) {
  const struct {
    const char* row;
    const char* complaint;
  } cases[] = {
      {"9275  88x109  F  45,90,31,7  cell", ""},
      {"9251 7006  34x30  P  -  close", ":3: 9251 7006: 7006 is there already"},
      {"9275 9274  88x109  F  -  cell", ":3: 9275 9274: is framed, but has no marks"},
      {"9275  88x109  F  45,90,41,7  cell", ":3: 9275: nothing is left to grow between its edges"},
      {"9275  88  F  45,90,31,7  cell", ":3: 9275: size should look like 64x24, and not like \"88\""},
      {"9275  88x109  X  -  cell", ":3: 9275: kind should be P, O, S or F"},
      {"9275  88x109  P  -", ":3: 9275: has no drawing"},
      {"PNG  88x109  P  -  cell", ":3: PNG: the row has no number"},
  };
  for (const auto& c : cases) EXPECT_EQ(Complaint(c.row), c.complaint) << c.row;
}

TEST(PictureTable, MarksLieBetweenTheEdgesInsideTheFrame) {
  const QTemporaryDir folder;
  const std::string table = folder.filePath("pictures.txt").toStdString();
  std::ofstream(table) << "numbers  size   kind  keep     drawing\n"
                          "1        12x12  F     3,4,4,3  box\n"
                          "2        12x12  P     -,4,-,3  box\n";
  const std::vector<Piece> pieces = ReadPieces(QString::fromStdString(table));
  // The frame of marks takes one pixel on each side, so 12x12 leaves 10x10: the area ends at 10 -
  // 4 = 6 and 10 - 3 = 7. The plain picture has no frame, so its rows end at 12 - 3 = 9.
  EXPECT_EQ(pieces[0].grows, CRect(3, 4, 6, 7));
  EXPECT_EQ(pieces[1].grows, CRect(0, 4, 0, 9)) << "no column grows";
}

}  // namespace
