#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <functional>
#include <memory>
#include <thread>
#include <vector>

#include "server/HttpMessage.h"

struct bufferevent;
struct event;
struct event_base;
struct evhttp;
struct evhttp_request;

namespace GameServer {

// How a response is sent.
enum class Delivery {
    Whole,
    HeldBack,  // the response is sent when ReleaseHeld is called
    Cut,       // the connection is closed in the middle of the body
    Dropped,   // the connection is closed without a response
};

// Listens on a free port of 127.0.0.1, and calls the handler on a thread of its own. Each connection carries
// only one request, because on a reused connection a client may silently repeat a request that was dropped.
// Other programs can connect too, so there is a limit for connections that have not sent a request: they must
// not use up our file descriptors.
class HttpListener {
  public:
    struct Reply {
        Response response;
        Delivery delivery = Delivery::Whole;
        int delay = 0;  // until the response is sent, in steps of PassTime
    };
    using Handler = std::function<Reply(const Request&)>;

    // Closes a connection whose request stalls for longestSilence. Throws if it cannot open a port.
    explicit HttpListener(Handler handler,
                          std::chrono::milliseconds longestSilence = std::chrono::seconds(20));
    ~HttpListener();

    int Port() const { return _port; }
    // Call ReleaseHeld and PassTime on the same thread. They return when the responses that are due are on
    // their way.
    void ReleaseHeld() { SendWaiting(0, true); }
    void PassTime(int steps) { SendWaiting(steps, false); }
    size_t WaitingCount() const { return _waitingCount; }  // the number of responses that are not sent yet

  private:
    template <class T>
    using Handle = std::unique_ptr<T, void (*)(T*)>;

    using Connection = Handle<bufferevent>;
    struct Waiting {
        evhttp_request* wire;
        Reply reply;
    };

    void Run();
    bufferevent* OnConnection();
    void OnRequest(evhttp_request* wire);
    void SendWaiting(int steps, bool areHeldReleased);
    void SendDue();

    Handler _handler;
    Handle<event_base> _base;
    Handle<evhttp> _http;
    Handle<event> _sendDue;  // calls SendDue on _thread
    int _port = 0;
    // SendWaiting sets these three fields for SendDue, which sets _isAsked to false when it is done.
    int _stepsToPass = 0;
    bool _areHeldReleased = false;
    std::atomic<bool> _isAsked = false;

    std::atomic<size_t> _waitingCount = 0;
    std::vector<Waiting> _waiting;
    std::deque<Connection> _silent;  // connections that have not sent their request yet, oldest first
    std::thread _thread;
};

}  // namespace GameServer
