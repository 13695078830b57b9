/*
 * Leads the one catalogue that the process keeps through its states: no server, unusable lists, a
 * list without a manifest, complete, offline, and another server. The steps build on each other,
 * because LoadCatalogue remembers what earlier calls stored.
 */
#include "launcher/catalogue/catalogue.h"

#include <gtest/gtest.h>

#include "launcher/testing/phone_list.h"
#include "platform/net/testing/stand_in_server.h"
#include "platform/testing/folder.h"
#include "platform/testing/program.h"

namespace tavrix {

TEST(Catalogue, IsDownloadedUntilItIsComplete) {
  const TestFolder program, served;
  const ProgramFolder place(program.GetPath());
  StandInServer server(served.GetPath());
  const CString documents = L"d\\files\\skineditor\\VQTM_SMART_PHONE\\";
  const std::string list = "<list>" + Category("", Module("norvane")) + "</list>";
  served.Write(L"index", "x");
  EXPECT_FALSE(LoadCatalogue()) << "the settings name no server";

  const auto ask = [&](const StandInServer& named) {
    const std::string address = ToUtf8(named.GetAddress());
    program.Write(L"Ostrele.ini", "[url]\nDownloadHost=" + address + "/\nInternetCheck=" + address + "/index\n");
  };
  ask(server);
  EXPECT_FALSE(LoadCatalogue()) << "no list";
  const std::string page = "<html xmlns='http://www.w3.org/1999/xhtml'><p>Room number?</p></html>";
  // A login page, a list cut off after 100 characters, and the good list with 8 MiB of spaces
  // behind it, which is still well-formed XML and differs only in its length.
  for (const std::string& unusable : {page, list.substr(0, 100), list + std::string(8 << 20, ' ')}) {
    served.Write(documents + L"phoneList.xml", unusable);
    EXPECT_FALSE(LoadCatalogue()) << unusable.size();
  }

  served.Write(documents + L"phoneList.xml", list);
  served.Write(documents + L"modleManifest.xml", page);
  auto catalogue = LoadCatalogue();
  ASSERT_TRUE(catalogue);
  EXPECT_EQ(catalogue->categories[0].models[0].model, L"norvane");
  EXPECT_EQ(catalogue->manifest, "");

  // The stored catalogue has an empty manifest, so this call asks for it again and finds the new
  // one.
  served.Write(documents + L"modleManifest.xml", "<list/>");
  EXPECT_EQ(LoadCatalogue()->manifest, "<list/>");
  const size_t asked = server.GetRequests().size();
  EXPECT_TRUE(LoadCatalogue());
  EXPECT_EQ(server.GetRequests().size(), asked + 1) << "only whether there is a connection";
  // The agent's name goes with the requests for documents and is absent from the connection check.
  for (const auto& request : server.GetRequests())
    EXPECT_EQ(request.headers.find("User-Agent: ZOLT_AGENT") != std::string::npos, request.path != "/index");

  server.End();
  EXPECT_FALSE(LoadCatalogue());

  // Serves the same folder under its own address. Without the comparison of addresses the complete
  // catalogue from before would come back, with norvane in it.
  const StandInServer other(served.GetPath());
  served.Write(documents + L"phoneList.xml", "<list>" + Category("", Module("selvane")) + "</list>");
  ask(other);
  catalogue = LoadCatalogue();
  ASSERT_TRUE(catalogue);
  EXPECT_EQ(catalogue->categories[0].models[0].model, L"selvane") << "of the server that is named now";
}

}  // namespace tavrix
