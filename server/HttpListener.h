#pragma once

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

// How an answer leaves.
enum class Delivery {
    Whole,
    HeldBack,  // until ReleaseHeld
    Cut,       // in the middle of its body
    Dropped,   // the connection closes without a word
};

// Listens on a free port of 127.0.0.1, with one thread, on which it calls the handler. Each connection
// carries one request: on a reused one a client may repeat a dropped request unseen. Other programs may
// connect as well, but not use up our files.
class HttpListener {
  public:
    struct Reply {
        Response response;
        Delivery delivery = Delivery::Whole;
    };
    using Handler = std::function<Reply(const Request&)>;

    // Who says nothing for so long is hung up on. It throws if it cannot listen.
    explicit HttpListener(Handler handler,
                          std::chrono::milliseconds longestSilence = std::chrono::seconds(20));
    ~HttpListener();

    int Port() const { return _port; }
    void ReleaseHeld();  // from any thread

  private:
    template <class T>
    using Handle = std::unique_ptr<T, void (*)(T*)>;

    using Connection = Handle<bufferevent>;

    void Run();
    bufferevent* OnConnection();
    void OnRequest(evhttp_request* wire);
    void SendHeld();

    Handler _handler;
    Handle<event_base> _base;
    Handle<evhttp> _http;
    Handle<event> _release;
    int _port = 0;
    std::vector<std::pair<evhttp_request*, Response>> _held;
    std::deque<Connection> _silent;  // those that have yet to send their request, the oldest first
    std::thread _thread;
};

}  // namespace GameServer
