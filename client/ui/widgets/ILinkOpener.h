#pragma once

#include <string>

namespace Tallow {

// Opens what a link in a text names: a deeplink of the game, or a web address. False for anything else.
class ILinkOpener {
  public:
    virtual bool TryOpenLink(const std::string& uri) = 0;
};

}  // namespace Tallow
