#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Tallow {

enum class ResponseStatus { Success, Fail, Aborted };

// Why a transfer broke off.
struct HttpKitException {
    std::string TypeName;
    std::string SocketError;  // such as "ECONNREFUSED"; empty if the system reported nothing
    std::string Message;

    std::string ToString() const;
};

using ResponseHeaders = std::map<std::string, std::vector<std::string>, std::less<>>;  // names in lower case

// The result of one attempt to send a request.
struct NetworkResponse {
    static constexpr int32_t IncompleteResponseHttpStatusCode = -1;

    ResponseStatus Status = ResponseStatus::Fail;
    int32_t HttpResponseCode = IncompleteResponseHttpStatusCode;
    std::string Body;
    ResponseHeaders Headers;
    std::optional<HttpKitException> Exception;
    bool IsTimedOut = false;  // if true, Exception is empty
};

}  // namespace Tallow
