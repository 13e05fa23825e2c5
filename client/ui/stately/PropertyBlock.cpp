#include "client/ui/stately/PropertyBlock.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "client/ui/core/UINumbers.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/math/Scalar.h"

namespace Tallow {

namespace {

// Returns the property's value for a field of this type.
template <class Field>
Field ValueFor(const Property& property) {
    if constexpr (std::is_same_v<Field, std::string>) return property.StringValue;
    if constexpr (std::is_same_v<Field, int32_t>) return property.AsInt();
    if constexpr (std::is_same_v<Field, float>) return property.NumberValue;
    if constexpr (std::is_same_v<Field, bool>) return property.AsBool();
    if constexpr (Engine::IsRef<Field>) return property.ObjectValue;
}

template <class Field>
bool Matches(const Field& field, const Property* property) {
    // A missing property matches an empty text or reference, but no number.
    if (!property) return !std::is_arithmetic_v<Field> && field == Field();
    if constexpr (std::is_same_v<Field, float>) return Engine::Approximately(field, property->NumberValue);
    return field == ValueFor<Field>(*property);
}

}  // namespace

int32_t Property::AsInt() const { return UINumbers::ToInt(NumberValue); }

void Property::Apply(const Property& theirs) {
    if (Type == PropertyType::String)
        StringValue = theirs.StringValue;
    else if (Type == PropertyType::Object)
        ObjectValue = theirs.ObjectValue;
    else
        NumberValue = theirs.NumberValue;
}

const Property* PropertyBlock::GetProperty(std::string_view name) const {
    auto found = std::ranges::find(_properties, name, &Property::Name);
    return found == _properties.end() ? nullptr : &*found;
}

Property& PropertyBlock::GetOrCreateProperty(std::string_view name, PropertyType type) {
    auto found = std::ranges::find(_properties, name, &Property::Name);
    return found != _properties.end() ? *found : _properties.emplace_back(Property{std::string(name), type});
}

void PropertyBlock::SetProperty(std::string_view name, const Value& value) {
    // PropertyType has the same order as the types of Value.
    Property& property = GetOrCreateProperty(name, static_cast<PropertyType>(value.index()));
    std::visit(
        [&]<class Kind>(const Kind& held) {
            if constexpr (std::is_same_v<Kind, std::string>) property.StringValue = held;
            if constexpr (std::is_arithmetic_v<Kind>) property.NumberValue = static_cast<float>(held);
            if constexpr (Engine::IsRef<Kind>) property.ObjectValue = held;
        },
        value);
}

void PropertyBlock::AddProperty(Property property) {
    ClearProperty(property.Name);
    _properties.push_back(std::move(property));
}

void PropertyBlock::ClearProperty(std::string_view name) {
    auto found = std::ranges::find(_properties, name, &Property::Name);
    if (found != _properties.end()) _properties.erase(found);
}

void PropertyBlock::Apply(const PropertyBlock& other) {
    for (const Property& theirs : other._properties)
        GetOrCreateProperty(theirs.Name, theirs.Type).Apply(theirs);
}

void InjectableBehaviour::MarkInjectable(std::string_view propertyName, FieldPointer field, bool isRequired) {
    _injectableFields.push_back({std::string(propertyName), field, isRequired});
}

void InjectableBehaviour::Inject(const PropertyBlock& block) {
    for (const InjectableField& marked : _injectableFields) {
        if (const Property* property = block.GetProperty(marked.name))
            std::visit([&]<class Field>(Field* field) { *field = ValueFor<Field>(*property); }, marked.field);
        else if (marked.isRequired)
            TallowLog::Error(LogCategory::Ui, Object().Path() + " lacks the property " + marked.name, this);
    }
}

bool InjectableBehaviour::IsInjectedPropertyDifferent(const PropertyBlock& block) const {
    return std::ranges::any_of(_injectableFields, [&](const InjectableField& marked) {
        return !std::visit([&](auto* field) { return Matches(*field, block.GetProperty(marked.name)); },
                           marked.field);
    });
}

}  // namespace Tallow
