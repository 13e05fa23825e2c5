#include "server/HttpListener.h"

#include <event2/buffer.h>
#include <event2/bufferevent.h>
#include <event2/event.h>
#include <event2/http.h>
#include <event2/keyvalq_struct.h>
#include <event2/thread.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <algorithm>
#include <csignal>
#include <limits>
#include <stdexcept>
#include <utility>

namespace GameServer {
namespace {

constexpr int kLargestRequest = 4 << 20;
constexpr size_t kMostSilent = 32;

event_base* NewEventBase() {
    [[maybe_unused]] static const int once = evthread_use_pthreads();
    return event_base_new();
}

void HangUp(bufferevent* connection) { shutdown(bufferevent_getfd(connection), SHUT_RDWR); }

bufferevent* ConnectionOf(evhttp_request* wire) {
    return evhttp_connection_get_bufferevent(evhttp_request_get_connection(wire));
}

// True if evhttp has closed the connection. When evhttp closes a connection, it removes the connection's
// callbacks, so this function checks whether there still is one.
bool IsClosed(bufferevent* connection) {
    bufferevent_event_cb onEvent = nullptr;
    bufferevent_getcb(connection, nullptr, nullptr, &onEvent, nullptr);
    return !onEvent;
}

Request ReadRequest(evhttp_request* wire) {
    Request request;
    request.method = evhttp_request_get_command(wire) == EVHTTP_REQ_GET ? "GET" : "POST";

    const evhttp_uri* uri = evhttp_request_get_evhttp_uri(wire);
    if (const char* path = evhttp_uri_get_path(uri)) request.path = path + (path[0] == '/');
    evkeyvalq query{};
    if (const char* text = evhttp_uri_get_query(uri); text && evhttp_parse_query_str(text, &query) == 0) {
        for (const evkeyval* pair = query.tqh_first; pair; pair = pair->next.tqe_next)
            request.query[pair->key] = pair->value;
        evhttp_clear_headers(&query);
    }

    for (const evkeyval* header = evhttp_request_get_input_headers(wire)->tqh_first; header;
         header = header->next.tqe_next) {
        std::string name = header->key;
        for (char& letter : name)
            letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        request.headers[name] = header->value;
    }

    evbuffer* body = evhttp_request_get_input_buffer(wire);
    request.body.resize(evbuffer_get_length(body));
    evbuffer_remove(body, request.body.data(), request.body.size());
    return request;
}

void SendReply(evhttp_request* wire, HttpListener::Reply reply) {
    Response& response = reply.response;
    if (reply.delivery == Delivery::Cut) {
        response.headers["Content-Length"] = std::to_string(std::max<size_t>(response.body.size(), 1));
        response.body.resize(response.body.size() / 2);
    } else if (reply.delivery == Delivery::Dropped) {
        HangUp(ConnectionOf(wire));
    }
    response.headers["Connection"] = "close";
    for (const auto& [name, value] : response.headers)
        evhttp_add_header(evhttp_request_get_output_headers(wire), name.c_str(), value.c_str());
    evbuffer_add(evhttp_request_get_output_buffer(wire), response.body.data(), response.body.size());
    evhttp_send_reply(wire, response.status, nullptr, nullptr);
}

}  // namespace

HttpListener::HttpListener(Handler handler, std::chrono::milliseconds longestSilence)
    : _handler(std::move(handler)),
      _base(NewEventBase(), event_base_free),
      _http(evhttp_new(_base.get()), evhttp_free),
      _sendDue(
          event_new(
              _base.get(), -1, 0,
              [](evutil_socket_t, short, void* self) { static_cast<HttpListener*>(self)->SendDue(); }, this),
          event_free) {
    evhttp_set_allowed_methods(_http.get(), EVHTTP_REQ_GET | EVHTTP_REQ_POST);
    evhttp_set_max_headers_size(_http.get(), kLargestRequest);
    evhttp_set_max_body_size(_http.get(), kLargestRequest);
    const timeval silence{longestSilence.count() / 1000, longestSilence.count() % 1000 * 1000};
    evhttp_set_timeout_tv(_http.get(), &silence);
    evhttp_set_bevcb(
        _http.get(), [](event_base*, void* self) { return static_cast<HttpListener*>(self)->OnConnection(); },
        this);
    evhttp_set_gencb(
        _http.get(),
        [](evhttp_request* wire, void* self) { static_cast<HttpListener*>(self)->OnRequest(wire); }, this);

    evhttp_bound_socket* socket = evhttp_bind_socket_with_handle(_http.get(), "127.0.0.1", 0);
    if (!socket) throw std::runtime_error("The local server cannot listen on 127.0.0.1");
    sockaddr_in address{};
    socklen_t length = sizeof address;
    getsockname(evhttp_bound_socket_get_fd(socket), reinterpret_cast<sockaddr*>(&address), &length);
    _port = ntohs(address.sin_port);

    _thread = std::thread([this] { Run(); });
}

HttpListener::~HttpListener() {
    event_base_loopexit(_base.get(), nullptr);
    _thread.join();
}

void HttpListener::Run() {
    // Blocks all signals: they are for the main thread, and SIGPIPE would end the program when a client
    // disconnects.
    sigset_t all;
    sigfillset(&all);
    pthread_sigmask(SIG_BLOCK, &all, nullptr);

    event_base_dispatch(_base.get());
    // Frees the requests that are still waiting. Their responses are not sent, because the event loop has ended.
    _areHeldReleased = true;
    _stepsToPass = std::numeric_limits<int>::max();
    SendDue();
}

// Our own clients send their request at once. So if too many connections are silent, the oldest belongs to
// some other program, and is closed to make room for the new one.
bufferevent* HttpListener::OnConnection() {
    std::erase_if(_silent, [](const Connection& connection) { return IsClosed(connection.get()); });
    if (_silent.size() == kMostSilent) {
        HangUp(_silent.front().get());
        _silent.pop_front();
    }
    bufferevent* connection = bufferevent_socket_new(_base.get(), -1, 0);
    bufferevent_incref(connection);
    _silent.emplace_back(connection, [](bufferevent* ours) { bufferevent_decref(ours); });
    return connection;
}

void HttpListener::OnRequest(evhttp_request* wire) {
    std::erase_if(_silent, [&](const Connection& silent) { return silent.get() == ConnectionOf(wire); });
    Reply reply = _handler(ReadRequest(wire));
    if (reply.delivery != Delivery::HeldBack && reply.delay == 0) return SendReply(wire, std::move(reply));
    bufferevent_set_timeouts(ConnectionOf(wire), nullptr, nullptr);
    _waiting.push_back({wire, std::move(reply)});
    _waitingCount = _waiting.size();
}

void HttpListener::SendWaiting(int steps, bool areHeldReleased) {
    // ReleaseHeld must not return here, because OnRequest may be holding back a response at this moment.
    if (_waitingCount == 0 && !areHeldReleased) return;
    _stepsToPass = steps;
    _areHeldReleased = areHeldReleased;
    _isAsked = true;
    event_active(_sendDue.get(), 0, 0);
    _isAsked.wait(true);
}

void HttpListener::SendDue() {
    std::erase_if(_waiting, [this](Waiting& each) {
        Reply& reply = each.reply;
        reply.delay = std::max(0, reply.delay - _stepsToPass);
        const bool isDue = reply.delivery == Delivery::HeldBack ? _areHeldReleased : reply.delay == 0;
        if (isDue) SendReply(each.wire, std::move(reply));
        return isDue;
    });
    _waitingCount = _waiting.size();
    _isAsked = false;
    _isAsked.notify_all();
}

}  // namespace GameServer
