#pragma once

#include <cstdint>
#include <string>

namespace Engine {
template <class T>
class FieldList;
}

namespace Tallow {

// An enumeration value in a content file. To compare two such values, compare only `Value`.
struct EnumValue {
    std::string EnumType;
    int32_t Value = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("EnumType", &T::EnumType)("Value", &T::Value);
    }
};

}  // namespace Tallow
