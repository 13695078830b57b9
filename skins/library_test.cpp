/*
 * Loads both skin libraries from the program folder and compares them with the picture table. Each
 * needs a palette that is not empty and, for each number in rows of type PNG, a picture of the
 * right size with an alpha channel.
 */
#include <gtest/gtest.h>

#include <QImage>

#include "platform/resource/resource.h"
#include "skins/maker/pieces.h"

namespace {

const std::wstring kProgramFolder = QString(PROGRAM_FOLDER).toStdWString();

// Windows take their sizes from pictures, and keep them when the skin changes: both skins need the same sizes.
TEST(SkinLibraries, HoldEveryPictureOfTheTableInItsSize) {
  const std::vector<Piece> pieces = ReadPieces(QString(SKINS_FOLDER) + "/pictures.txt");
  for (const wchar_t* name : {L"/resourceDll.dll", L"/resourceMorning.dll"}) {
    const HMODULE library = LoadLibrary((kProgramFolder + name).c_str());
    ASSERT_TRUE(library) << QString::fromWCharArray(name).toStdString();
    EXPECT_FALSE(GetResource(library, MAKEINTRESOURCE(1), L"PALETTE").empty());
    for (const Piece& piece : pieces) {
      if (piece.type != "PNG") continue;
      for (int number : piece.numbers) {
        const ResourceBytes bytes = GetResource(library, MAKEINTRESOURCE(number), L"PNG");
        const QImage picture = QImage::fromData(bytes.data(), int(bytes.size()));
        // The table's size includes the nine-patch frame, and so does the embedded picture, so one
        // comparison serves framed pictures too.
        EXPECT_EQ(picture.size(), piece.size) << number;
        EXPECT_TRUE(picture.hasAlphaChannel()) << number;
      }
    }
    FreeLibrary(library);
  }
}

}  // namespace
