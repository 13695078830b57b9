/*
 * Checks against a local server that a picture without a timely answer is fetched after the
 * others, and which files outlive the fetcher.
 */
#include "controls/online/picture_fetcher.h"

#include <gtest/gtest.h>

#include "platform/files/files.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/picture/codec.h"
#include "platform/testing/driver.h"
#include "platform/testing/test_window.h"

namespace controls {
namespace {

TEST(PictureFetcher, ASlowPictureComesAfterTheOthers) {
  std::atomic<int> asked = 0;
  StandInServer server({}, [&](const StandInServer::Request& request) {
    StandInServer::Reply reply;
    reply.body = EncodePicture({.width = 1, .height = 1, .words = {0}}, PictureKind::kPng);
    // Only the first request for /slow stays unanswered; the && leaves the counter alone for other
    // paths, so the second try gets the picture.
    if (request.path == "/slow" && ++asked == 1) reply.manner = StandInServer::kSilent;
    return reply;
  });
  std::vector<WPARAM> come;
  TestWindow window(0, CRect(), HWND_MESSAGE);
  window.handler = [&](HWND, UINT message, WPARAM index, LPARAM) -> std::optional<LRESULT> {
    if (message == WM_PICTURE_FETCHED) come.push_back(index);
    return {};
  };
  std::optional<PictureFetcher> fetcher;
  fetcher.emplace(window, std::vector{server.GetAddress() + L"/slow", server.GetAddress() + L"/a"});
  EXPECT_TRUE(PumpUntil([&] { return come.size() == 2; }));
  // Index 0 ran into the quick limits, so index 1 was posted first.
  EXPECT_EQ(come, (std::vector<WPARAM>{1, 0}));

  const CString left = fetcher->GetFile(0), kept = fetcher->GetFile(1);
  EXPECT_TRUE(PathFileExists(left));
  fetcher->Keep(1);
  // The destructor deletes file 0 and leaves file 1, which the test then deletes itself.
  fetcher.reset();
  EXPECT_FALSE(PathFileExists(left));
  EXPECT_TRUE(DeleteFile(kept));
}

}  // namespace
}  // namespace controls
