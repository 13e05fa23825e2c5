// Binders and actions for input fields. The classes with "Quill_" in their names use the same
// Engine::InputField as the others.

#include "client/foundation/text/StringUtils.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/widgets/ActionSources.h"
#include "client/ui/widgets/InputFields.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The base of binders that write a value into their model at each change of the field's text. ValueOf returns
// this value.
class FieldToModelBinder : public UIBinderBase<PrimitiveModel> {
  public:
    void OnCreated() override {
        if (Field()) Field()->TextChanged.Listen(*this, [this](const std::string&) { WriteModel(); });
    }

  protected:
    Engine::InputField* Field() const { return Object().Get<Engine::InputField>(); }
    virtual ActionParam ValueOf(const std::string& text) const = 0;
    void WriteModel() {
        if (IsBound()) DataContext()->Set(ValueOf(Field() ? Field()->Text() : ""));
    }
};

// Binds the text of a field to a model, in both directions.
class InputFieldBinder : public FieldToModelBinder {
  public:
    void ShowModel() {
        if (IsBound()) Refresh();
    }

  private:
    ActionParam ValueOf(const std::string& text) const override { return text; }
    void Refresh() override {
        if (Field() && Field()->Text() != DataContext()->AsString())
            Field()->SetText(DataContext()->AsString());
    }
};
AUTHORED(InputFieldBinder);

class Quill_InputFieldBinder final : public InputFieldBinder {};
AUTHORED(Quill_InputFieldBinder);

class FieldCountBinder : public FieldToModelBinder {
    void OnDataContextSet() override { WriteModel(); }
};

class InputFieldCodePointCountBinder : public FieldCountBinder {
    ActionParam ValueOf(const std::string& text) const override { return TextLengths(text).CodePoints; }
};
AUTHORED(InputFieldCodePointCountBinder);

class LimitedLengthInputFieldCodePointCountBinder final : public InputFieldCodePointCountBinder {};
AUTHORED(LimitedLengthInputFieldCodePointCountBinder);

class LimitedLengthInputFieldTrimmedCodePointCountBinder final : public FieldCountBinder {
    ActionParam ValueOf(const std::string& text) const override {
        return TextLengths(text).TrimmedCodePoints;
    }
};
AUTHORED(LimitedLengthInputFieldTrimmedCodePointCountBinder);

class LimitedLengthInputFieldCharCountBinder final : public FieldCountBinder {
    ActionParam ValueOf(const std::string& text) const override {
        return StringExtensions::IsNullOrWhiteSpace(text) ? 0 : TextLengths(text).Chars;
    }
};
AUTHORED(LimitedLengthInputFieldCharCountBinder);

// Sets a limit of its input fields to the model's number. SetLimit chooses the limit.
template <void (LimitedLengthInputField::*SetLimit)(int)>
class FieldLimitBinder : public UIBinderBase<IntModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("InputFields", &T::InputFields);
    }

  private:
    void Refresh() override {
        for (LimitedLengthInputField* field : InputFields)
            if (field) (field->*SetLimit)(DataContext()->AsInt());
    }

    std::vector<Engine::Ref<LimitedLengthInputField>> InputFields;
};

class MaxCharCountBinder final : public FieldLimitBinder<&LimitedLengthInputField::SetMaxCharCount> {};
AUTHORED(MaxCharCountBinder);

class MaxCodePointCountBinder final
    : public FieldLimitBinder<&LimitedLengthInputField::SetMaxCodePointCount> {};
AUTHORED(MaxCodePointCountBinder);

// Sends the text with one action at each change, and with another action when the player presses the enter
// key.
class Quill_InputFieldAction : public Engine::Component, public IActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_valueChangedAction", &T::_valueChangedAction)("_submitAction", &T::_submitAction);
    }

    void OnCreated() override {
        auto* field = Object().Get<Engine::InputField>();
        if (!field) return;
        field->TextChanged.Listen(
            *this, [this](const std::string& text) { SendAction(_valueChangedAction, {text}); });
        field->Submitted.Listen(*this, [this](const std::string& text) {
            SendAction(_submitAction, {text});
            // The action may have cleared the model. Show that at once, so that text typed in the same frame
            // goes into an empty field.
            if (auto* binder = Object().Get<InputFieldBinder>()) binder->ShowModel();
        });
    }
    std::vector<std::string_view> RequestedActions() const override {
        return {_valueChangedAction, _submitAction};
    }

  protected:
    std::string _valueChangedAction, _submitAction;
};
AUTHORED(Quill_InputFieldAction);

class InputFieldAction final : public Quill_InputFieldAction {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_valueChangedAction);
    }
};
AUTHORED(InputFieldAction);

}  // namespace Tallow
