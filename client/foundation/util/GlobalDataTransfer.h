#pragma once

#include <any>
#include <optional>
#include <unordered_map>
#include <utility>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// Passes objects from one screen to the next: at most one object of each type.
class IGlobalDataTransfer {
  public:
    // Stores the object for ReceiveData. If an object of the same type is still stored, replaces it.
    template <class T>
    void GiveData(T data) {
        Slot(Larkhill::KeyOf<T>) = std::move(data);
    }

    // Returns the stored object of type T, and removes it from the store. Returns nullopt if no object of
    // this type is stored.
    template <class T>
    std::optional<T> ReceiveData() {
        std::any data = std::exchange(Slot(Larkhill::KeyOf<T>), std::any());
        return data.has_value() ? std::optional(std::any_cast<T>(std::move(data))) : std::nullopt;
    }

    template <class T>
    void ClearData() {
        Slot(Larkhill::KeyOf<T>).reset();
    }

  protected:
    virtual std::any& Slot(Larkhill::TypeKey type) = 0;
};

class TallowGlobalDataTransfer final : public Larkhill::Object, public IGlobalDataTransfer {
    std::any& Slot(Larkhill::TypeKey type) override { return _data[type]; }

    std::unordered_map<Larkhill::TypeKey, std::any> _data;
};

}  // namespace Tallow
