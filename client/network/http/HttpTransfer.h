#pragma once

#include <curl/curl.h>

#include <cstdio>

#include "client/network/http/NetworkRequest.h"

namespace Tallow {

// One attempt to send a request with libcurl. The object is created on the main thread, and from then on used
// only on the thread of HttpClient.
class HttpTransfer {
  public:
    HttpTransfer(const NetworkRequest& request, const RequestHeaders& headers,
                 const std::optional<Uri>& proxy);
    HttpTransfer(const HttpTransfer&) = delete;
    ~HttpTransfer();

    CURL* Handle() const { return _handle; }
    int64_t BytesSoFar() const { return _bytesSoFar; }
    int64_t BytesExpected() const;  // 0 while the length is unknown

    bool Begin();  // false if the file of a download cannot be created
    NetworkResponse Finish(CURLcode result);

  private:
    static size_t OnHeader(char* text, size_t, size_t length, void* self);
    static size_t OnBody(char* bytes, size_t, size_t length, void* self);

    void SetHeaders(const RequestHeaders& headers);
    HttpKitException ExceptionOf(CURLcode result) const;
    std::string TemporaryPath() const { return _destination + "~wip"; }
    void KeepOrDropFile();

    CURL* _handle;
    curl_slist* _headers = nullptr;
    char _errorText[CURL_ERROR_SIZE] = {};
    std::string _destination;
    std::FILE* _file = nullptr;
    const int64_t _maxBytes;
    int64_t _bytesSoFar = 0;
    NetworkResponse _response;
};

}  // namespace Tallow
