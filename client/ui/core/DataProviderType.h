#pragma once

#include <memory>
#include <typeinfo>

#include "client/foundation/text/InternedString.h"

namespace Engine {
class AuthoredValue;
}

namespace Tallow {

class UIDataProviderBase;

// Refers to a class of data providers, so that a screen can list the providers that it needs. JSON files name
// the class, which must be registered by AUTHORED(ThatClass, UIDataProviderBase).
class DataProviderType {
  public:
    using Factory = std::unique_ptr<UIDataProviderBase> (*)();

    DataProviderType() = default;
    template <class T>
    static DataProviderType Of() {
        static const DataProviderType type(
            typeid(T), []() -> std::unique_ptr<UIDataProviderBase> { return std::make_unique<T>(); });
        return type;
    }

    void ReadFrom(const Engine::AuthoredValue& value);

    const std::string& Name() const { return _name.ToString(); }
    Factory Make() const { return _make; }
    explicit operator bool() const { return _make; }
    bool operator==(const DataProviderType& other) const { return _name == other._name; }

  private:
    DataProviderType(const std::type_info& type, Factory make);

    Vantor::Text::InternedString _name;
    Factory _make = nullptr;
};

}  // namespace Tallow
