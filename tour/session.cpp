/*
 * Plays the session manager of a desktop, so that programs can be asked to end as at a logout. The
 * constructor opens the listeners and publishes their address in SESSION_MANAGER, so programs
 * started afterwards can connect; a thread then serves them. LogOut only sets a flag, which the
 * thread turns into a request to each connected program. Their replies arrive as callbacks on that
 * thread and set the answer that GetAnswer reads.
 */
#include "tour/session.h"

#include <X11/SM/SMlib.h>
#include <poll.h>

#include <atomic>
#include <cstdlib>
#include <vector>

// Shared by the two threads. The atomic members may be used by both while the thread runs; the
// lists and listeners belong to the serving thread between Open and the join in the destructor.
struct Session::State {
  std::atomic<bool> logsOut = false, isOver = false;
  std::atomic<Answer> answer = kNone;
  std::vector<SmsConn> programs;
  std::vector<IceConn> connections;
  IceListenObj* listeners = nullptr;
  int listenerCount = 0;

  void Open();
  void Serve();
  void Remove(IceConn connection);
};

namespace {

Bool AcceptUser(char*) {  // accepts every program of this user
  return True;
}

// A program that was in a session before brings its former id and keeps it; a new one gets "1".
// The former id is ours to free, and freeing null does nothing.
Status Register(SmsConn program, SmPointer, char* formerId) {
  char newId[] = "1";
  const Status joined = SmsRegisterClientReply(program, formerId ? formerId : newId);
  std::free(formerId);
  return joined;
}

// The callback receives ownership of the properties and of the array that holds them, so both are
// freed although nothing is stored.
void FreeProperties(SmsConn, SmPointer, int count, SmProp** properties) {
  for (int i = 0; i < count; ++i) SmFreeProperty(properties[i]);
  std::free(properties);
}

// Runs for each program that connects, and hands libSM the callbacks. They are plain functions
// without captures, so the session travels along as their data pointer.
Status AcceptProgram(SmsConn program, SmPointer session, unsigned long* wanted, SmsCallbacks* calls, char**) {
  static_cast<Session::State*>(session)->programs.push_back(program);
  *wanted = (SmsGetPropertiesProcMask << 1) - 1;  // all callbacks
  calls->register_client = {Register, session};
  // Permission to ask the user is given at once, without a queue for several programs.
  calls->interact_request = {[](SmsConn asking, SmPointer, int) { SmsInteract(asking); }, session};
  // Only a cancelled logout counts here. Otherwise the answer comes with save_yourself_done.
  calls->interact_done = {[](SmsConn asking, SmPointer self, Bool cancels) {
                            if (!cancels) return;
                            static_cast<Session::State*>(self)->answer = Session::kCancelled;
                            SmsShutdownCancelled(asking);
                          },
                          session};
  calls->save_yourself_request = {[](SmsConn, SmPointer, int, Bool, int, Bool, Bool) {}, session};
  calls->save_yourself_phase2_request = {[](SmsConn asking, SmPointer) { SmsSaveYourselfPhase2(asking); }, session};
  // A failed save leaves the answer as it is.
  calls->save_yourself_done = {[](SmsConn, SmPointer self, Bool succeeded) {
                                 if (succeeded) static_cast<Session::State*>(self)->answer = Session::kMayEnd;
                               },
                               session};
  calls->close_connection = {[](SmsConn leaving, SmPointer self, int count, char** reasons) {
                               SmFreeReasons(count, reasons);
                               static_cast<Session::State*>(self)->Remove(SmsGetIceConnection(leaving));
                             },
                             session};
  calls->set_properties = {FreeProperties, session};
  // The names are a list of strings like the reasons above, so the same function frees them.
  calls->delete_properties = {[](SmsConn, SmPointer, int count, char** names) { SmFreeReasons(count, names); },
                              session};
  calls->get_properties = {[](SmsConn asking, SmPointer) { SmsReturnProperties(asking, 0, nullptr); }, session};
  return True;
}

}  // namespace

// Runs before the thread starts. The address can be composed only once the listeners exist, and
// setenv copies it, so it can be freed.
void Session::State::Open() {
  char fault[256];
  SmsInitialize("Session", "1", AcceptProgram, this, AcceptUser, sizeof fault, fault);
  IceSetIOErrorHandler([](IceConn) {});  // the death of a program must not end this one
  IceListenForConnections(&listenerCount, &listeners, sizeof fault, fault);
  for (int i = 0; i < listenerCount; ++i) IceSetHostBasedAuthProc(listeners[i], AcceptUser);
  char* const address = IceComposeNetworkIdList(listenerCount, listeners);
  setenv("SESSION_MANAGER", address, 1);
  std::free(address);
}

void Session::State::Serve() {
  while (!isOver) {
    // Reads and clears the flag in one step, so one LogOut sends one round of requests.
    if (logsOut.exchange(false))
      for (const SmsConn program : programs) SmsSaveYourself(program, SmSaveBoth, True, SmInteractStyleAny, False);

    // Connections come first and listeners after them; the loop below tells them apart by index.
    // With 3 connections, event 3 belongs to listener 0.
    std::vector<pollfd> events;
    for (const IceConn connection : connections) events.push_back({IceConnectionNumber(connection), POLLIN, 0});
    for (int i = 0; i < listenerCount; ++i) events.push_back({IceGetListenConnectionNumber(listeners[i]), POLLIN, 0});
    // Waits at most 20 ms, so a logout or the end of the session is noticed even when no program
    // sends anything.
    poll(events.data(), events.size(), 20);

    // A copy, because accepting and removing change connections during the loop, while the indices
    // must go on matching events.
    const std::vector<IceConn> known = connections;
    for (size_t i = 0; i < events.size(); ++i) {
      if (!events[i].revents) continue;
      IceAcceptStatus status;
      if (i >= known.size())
        connections.push_back(IceAcceptConnection(listeners[i - known.size()], &status));
      else if (IceProcessMessages(known[i], nullptr, nullptr) == IceProcessMessagesIOError)
        Remove(known[i]);
    }
  }
}

// Cleans up the programs first, as they refer to the connection that is closed at the end. Without
// shutdown negotiation it closes at once, even if the other side is gone.
void Session::State::Remove(IceConn connection) {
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

// The thread must have ended before the listeners are freed, because it polls them. It sees isOver
// after its present round.
Session::~Session() {
  state_->isOver = true;
  thread_.join();
  unsetenv("SESSION_MANAGER");
  IceFreeListenObjs(state_->listenerCount, state_->listeners);
}

// Clears the old answer before raising the flag; the other way round, a quick reply could be wiped
// out.
void Session::LogOut() {
  state_->answer = kNone;
  state_->logsOut = true;
}

Session::Answer Session::GetAnswer() const {
  return state_->answer;
}
