#pragma once

#include <string>

namespace Tallow {

// The language in which the server sends its texts. If no module binds this interface, the texts are in
// English.
class IPlayerLanguage {
  public:
    virtual const std::string& CurrentLocale() const = 0;  // such as "ru-RU"
};

}  // namespace Tallow
