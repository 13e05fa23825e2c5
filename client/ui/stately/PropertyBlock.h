#pragma once

#include <string>
#include <variant>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "engine/core/Ref.h"

namespace Tallow {

enum class PropertyType { String, Int, Float, Boolean, Object };

// A named value. Whole numbers and truth values are held as the number.
struct Property {
    std::string Name;
    PropertyType Type = PropertyType::String;
    std::string StringValue;
    float NumberValue = 0;
    Engine::Ref<Engine::SceneObject> ObjectValue;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Name", &T::Name)("Type", &T::Type);
        f("StringValue", &T::StringValue)("NumberValue", &T::NumberValue)("ObjectValue", &T::ObjectValue);
    }

    int32_t AsInt() const;
    bool AsBool() const { return NumberValue > 0; }
    void Apply(const Property& theirs);  // takes the value that its own type uses
};

// The values that all states of one tree share. A property keeps the type that it was first given.
class PropertyBlock {
  public:
    using Value = std::variant<std::string, int32_t, float, bool, Engine::Ref<Engine::SceneObject>>;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Properties", &T::_properties);
    }

    const Property* GetProperty(std::string_view name) const;
    Property& GetOrCreateProperty(std::string_view name, PropertyType type);
    void SetProperty(std::string_view name, const Value& value);
    void AddProperty(Property property);  // at the end, in place of one of its name
    void ClearProperty(std::string_view name);
    void Apply(const PropertyBlock& other);

  private:
    std::vector<Property> _properties;
};

// A state or a behaviour. The fields that it marks are filled from the tree's block whenever it starts
// loading, and it is entered anew on the way to another state if they no longer match.
class InjectableBehaviour : public Larkhill::GameComponent {
  public:
    void Inject(const PropertyBlock& block);  // logs a required property that is missing
    bool IsInjectedPropertyDifferent(const PropertyBlock& block) const;

  protected:
    using FieldPointer =
        std::variant<std::string*, int32_t*, float*, bool*, Engine::Ref<Engine::SceneObject>*>;

    void MarkInjectable(std::string_view propertyName, FieldPointer field,
                        bool isRequired);  // in the constructor

  private:
    struct InjectableField {
        std::string name;
        FieldPointer field;
        bool isRequired;
    };

    std::vector<InjectableField> _injectableFields;
};

}  // namespace Tallow
