#include "client/network/http/HttpTransfer.h"

#include <algorithm>
#include <cstring>

namespace Tallow {
namespace {

std::string_view WithoutBlanks(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n");
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

bool IsLoopback(const std::string& host) {
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

}  // namespace

HttpTransfer::HttpTransfer(const NetworkRequest& request, const RequestHeaders& headers,
                           const std::optional<Uri>& proxy)
    : _handle(curl_easy_init()),
      _destination(request.FullDestinationPath),
      _maxBytes(request.MaxResponseBytes) {
    curl_easy_setopt(_handle, CURLOPT_URL, request.Uri.ToString().c_str());
    curl_easy_setopt(_handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(_handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(_handle, CURLOPT_FOLLOWLOCATION, long{request.RedirectLimit != 0});
    curl_easy_setopt(_handle, CURLOPT_MAXREDIRS,
                     long{request.RedirectLimit < 0 ? 30 : request.RedirectLimit});
    if (proxy) {
        curl_easy_setopt(_handle, CURLOPT_PROXY, proxy->ToString().c_str());
        curl_easy_setopt(_handle, CURLOPT_NOPROXY, "");
    } else if (IsLoopback(request.Uri.Host())) {
        curl_easy_setopt(_handle, CURLOPT_NOPROXY, "*");
    }
    curl_easy_setopt(_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(_handle, CURLOPT_TIMEOUT_MS,
                     static_cast<long>(request.RequestTimeout.TotalMilliseconds()));
    curl_easy_setopt(_handle, CURLOPT_CONNECTTIMEOUT_MS,
                     static_cast<long>(request.ConnectTimeout.TotalMilliseconds()));
    if (request.RequestTimeout == TimeSpan()) {
        curl_easy_setopt(_handle, CURLOPT_LOW_SPEED_LIMIT, 1L);  // in bytes a second
        curl_easy_setopt(_handle, CURLOPT_LOW_SPEED_TIME,
                         static_cast<long>(request.SilenceTimeout.TotalSeconds()));
    }
    curl_easy_setopt(_handle, CURLOPT_ERRORBUFFER, _errorText);
    curl_easy_setopt(_handle, CURLOPT_HEADERFUNCTION, &OnHeader);
    curl_easy_setopt(_handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(_handle, CURLOPT_WRITEFUNCTION, &OnBody);
    curl_easy_setopt(_handle, CURLOPT_WRITEDATA, this);

    const std::string payload = request.Payload.value_or("");
    if (request.Method == HttpMethod::Post || !payload.empty()) {
        curl_easy_setopt(_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(payload.size()));
        curl_easy_setopt(_handle, CURLOPT_COPYPOSTFIELDS, payload.data());
        if (request.Method == HttpMethod::Get) curl_easy_setopt(_handle, CURLOPT_CUSTOMREQUEST, "GET");
    }
    SetHeaders(headers);
}

// To libcurl, "Name:" means that the header is not sent, and "Name;" that it is sent empty.
void HttpTransfer::SetHeaders(const RequestHeaders& headers) {
    _headers = curl_slist_append(_headers, "Expect:");
    if (!headers.contains("Content-Type")) _headers = curl_slist_append(_headers, "Content-Type:");
    for (const auto& [name, value] : headers) {
        std::string line = value.empty() ? name + ";" : name + ": " + value;
        // Removes line breaks. A value may come from a server, and with a line break it could add another
        // header.
        std::erase_if(line, [](char character) { return character == '\r' || character == '\n'; });
        _headers = curl_slist_append(_headers, line.c_str());
    }
    curl_easy_setopt(_handle, CURLOPT_HTTPHEADER, _headers);
}

HttpTransfer::~HttpTransfer() {
    if (_file) KeepOrDropFile();
    curl_easy_cleanup(_handle);
    curl_slist_free_all(_headers);
}

int64_t HttpTransfer::BytesExpected() const {
    curl_off_t length = 0;
    curl_easy_getinfo(_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return std::max<int64_t>(length, 0);
}

bool HttpTransfer::Begin() {
    if (_destination.empty()) return true;
    std::remove(_destination.c_str());
    _file = std::fopen(TemporaryPath().c_str(), "wb");
    return _file;
}

size_t HttpTransfer::OnHeader(char* text, size_t, size_t length, void* self) {
    ResponseHeaders& headers = static_cast<HttpTransfer*>(self)->_response.Headers;
    const std::string_view line(text, length);
    if (line.starts_with("HTTP/")) {
        headers.clear();  // removes the headers of a redirect's response
    } else if (const size_t colon = line.find(':'); colon != line.npos) {
        std::string name(line.substr(0, colon));
        for (char& letter : name)
            letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        headers[name].emplace_back(WithoutBlanks(line.substr(colon + 1)));
    }
    return length;
}

size_t HttpTransfer::OnBody(char* bytes, size_t, size_t length, void* self) {
    auto& transfer = *static_cast<HttpTransfer*>(self);
    transfer._bytesSoFar += static_cast<int64_t>(length);
    if (transfer._bytesSoFar > transfer._maxBytes) return 0;
    if (transfer._file) return std::fwrite(bytes, 1, length, transfer._file);
    transfer._response.Body.append(bytes, length);
    return length;
}

NetworkResponse HttpTransfer::Finish(CURLcode result) {
    if (result == CURLE_OK) {
        long code = 0;
        curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &code);
        _response.HttpResponseCode = static_cast<int32_t>(code);
        if ((code >= 200 && code <= 299) || code == 304) _response.Status = ResponseStatus::Success;
    } else {
        _response = {};  // an incomplete answer is dropped
        _response.IsTimedOut = result == CURLE_OPERATION_TIMEDOUT;
        if (!_response.IsTimedOut) _response.Exception = ExceptionOf(result);
    }
    if (_file) KeepOrDropFile();
    return std::move(_response);
}

HttpKitException HttpTransfer::ExceptionOf(CURLcode result) const {
    if (_bytesSoFar > _maxBytes)
        return {"TransferException", "", "The answer is longer than " + std::to_string(_maxBytes) + " bytes"};
    const std::string message = _errorText[0] ? _errorText : curl_easy_strerror(result);
    long systemError = 0;
    curl_easy_getinfo(_handle, CURLINFO_OS_ERRNO, &systemError);
    if (const char* name = systemError ? strerrorname_np(static_cast<int>(systemError)) : nullptr)
        return {"SocketException", name, message};
    return {"TransferException", "", message};
}

void HttpTransfer::KeepOrDropFile() {
    const bool isWritten = std::fclose(std::exchange(_file, nullptr)) == 0;
    if (_response.Status == ResponseStatus::Success) {
        if (isWritten && std::rename(TemporaryPath().c_str(), _destination.c_str()) == 0) return;
        _response.Status = ResponseStatus::Fail;
    }
    std::remove(TemporaryPath().c_str());
}

}  // namespace Tallow
