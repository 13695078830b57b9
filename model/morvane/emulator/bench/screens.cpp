/*
 * Times the drawing of theme screens against plain Qt and libpng code that does comparable work.
 * `Desktop` and `Previews` are built on first use and then shared by the benchmarks. Both work in
 * test folders: the desktop's pictures are copied there so that their file times can be changed
 * before a drawing. Each benchmark pairs the measured function with its reference.
 */
#include <fcntl.h>
#include <png.h>
#include <sys/stat.h>

#include <QImage>
#include <QPainter>
#include <cstdio>

#include "model/morvane/emulator/preview_images.h"
#include "model/morvane/emulator/screen_creator.h"
#include "model/morvane/themedata/testing/phone.h"
#include "platform/testing/bench.h"

using namespace morvane;

namespace {

constexpr const wchar_t* kDesktop = L"MMI_SCRCATEGORY_DESKTOP_ID";
constexpr int kWidth = 1080, kHeight = 1920, kShownWidth = 243, kShownHeight = 432;

QString ToQt(const CString& text) {
  return QString::fromWCharArray(text, text.GetLength());
}

// The shipped theme at 1080 x 1920, with copies of the desktop's pictures, whose files can be changed.
class Desktop {
 public:
  // The phone and the screen size have to be set before the first `GetControls`, which reads the
  // screen from them.
  Desktop() {
    UseDefaultPhone();
    CCategoryScreenCreator::ReloadLcdSize(L"1080", L"1920", L"morvane");
    for (const VqCompImage& image : GetControls().images) {
      std::string bytes;
      ReadWholeFile(image.path, bytes);
      // The ending ".9.png" is kept whole, since it marks a nine-patch; the rest of the name
      // becomes the image's id.
      const CString name = image.imageid + (image.path.Right(6) == L".9.png" ? L".9.png" : L".png");
      CScreenManager::SetImagePath(image.imageid, m_folder.Write(name, bytes));
    }
    // Loaded again after the paths were set, so that touching and decoding work on the copies and
    // not on the shipped files.
    m_controls = GetControls();
    for (const VqCompImage& image : m_controls.images) {
      // Taken before the push, the size is the index of this image in both `m_controls.images` and
      // `m_pictures`.
      if (image.imageid == L"icon_gallery_id") m_icon = m_pictures.size();
      m_pictures.push_back(Load(image));
    }
    m_canvas.Create(kWidth, kHeight, 24);
    m_shown.Create(kShownWidth, kShownHeight, 24);
    // One drawing in advance, so that later ones differ from it only by the files touched in
    // between.
    Draw();
  }

  // Makes the icon look like a file that was just replaced.
  void TouchIcon() const { Touch(m_controls.images[m_icon]); }
  void TouchAll() const {
    for (const VqCompImage& image : m_controls.images) Touch(image);
  }

  void Draw() {
    CCategoryScreenCreator().DrawScreen(m_canvas.GetDC(), kDesktop);
    m_canvas.ReleaseDC();
  }
  void DrawReduced() {
    Draw();
    // HALFTONE averages the source pixels. 1080 to 243 and 1920 to 432 are the same ratio, about
    // 4.44, so the shape is kept.
    SetStretchBltMode(m_shown.GetDC(), HALFTONE);
    m_canvas.StretchBlt(m_shown.GetDC(), 0, 0, kShownWidth, kShownHeight);
    // `GetDC` was called twice on `m_shown`, and each call needs its own release.
    m_shown.ReleaseDC(), m_shown.ReleaseDC();
  }

  // Decodes only the icon again, as a live preview would have to, and paints the other pictures
  // from memory. The scaled result is thrown away; only its cost counts.
  void DrawByHand() {
    m_pictures[m_icon] = Load(m_controls.images[m_icon]);
    m_handCanvas.fill(Qt::white);
    QPainter painter(&m_handCanvas);
    for (size_t i = 0; i < m_pictures.size(); ++i) {
      const VqCompImage& image = m_controls.images[i];
      painter.drawImage(QRect(image.nX, image.nY, _wtoi(image.width), _wtoi(image.height)), m_pictures[i]);
    }
    painter.setPen(Qt::white);
    for (const CString_List& text : m_controls.strings) {
      QFont font("Arial");
      // Integer arithmetic rounds down: size 40 gives 36 pixels, and 45 gives 40.
      font.setPixelSize(_wtoi(text.size) * 9 / 10);
      font.setBold(true);
      painter.setFont(font);
      const CRect& rect = text.rect;
      painter.drawText(QRect(rect.left, rect.top, rect.Width(), rect.Height()), Qt::AlignCenter, ToQt(text.value));
    }
    painter.end();
    (void)m_handCanvas.scaled(kShownWidth, kShownHeight, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  }
  void DecodeAll() const {
    for (const VqCompImage& image : m_controls.images) Load(image);
  }

 private:
  static CControlSet GetControls() { return CScreenManager::LoadScreenDetails(kDesktop).controlSets[0]; }
  // A null pointer for the times sets both access and modification time to now; the content stays
  // as it is.
  static void Touch(const VqCompImage& image) { utimensat(AT_FDCWD, ToMachinePath(image.path).c_str(), nullptr, 0); }
  static QImage Load(const VqCompImage& image) {
    const QImage picture(QString::fromStdString(ToMachinePath(image.path)));
    // Premultiplied pixels are what Qt blends fastest. Converting here keeps that work out of the
    // painting.
    return picture.hasAlphaChannel() ? picture.convertToFormat(QImage::Format_ARGB32_Premultiplied) : picture;
  }

  const TestFolder m_folder;
  CControlSet m_controls;
  std::vector<QImage> m_pictures;
  size_t m_icon = 0;
  CImage m_canvas, m_shown;
  QImage m_handCanvas{kWidth, kHeight, QImage::Format_RGB32};
};

Desktop& GetDesktop() {
  static Desktop desktop;
  return desktop;
}

const Bench replaced(
    "live preview after one icon was replaced",
    [] {
      GetDesktop().TouchIcon();
      GetDesktop().DrawReduced();
    },
    "by hand with a painter (aim: 1.5 times, and 16 ms)", [] { GetDesktop().DrawByHand(); });

const Bench first(
    "first drawing of the desktop",
    [] {
      // With every file touched, the drawing meets the same number of changed pictures as the
      // reference decodes.
      GetDesktop().TouchAll();
      GetDesktop().Draw();
    },
    "its files decoded one by one (aim: 1.25 times)", [] { GetDesktop().DecodeAll(); });

// The seven preview pictures of a package.
class Previews {
 public:
  Previews() {
    // Called for its side effect: the phone and its screens must be set up before the resolution
    // list is used.
    GetDesktop();
    CScreenManager::GetResolutionList().GetCurrent().edited = true;
    Save();
    // Reads back what `Save` has just written, so the reference compresses the same finished
    // pictures without drawing them.
    for (const CString& name : m_folder.GetNames()) {
      if (name.Right(4) == L".png") m_pictures.push_back(GetFilePicture(m_folder / name));
    }
  }

  void Save() const {
    // A failed save would otherwise count as a very quick one.
    if (!SavePreviewImages(m_folder.GetPath() + L"\\")) abort();
  }
  void WriteFinished() const {
    for (const SharedPixels& picture : m_pictures) WriteFinished(*picture);
  }

 private:
  void WriteFinished(const Pixels& picture) const {
    // All pictures go to this one file, each overwriting the last. Its name lacks ".png".
    std::FILE* const file = std::fopen(ToMachinePath(m_folder / L"finished").c_str(), "wb");
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_init_io(png, file);
    png_set_compression_level(png, 1);
    png_set_IHDR(png, info, static_cast<png_uint_32>(picture.width), static_cast<png_uint_32>(picture.height), 8,
                 PNG_COLOR_TYPE_RGB, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_write_info(png, info);
    // A pixel in memory has four bytes with blue first. The filler setting drops the fourth byte
    // and the next call swaps red and blue, which gives the three-byte RGB announced in the
    // header.
    png_set_filler(png, 0, PNG_FILLER_AFTER);
    png_set_bgr(png);
    for (int y = 0; y < picture.height; ++y) png_write_row(png, reinterpret_cast<png_const_bytep>(picture.Row(y)));
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &info);
    std::fclose(file);
  }

  const TestFolder m_folder;
  std::vector<SharedPixels> m_pictures;
};

const Previews& GetPreviews() {
  static const Previews previews;
  return previews;
}

const Bench previews(
    "seven pictures for a package", [] { GetPreviews().Save(); }, "written by libpng, level 1 (aim: 1.25 times)",
    [] { GetPreviews().WriteFinished(); });

}  // namespace
