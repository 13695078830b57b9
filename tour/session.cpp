#include "tour/session.h"

#include <X11/SM/SMlib.h>
#include <poll.h>

#include <atomic>
#include <cstdlib>
#include <vector>

struct Session::State {
  std::atomic<bool> logsOut = false, isOver = false;
  std::atomic<Answer> answer = kNone;
  std::vector<SmsConn> programs;
  std::vector<IceConn> connections;
  IceListenObj* doors = nullptr;
  int doorCount = 0;

  void Open();
  void Serve();
  void Forget(IceConn connection);
};

namespace {

Bool Trust(char*) {  // accepts every program of this user
  return True;
}

Status Join(SmsConn program, SmPointer, char* formerId) {
  char newId[] = "1";
  const Status joined = SmsRegisterClientReply(program, formerId ? formerId : newId);
  std::free(formerId);
  return joined;
}

void Discard(SmsConn, SmPointer, int count, SmProp** properties) {
  for (int i = 0; i < count; ++i) SmFreeProperty(properties[i]);
  std::free(properties);
}

Status Welcome(SmsConn program, SmPointer session, unsigned long* wanted, SmsCallbacks* calls, char**) {
  static_cast<Session::State*>(session)->programs.push_back(program);
  *wanted = (SmsGetPropertiesProcMask << 1) - 1;  // all callbacks
  calls->register_client = {Join, session};
  calls->interact_request = {[](SmsConn asking, SmPointer, int) { SmsInteract(asking); }, session};
  calls->interact_done = {[](SmsConn asking, SmPointer self, Bool cancels) {
                            if (!cancels) return;
                            static_cast<Session::State*>(self)->answer = Session::kCancelled;
                            SmsShutdownCancelled(asking);
                          },
                          session};
  calls->save_yourself_request = {[](SmsConn, SmPointer, int, Bool, int, Bool, Bool) {}, session};
  calls->save_yourself_phase2_request = {[](SmsConn asking, SmPointer) { SmsSaveYourselfPhase2(asking); }, session};
  calls->save_yourself_done = {[](SmsConn, SmPointer self, Bool succeeded) {
                                 if (succeeded) static_cast<Session::State*>(self)->answer = Session::kMayEnd;
                               },
                               session};
  calls->close_connection = {[](SmsConn leaving, SmPointer self, int count, char** reasons) {
                               SmFreeReasons(count, reasons);
                               static_cast<Session::State*>(self)->Forget(SmsGetIceConnection(leaving));
                             },
                             session};
  calls->set_properties = {Discard, session};
  calls->delete_properties = {[](SmsConn, SmPointer, int count, char** names) { SmFreeReasons(count, names); },
                              session};
  calls->get_properties = {[](SmsConn asking, SmPointer) { SmsReturnProperties(asking, 0, nullptr); }, session};
  return True;
}

}  // namespace

void Session::State::Open() {
  char fault[256];
  SmsInitialize("Session", "1", Welcome, this, Trust, sizeof fault, fault);
  IceSetIOErrorHandler([](IceConn) {});  // the death of a program must not end this one
  IceListenForConnections(&doorCount, &doors, sizeof fault, fault);
  for (int i = 0; i < doorCount; ++i) IceSetHostBasedAuthProc(doors[i], Trust);
  char* const address = IceComposeNetworkIdList(doorCount, doors);
  setenv("SESSION_MANAGER", address, 1);
  std::free(address);
}

void Session::State::Serve() {
  while (!isOver) {
    if (logsOut.exchange(false))
      for (const SmsConn program : programs) SmsSaveYourself(program, SmSaveBoth, True, SmInteractStyleAny, False);

    std::vector<pollfd> news;
    for (const IceConn connection : connections) news.push_back({IceConnectionNumber(connection), POLLIN, 0});
    for (int i = 0; i < doorCount; ++i) news.push_back({IceGetListenConnectionNumber(doors[i]), POLLIN, 0});
    poll(news.data(), news.size(), 20);

    const std::vector<IceConn> known = connections;
    for (size_t i = 0; i < news.size(); ++i) {
      if (!news[i].revents) continue;
      IceAcceptStatus status;
      if (i >= known.size())
        connections.push_back(IceAcceptConnection(doors[i - known.size()], &status));
      else if (IceProcessMessages(known[i], nullptr, nullptr) == IceProcessMessagesIOError)
        Forget(known[i]);
    }
  }
}

void Session::State::Forget(IceConn connection) {
  std::erase_if(programs, [&](SmsConn program) {
    const bool isGone = SmsGetIceConnection(program) == connection;
    if (isGone) SmsCleanUp(program);
    return isGone;
  });
  std::erase(connections, connection);
  IceSetShutdownNegotiation(connection, False);
  IceCloseConnection(connection);
}

Session::Session() : state_(std::make_unique<State>()) {
  state_->Open();
  thread_ = std::thread([this] { state_->Serve(); });
}

Session::~Session() {
  state_->isOver = true;
  thread_.join();
  unsetenv("SESSION_MANAGER");
  IceFreeListenObjs(state_->doorCount, state_->doors);
}

void Session::LogOut() {
  state_->answer = kNone;
  state_->logsOut = true;
}

Session::Answer Session::GetAnswer() const {
  return state_->answer;
}
