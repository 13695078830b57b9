// Where a page is scrolled to: shared by value between the page and its bar.
#pragma once

namespace controls {

// Lengths are in pixels. Every step stays within the content, and tells whether it moved anything.
struct ZScrollInfo {
  int m_nMax = 100;         // the whole content
  int m_nPage = 200;        // what is seen of it
  int m_nPos = 0;           // what was scrolled past
  int m_nLastPos = 0;       // the position before the last step by a line
  int m_nLinesInPage = 40;  // a line is page / lines

  bool LineUp() { return StepLine(-Line()); }
  bool LineDown() { return StepLine(Line()); }
  bool PageUp() { return MoveTo(m_nPos - m_nPage); }
  bool PageDown() { return MoveTo(m_nPos + m_nPage); }
  bool MoveTo(int position);

  int GetLimit() const { return m_nMax > m_nPage ? m_nMax - m_nPage : 0; }
  int LineHeight() const;  // how far the last step by a line went

  void SetScrollMax(int length) { m_nMax = length; }
  void SetScrollPage(int length) { m_nPage = length; }
  void SetScrollLineInPage(int lines) { m_nLinesInPage = lines; }

  bool operator==(const ZScrollInfo& other) const {  // looks the same
    return m_nMax == other.m_nMax && m_nPage == other.m_nPage && m_nPos == other.m_nPos &&
           m_nLinesInPage == other.m_nLinesInPage;
  }

 private:
  int Line() const { return m_nPage / (m_nLinesInPage > 1 ? m_nLinesInPage : 1); }
  bool StepLine(int distance);
};

}  // namespace controls
