#pragma once

#include <string>

namespace Tallow {

// Without it the server gives its texts in English.
class IPlayerLanguage {
  public:
    virtual const std::string& CurrentLocale() const = 0;  // such as "ru-RU"
};

}  // namespace Tallow
