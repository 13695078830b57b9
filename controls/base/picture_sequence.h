// Short animations in the phones' format: a file "x.psa" holds one PNG after the other.
#pragma once

#include "platform/base/geometry.h"
#include "platform/base/text.h"

namespace controls {

// Reads and writes such files. All paths are absolute.
class CDLTPSAManager {
 public:
  virtual ~CDLTPSAManager() = default;

  // --- Data of a file; 0 if it cannot be read
  int GetFrameCount(const CString& path) const;
  int GetLoopCount(const CString& path) const;  // −128 to 127
  int GetDuration(const CString& path) const;
  CSize GetPSAResolution(const CString& path) const;

  // Writes the frames of "Clock.psa" as Clock0.png, Clock1.png and so on into the folder "Sequence" of the program
  // folder. False, and no frames, if the file is damaged.
  bool ParseSequenceImage(const CString& path) const;
  static CString FramePath(const CString& sequence, int frame);
  // The path of the first frame as a PNG file, or empty. Another sequence with the same file name overwrites it.
  CString ExtractFirstFrame(const CString& path) const;

  // To write a sequence, set its data, create the file, and add as many frames as you have set.
  void SetFrameCount(int count) { m_nFrameCount = count; }  // up to 255
  void SetLoopCount(int count) { m_nLoopCount = count; }
  void SetDurartion(int duration) { m_nDuration = duration; }
  void SetFileResolution(CSize size) { m_sizeResolution = size; }
  int GetFrameCount() const { return m_nFrameCount; }
  int GetLoopCount() const { return m_nLoopCount; }
  int GetDuration() const { return m_nDuration; }
  CSize GetFileResolution() const { return m_sizeResolution; }

  // Returns the path, with ".psa" at the end; empty after a failure.
  CString CreatPngSeqFile(const CString& path) const;
  // Adds a frame. False, and the sequence is unchanged, if the picture has 16 MB or more, or the disk is full.
  bool WriteToFile(const CString& sequence, const CString& png) const;

 private:
  int m_nFrameCount = 5, m_nLoopCount = 1, m_nDuration = 100;
  CSize m_sizeResolution;
};

}  // namespace controls
