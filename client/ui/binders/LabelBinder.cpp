#include "client/ui/binders/LabelBinder.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/LocText.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/Axis.h"
#include "engine/text/Label.h"

namespace Tallow {

std::string LabelBinderUtils::GetLocalizedString(const ILocalizationManager* localization,
                                                 const PrimitiveModel& model) {
    const std::string text = model.AsString();
    const bool isId = localization && !text.empty() && model.DoesStringRequireLocalization();
    return isId ? localization->Translate(text) : text;
}

LocParameters LabelBinderUtils::CreateStringParamsFromBindables(const SmartBinder<PrimitiveModel>& binder,
                                                                const ILocalizationManager* localization) {
    LocParameters texts;
    for (const PrimitiveModel* model : binder.DataContexts())
        texts.emplace_back(model ? GetLocalizedString(localization, *model) : "");
    return texts;
}

std::string LabelBinderUtils::Format(std::string_view format, LocParameters parameters) {
    if (auto text = FormatComposite(format, parameters, Culture::OfDevice())) return *text;
    constexpr size_t kItemsKept = 10;
    while (parameters.size() < kItemsKept)
        parameters.emplace_back('{' + std::to_string(parameters.size()) + '}');
    return FormatComposite(format, parameters, Culture::OfDevice()).value_or(std::string(format));
}

AUTHORED(LabelBinder);
INJECT_FIELDS(LabelBinder, SmartBinderBase, _localizationService)

void LabelBinder::OnCreated() {
    if (auto* fixedText = Enabled() ? Object().Get<LocText>() : nullptr) fixedText->SetEnabled(false);
}

void LabelBinder::OnStart() {
    if (_localizationService)
        Larkhill::Subscribe<&LabelBinder::OnLocalizationChanged>(_localizationService->LocalizationChanged,
                                                                 this);
    UIBinderBase::OnStart();
}

void LabelBinder::SetStringId(const std::string& stringId) {
    if (std::exchange(BaseStringId, stringId) != stringId && IsBound()) Refresh();
}

void LabelBinder::OnLocalizationChanged(const std::string&) {
    if (IsBound() && (IsBindingAParameter || DataContext()->DoesStringRequireLocalization())) Refresh();
}

void LabelBinder::Refresh() {
    if (auto* label = Object().Get<Engine::Label>()) SetLabelText(*label);
}

void LabelBinder::SetLabelText(Engine::Label& label) {
    if (UseMultipleDataKeys) return SetFromSeveralKeys(label);
    std::string value = DataContext()->AsString();
    if (DataContext()->DoesStringRequireLocalization() && !value.empty()) {
        if (!_localizationService || !_localizationService->IsReady()) return;
        value = _localizationService->Translate(value);
    }
    if (!IsBindingAParameter)
        label.SetText(value);
    else if (_localizationService)
        label.SetText(_localizationService->Translate(BaseStringId, {value}));
}

void LabelBinder::SetFromSeveralKeys(Engine::Label& label) {
    if (!IsBindingAParameter)
        return TallowLog::Error(
            LogCategory::Ui, "A label binder is using multiple datakeys, but IsBindindAParameter is false");
    if (!_localizationService) return;
    const LocParameters texts =
        LabelBinderUtils::CreateStringParamsFromBindables(*this, _localizationService);
    if (BaseStringId.empty())
        label.SetText(
            LabelBinderUtils::Format(std::get<std::string>(texts[0]), {texts.begin() + 1, texts.end()}));
    else
        label.SetText(_localizationService->Translate(BaseStringId, texts));
}

// A LabelBinder that also makes its object as wide, or as high, as the text.
class LabelAndSizeBinder final : public LabelBinder {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LabelBinder::Fields(f);
        f("_axis", &T::_axis);
    }

  private:
    void SetLabelText(Engine::Label& label) override {
        LabelBinder::SetLabelText(label);
        const Engine::Vector2 size = Object().Size();
        Object().SetSize(_axis == Engine::Axis::Horizontal
                             ? Engine::Vector2{label.PreferredWidth(), size.y}
                             : Engine::Vector2{size.x, label.PreferredHeight()});
    }

    Engine::Axis _axis = Engine::Axis::Horizontal;
};
AUTHORED(LabelAndSizeBinder);

// Fills the placeholders of `Format` with the texts of its models, and shows the result. Nothing is
// translated.
class FormattedLabelBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("Format", &T::Format);
    }

  private:
    void Refresh() override {
        if (auto* label = Object().Get<Engine::Label>())
            label->SetText(LabelBinderUtils::Format(
                Format, LabelBinderUtils::CreateStringParamsFromBindables(*this, nullptr)));
    }

    std::string Format;
};
AUTHORED(FormattedLabelBinder);

}  // namespace Tallow
