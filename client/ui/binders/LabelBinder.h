#pragma once

#include "client/content/localization/Culture.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Engine {
class Label;
}

namespace Tallow {

class ILocalizationManager;

namespace LabelBinderUtils {

// Returns the model's text, translated if it is an id.
std::string GetLocalizedString(const ILocalizationManager* localization, const PrimitiveModel& model);

// Returns the text of each model, translated if it is an id.
LocParameters CreateStringParamsFromBindables(const SmartBinder<PrimitiveModel>& binder,
                                              const ILocalizationManager* localization);
// Fills the placeholders of `format` with the parameters. Never throws, because formats are data: a
// placeholder without a parameter stays as it is, and so does a malformed format.
std::string Format(std::string_view format, LocParameters parameters);

}  // namespace LabelBinderUtils

// Writes its model's text into the label on its object: unchanged, translated, or as the parameter of another
// text.
class LabelBinder : public UIBinderBase<PrimitiveModel> {
    INJECTABLE();

  public:
    // True: the label shows a format, and the values of the bound models fill its placeholders. False: the
    // label shows the value of its only model.
    bool IsBindingAParameter = false;
    // The localization id of the format. If it is empty, and there are several models, the text of the first
    // one is the format.
    std::string BaseStringId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("IsBindingAParameter", &T::IsBindingAParameter)("BaseStringId", &T::BaseStringId);
        f("SetStringId", &T::SetStringId);
    }

    void SetStringId(const std::string& stringId);
    void OnCreated() override;  // disables a LocText on its object, which would write the label, too
    void OnStart() override;

  protected:
    virtual void SetLabelText(Engine::Label& label);

    ILocalizationManager* _localizationService = nullptr;

  private:
    void Refresh() override;
    void OnLocalizationChanged(const std::string&);
    void SetFromSeveralKeys(Engine::Label& label);
};

// A binder that an animation can hold back. While AutoUpdateOnContextChangeDisabled is true, it shows changes
// only when TriggerValueUpdate is called.
class IDataBindingAutoUpdateToggleable {
  public:
    bool AutoUpdateOnContextChangeDisabled = false;

    virtual ~IDataBindingAutoUpdateToggleable() = default;
    virtual void TriggerValueUpdate() = 0;
};

}  // namespace Tallow
