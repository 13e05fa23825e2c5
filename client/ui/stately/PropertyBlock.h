#pragma once

#include <string>
#include <variant>
#include <vector>

#include "client/foundation/injection/GameComponent.h"
#include "engine/core/Ref.h"

namespace Tallow {

enum class PropertyType { String, Int, Float, Boolean, Object };

// A named value. Ints and bools are stored in NumberValue.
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
    void Apply(const Property& theirs);  // copies only the value for this property's Type
};

// The values that all states of one tree share. SetProperty and Apply don't change the type of a property.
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
    void AddProperty(Property property);  // replaces a property of the same name
    void ClearProperty(std::string_view name);
    void Apply(const PropertyBlock& other);

  private:
    std::vector<Property> _properties;
};

// The base of states and behaviours. Fields that a derived class marks by MarkInjectable get their values
// from the tree's PropertyBlock whenever the state starts loading. A state whose marked fields no longer
// match the PropertyBlock is entered again, even if the navigation only leads to a state below it.
class InjectableBehaviour : public Larkhill::GameComponent {
  public:
    void Inject(const PropertyBlock& block);  // logs a required property that is missing
    bool IsInjectedPropertyDifferent(const PropertyBlock& block) const;

  protected:
    using FieldPointer =
        std::variant<std::string*, int32_t*, float*, bool*, Engine::Ref<Engine::SceneObject>*>;

    // Lets `field` get its value from the property with this name. Call it only in the constructor.
    void MarkInjectable(std::string_view propertyName, FieldPointer field, bool isRequired);

  private:
    struct InjectableField {
        std::string name;
        FieldPointer field;
        bool isRequired;
    };

    std::vector<InjectableField> _injectableFields;
};

}  // namespace Tallow
