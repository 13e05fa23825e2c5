#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/foundation/util/Uri.h"

namespace Tallow {

class INamedValueService;

// Returns the addresses of the game server's endpoints. An endpoint is named by its key in NamedStrings, and
// keeps its first address until the next boot or ClearCachedUris.
class ServerApiUriProvider final : public Larkhill::Object {
    INJECTABLE();

  public:
    Uri GetBaseUri() const;
    Uri GetUri(std::string_view nameOfEndpoint);
    Uri GetUri(std::string_view nameOfEndpoint, std::string_view paramToAppend);  // appends one path segment
    void ClearCachedUris() { _lazilyCreatedUris.clear(); }

  private:
    const INamedValueService* _namedValueService = nullptr;
    StringMap<Uri> _lazilyCreatedUris;
};

}  // namespace Tallow
