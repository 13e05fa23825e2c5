#include "client/network/http/NetworkResponse.h"

namespace Tallow {

std::string HttpKitException::ToString() const {
    return TypeName + (SocketError.empty() ? "" : " (code: " + SocketError + ")") + ": " + Message;
}

}  // namespace Tallow
