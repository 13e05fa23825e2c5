#pragma once

#include <string>

namespace Tallow {

// Opens the target of a link in a text: a deeplink of the game, or a web address. Returns false for anything
// else.
class ILinkOpener {
  public:
    virtual bool TryOpenLink(const std::string& uri) = 0;
};

}  // namespace Tallow
