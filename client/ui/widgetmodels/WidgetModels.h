#pragma once

// Simple groups of properties, for widgets that are bound by a property's name. They don't belong to the tree
// of models, and report each change at once.

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "client/ui/core/Listeners.h"

namespace Engine {
struct Sprite;
}

namespace Vantor::UI::Models {

class PropertyChangeBase {
  public:
    Tallow::Listeners<std::string_view> PropertyChanged;
};

// A member of a model. Whenever it gets another value, it reports its name to the model's listeners.
template <class T>
class Property {
  public:
    Property(PropertyChangeBase* model, std::string_view name, T value = {})
        : _model(*model), _name(name), _value(std::move(value)) {}

    const T& Get() const { return _value; }
    void Set(T value) {
        if (value != _value) Store(std::move(value));
    }

  protected:
    void Store(T value) {
        _value = std::move(value);
        _model.PropertyChanged(_name);
    }

  private:
    PropertyChangeBase& _model;
    std::string_view _name;
    T _value;
};

using SpritePointer = std::shared_ptr<const Engine::Sprite>;
using SpriteProperty = Property<SpritePointer>;

struct ButtonModel : PropertyChangeBase {
    Property<std::optional<std::string>> Text{this, "Text"};
    SpriteProperty Icon{this, "Icon"};
};

struct DropdownOptionModel {
    std::string Text;
    SpritePointer Image;
};

struct ExtendedDropdownItemModel : PropertyChangeBase {
    Property<std::string> OptionText{this, "OptionText"};
    SpriteProperty BackgroundImage{this, "BackgroundImage"};
    SpriteProperty CheckmarkImage{this, "CheckmarkImage"};
    SpriteProperty IconImage{this, "IconImage"};
};

struct InputFieldModel : PropertyChangeBase {
    Property<std::string> TextEntry{this, "TextEntry"};
    Property<std::string> PlaceholderText{this, "PlaceholderText"};
    SpriteProperty BackgroundSprite{this, "BackgroundSprite"};
    Property<int32_t> CharacterLimit{this, "CharacterLimit"};
};

template <class T>
struct GenericProgressBarModel : PropertyChangeBase {
    // A value that is limited to the maximum when it is set, but not when the maximum is lowered.
    class CappedProperty : public Property<T> {
      public:
        explicit CappedProperty(GenericProgressBarModel* model)
            : Property<T>(model, "CurrentValue"), _max(model->MaxValue) {}

        void Set(T value) {
            if (value != this->Get()) this->Store(std::min(value, _max.Get()));
        }

      private:
        const Property<T>& _max;
    };

    Property<T> MaxValue{this, "MaxValue"};
    CappedProperty CurrentValue{this};
};

struct ProgressButtonModel : GenericProgressBarModel<int32_t> {
    SpriteProperty Icon{this, "ButtonIcon"};
};

struct SliderModel : PropertyChangeBase {
    SpriteProperty BackgroundSprite{this, "BackgroundSprite"};
    SpriteProperty HandleSprite{this, "HandleSprite"};
    SpriteProperty FillSprite{this, "FillSprite"};
    Property<float> MinValue{this, "MinValue"};
    Property<float> MaxValue{this, "MaxValue", 1};
    Property<float> CurrentValue{this, "CurrentValue"};
    Property<bool> WholeNumbersOnly{this, "WholeNumbersOnly"};
};

struct ToggleModel : PropertyChangeBase {
    SpriteProperty CheckMarkSprite{this, "CheckMarkSprite"};
    SpriteProperty BackgroundSprite{this, "BackgroundSprite"};
    Property<std::string> TextString{this, "TextString"};
    Property<bool> IsOn{this, "IsOn"};
};

struct ImageTextModel : PropertyChangeBase {
    SpriteProperty ImageSprite{this, "ImageSprite"};
    Property<std::string> TextString{this, "TextString"};
};

}  // namespace Vantor::UI::Models
