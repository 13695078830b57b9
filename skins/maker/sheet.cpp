/*
 * Turns each row of the table into a block of finished cells and sets the blocks from left to
 * right in lines of a fixed width. The first pass builds the blocks and finds their places; only
 * then is the height of the sheet known, and a second pass paints them. Blocks refer to their
 * piece and to the painter without copying them, so both must outlive the blocks.
 */
#include "skins/maker/sheet.h"

#include <QFontMetrics>
#include <QPainter>

#include "platform/picture/bands.h"

namespace {

constexpr int kWidth = 1500, kMargin = 24, kGap = 12, kHead = 34, kPadding = 6;

QFont Font(int size) {
  QFont font("Noto Sans CJK SC");
  font.setPixelSize(size);
  return font;
}

// Gives three bands if something grows, and else a single one: 3, 6 and a length of 10 are cut at
// 0, 3, 6 and 10, but 0, 0 and 10 only at 0 and 10.
BandCuts Cuts(int from, int to, int length) {
  return to > from ? BandCuts{0, from, to, length} : BandCuts{0, length};
}

QImage Stretch(const QImage& picture, const CRect& grows, QSize size) {
  QImage result(size, QImage::Format_ARGB32_Premultiplied);
  result.fill(Qt::transparent);
  QPainter painter(&result);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  const auto pieces =
      StretchBands(Cuts(grows.left, grows.right, picture.width()), Cuts(grows.top, grows.bottom, picture.height()),
                   CRect(0, 0, size.width(), size.height()));
  for (const auto& [from, to] : pieces)
    painter.drawImage(QRect(to.left, to.top, to.Width(), to.Height()), picture,
                      QRect(from.left, from.top, from.Width(), from.Height()));
  return result;
}

// One row of the table, laid out for the sheet.
class Block {
 public:
  Block(const Piece& piece, const PicturePainter& painter) : piece_(piece), painter_(painter) {
    for (int state = 0; state < int(piece.numbers.size()); ++state) {
      const QImage picture = painter.Picture(piece.numbers[state]);
      // With a size of use a state gets two cells, the picture as it is and the stretched one, and
      // only the second carries the caption.
      cells_.push_back(Cell(picture, state, picture.size(), piece.use.isEmpty()));
      if (!piece.use.isEmpty())
        cells_.push_back(Cell(Stretch(picture, piece.grows, piece.use), state, piece.use, true));
    }
    for (int number : piece.numbers) numbers_ += QString::number(number) + " ";
    int width = 0, height = 0;
    for (const QImage& cell : cells_) width += cell.width() + kPadding, height = std::max(height, cell.height());
    const int name = QFontMetrics(Font(12)).horizontalAdvance(piece.name);
    const int numbers = QFontMetrics(Font(10)).horizontalAdvance(numbers_);
    size_ = {std::max({name, numbers, width}), kHead + height};
  }

  QSize Size() const { return size_; }

  // The place is a copy, so moving it from cell to cell does not affect the caller. Both lines of
  // text have their baselines above kHead, where the cells begin.
  void Paint(QPainter& painter, QPoint place) const {
    painter.setFont(Font(12));
    painter.setPen(painter_.Colours()["ink"]);
    painter.drawText(place + QPoint(0, 12), piece_.name);
    painter.setFont(Font(10));
    painter.setPen(painter_.Colours()["quiet"]);
    painter.drawText(place + QPoint(0, 27), numbers_);
    for (const QImage& cell : cells_) {
      painter.drawImage(place + QPoint(0, kHead), cell);
      place.rx() += cell.width() + kPadding;
    }
  }

 private:
  QImage Cell(const QImage& picture, int state, QSize size, bool caption) const {
    const QImage background = painter_.Background(piece_, state, size);
    // A background in another size is stretched by the same area as the piece itself, so that both
    // keep the same edges.
    QImage cell = background.size() == size ? background : Stretch(background, piece_.grows, size);
    QPainter painter(&cell);
    painter.drawImage(0, 0, picture);
    if (!caption || piece_.caption.size() < 2) return cell;
    // The first entry is the text and the colours follow, so they are counted from the second
    // entry on. A caption without any colour is not drawn.
    const QString colour = piece_.StateOf(piece_.caption.mid(1), state);
    painter.setFont(Font(13));
    painter.setPen(colour.startsWith('#') ? QColor(colour) : painter_.Colours()[colour]);
    const int lower = piece_.values.value("caption", "0").toInt();
    painter.drawText(QRect(0, lower - 1, size.width(), size.height()), Qt::AlignCenter, piece_.caption[0]);
    return cell;
  }

  const Piece& piece_;
  const PicturePainter& painter_;
  std::vector<QImage> cells_;
  QString numbers_;
  QSize size_;
};

}  // namespace

QImage PaintSheet(const std::vector<Piece>& pieces, const PicturePainter& painter, const QString& title) {
  std::vector<Block> blocks;
  std::vector<QPoint> places;
  QPoint next(kMargin, 60);
  int lineHeight = 0;
  for (const Piece& piece : pieces) {
    blocks.emplace_back(piece, painter);
    const QSize size = blocks.back().Size();
    // The first block of a line is never moved on, even if it is too wide, as that would only
    // leave an empty line. Others must end by 1476: a block of 300 at 1200 would reach 1500 and
    // starts a new line.
    if (next.x() > kMargin && next.x() + size.width() > kWidth - kMargin) {
      next = {kMargin, next.y() + lineHeight + kGap};
      lineHeight = 0;
    }
    places.push_back(next);
    next.rx() += size.width() + 2 * kGap;
    lineHeight = std::max(lineHeight, size.height());
  }

  QImage sheet(kWidth, next.y() + lineHeight + kMargin, QImage::Format_RGB32);
  sheet.fill(painter.Colours()["edge"]);
  QPainter out(&sheet);
  out.setFont(Font(19));
  out.setPen(painter.Colours()["ink"]);
  out.drawText(kMargin, 38, title);
  for (size_t i = 0; i < blocks.size(); ++i) blocks[i].Paint(out, places[i]);
  return sheet;
}
