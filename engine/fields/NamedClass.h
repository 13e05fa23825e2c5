#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/fields/Assets.h"
#include "engine/fields/FieldList.h"

namespace Engine {

// A class derived from Base that content files may name.
template <class Base>
struct NamedClass {
    std::unique_ptr<Base> (*make)();
    // Sets the object's fields. Does nothing unless Base is Asset.
    void (*read)(Base& object, const AuthoredValue& value);
    const std::type_info* type;

    static std::map<std::string, NamedClass, std::less<>>& All() {
        static std::map<std::string, NamedClass, std::less<>> all;
        return all;
    }
};

// Lets content files name the class T. Write this once in the source file of each component and of each
// data asset:
//
//     AUTHORED(Shelf);
//
// If T is neither a component nor a data asset, write AUTHORED(T, Base).
template <class T, class Base = std::conditional_t<std::derived_from<T, Component>, Component, Asset>>
struct Authored {
    Authored() {
        bool isNew;
        if constexpr (std::same_as<Base, Component>) {
            const ComponentType& type = ComponentType::Of<T>();
            isNew = ComponentType::Authored().emplace(type.name, &type).second;
        } else {
            NamedClass<Base> named = {
                []() -> std::unique_ptr<Base> { return std::make_unique<T>(); },
                []([[maybe_unused]] Base& object, [[maybe_unused]] const AuthoredValue& value) {
                    if constexpr (std::same_as<Base, Asset>) ReadField(static_cast<T&>(object), value);
                },
                &typeid(T)};
            isNew = NamedClass<Base>::All().emplace(TypeName(typeid(T)), named).second;
        }
        if (!isNew) throw std::logic_error("Content files know two classes as " + TypeName(typeid(T)));
    }
};

#define AUTHORED(...) AUTHORED_NUMBERED(__COUNTER__, __VA_ARGS__)
#define AUTHORED_NUMBERED(number, ...) AUTHORED_AS(number, __VA_ARGS__)
#define AUTHORED_AS(number, ...) static const ::Engine::Authored<__VA_ARGS__> authored##number

// A field that names a class derived from Base.
template <class Base>
class ClassName {
  public:
    // Returns an empty ClassName if content files know no such class.
    static ClassName Find(std::string_view name) {
        auto found = NamedClass<Base>::All().find(name);
        ClassName result;
        if (found != NamedClass<Base>::All().end()) result._class = &found->second;
        return result;
    }

    void ReadFrom(const AuthoredValue& value) {
        *this = Find(value.Text());
        if (!_class) value.Fail("there is no class " + value.Text());
    }

    explicit operator bool() const { return _class; }
    std::unique_ptr<Base> Make() const { return _class->make(); }
    std::string Name() const { return _class ? TypeName(*_class->type) : ""; }

    bool operator==(const ClassName&) const = default;

  private:
    const NamedClass<Base>* _class = nullptr;
};

}  // namespace Engine
