// The scroll position of a page, which the page and its scroll bar exchange by value.
#pragma once

namespace controls {

// Lengths are in pixels. The functions that move the position keep it within the content, and return whether it
// changed.
struct ZScrollInfo {
  int m_nMax = 100;         // length of the whole content
  int m_nPage = 200;        // length of the visible part
  int m_nPos = 0;           // where the visible part begins
  int m_nLastPos = 0;       // the position before the last step by a line
  int m_nLinesInPage = 40;  // a line is page / lines

  bool LineUp() { return StepLine(-Line()); }
  bool LineDown() { return StepLine(Line()); }
  bool PageUp() { return MoveTo(m_nPos - m_nPage); }
  bool PageDown() { return MoveTo(m_nPos + m_nPage); }
  bool MoveTo(int position);

  int GetLimit() const { return m_nMax > m_nPage ? m_nMax - m_nPage : 0; }
  int LineHeight() const;  // the length of the last step by a line

  void SetScrollMax(int length) { m_nMax = length; }
  void SetScrollPage(int length) { m_nPage = length; }
  void SetScrollLineInPage(int lines) { m_nLinesInPage = lines; }

  bool operator==(const ZScrollInfo& other) const {  // ignores m_nLastPos, which changes nothing on the screen
    return m_nMax == other.m_nMax && m_nPage == other.m_nPage && m_nPos == other.m_nPos &&
           m_nLinesInPage == other.m_nLinesInPage;
  }

 private:
  int Line() const { return m_nPage / (m_nLinesInPage > 1 ? m_nLinesInPage : 1); }
  bool StepLine(int distance);
};

}  // namespace controls
