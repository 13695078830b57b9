// Files with the frames of a short animation, as phones have them: "x.psa" holds one PNG after the other.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace controls {

// Reads and writes such files. Paths are whole ones.
class CDLTPSAManager {
 public:
  virtual ~CDLTPSAManager() = default;

  // --- What a file says of itself; 0 when it cannot be read
  int GetFrameCount(const CString& path) const;
  int GetLoopCount(const CString& path) const;  // from −128
  int GetDuration(const CString& path) const;
  CSize GetPSAResolution(const CString& path) const;

  // --- Frames out. They go to the folder "Sequence" of the program folder: those of "Clock.psa" are Clock0.png,
  // Clock1.png and so on. A damaged file gives none, and false.
  bool ParseSequenceImage(const CString& path) const;
  static CString FramePath(const CString& sequence, int frame);
  // The first one as a file, which is that of another "Clock.psa" with the next call. Empty when it cannot be taken
  // out.
  CString ExtractFirstFrame(const CString& path) const;

  // --- Frames in: set what the file shall say, create it, and add as many frames as it promises.
  void SetFrameCount(int count) { m_nFrameCount = count; }
  void SetLoopCount(int count) { m_nLoopCount = count; }
  void SetDurartion(int duration) { m_nDuration = duration; }
  void SetFileResolution(CSize size) { m_sizeResolution = size; }
  int GetFrameCount() const { return m_nFrameCount; }
  int GetLoopCount() const { return m_nLoopCount; }
  int GetDuration() const { return m_nDuration; }
  CSize GetFileResolution() const { return m_sizeResolution; }

  CString CreatPngSeqFile(const CString& path) const;  // its path, with ".psa" at the end; empty when it fails
  // Adds a frame. False, and the sequence is as before, for a picture of 16 MB and more and when the disk is full.
  bool WriteToFile(const CString& sequence, const CString& png) const;

 private:
  int m_nFrameCount = 5, m_nLoopCount = 1, m_nDuration = 100;
  CSize m_sizeResolution;
};

}  // namespace controls
