#pragma once

#include "client/content/localisation/Culture.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Engine {
class Label;
}

namespace Tallow {

class ILocalizationManager;

namespace LabelBinderUtils {

// The model's text, translated if it is an id.
std::string GetLocalizedString(const ILocalizationManager* localization, const PrimitiveModel& model);

// The text of each model, translated where the model asks for that.
LocParameters CreateStringParamsFromBindables(const SmartBinder<PrimitiveModel>& binder,
                                              const ILocalizationManager* localization);
// Formats are data: an item without a parameter stays as it is, and so does a malformed format.
std::string Format(std::string_view format, LocParameters parameters);

}  // namespace LabelBinderUtils

// Writes its model into the label of its object: as it is, translated, or as the parameter of a text.
class LabelBinder : public UIBinderBase<PrimitiveModel> {
    INJECTABLE();

  public:
    bool IsBindingAParameter = false;  // must be, with several keys
    std::string BaseStringId;          // without one, the first of several keys gives the format

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("IsBindingAParameter", &T::IsBindingAParameter)("BaseStringId", &T::BaseStringId);
        f("SetStringId", &T::SetStringId);
    }

    void SetStringId(const std::string& stringId);
    void OnCreated() override;  // it takes the label over from a LocText
    void OnStart() override;

  protected:
    virtual void SetLabelText(Engine::Label& label);

    ILocalizationManager* _localizationService = nullptr;

  private:
    void Refresh() override;
    void OnLocalizationChanged(const std::string&);
    void SetFromSeveralKeys(Engine::Label& label);
};

// A binder that an animation can hold back, and have catch up when its moment has come.
class IDataBindingAutoUpdateToggleable {
  public:
    bool AutoUpdateOnContextChangeDisabled = false;

    virtual ~IDataBindingAutoUpdateToggleable() = default;
    virtual void TriggerValueUpdate() = 0;
};

}  // namespace Tallow
