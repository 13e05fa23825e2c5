#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

class LanguageModel final : public ModelBase {
  public:
    LanguageModel(std::string_view name, Language language, bool isSelected) : ModelBase(name) {
        Update(language, isSelected);
    }

    void Update(Language language, bool isSelected) {
        _language = language;
        _displayName->SetValue(TallowLocalizationUtil::GetStringIdForLanguageRepresentation(language));
        _isCurrentlySelected->SetValue(isSelected);
    }
    Language GetLanguage() const { return _language; }

  private:
    Language _language = {};
    const ModelRef<StringModel> _displayName = AddModel(StringModel::Create("DisplayName", "", true));
    const ModelRef<BoolModel> _isCurrentlySelected = AddModel(BoolModel::Create("IsCurrentlySelected"));
};

// The data of the language screen. "CurrentLanguage" is the language that the player has picked there. In the
// list, "IsCurrentlySelected" always marks the language that the game uses now.
class LanguageDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _localizationManager, _localizationUtil, _lifecycleController);

  public:
    void Initialize() override {
        const Language current = _localizationManager->CurrentLanguage();
        _selectedLanguage = AddModel(NewModel<LanguageModel>("CurrentLanguage", current, true));
        _isChanged = AddModel(BoolModel::Create("IsLanguageChanged"));
        auto languages = AddModel(ListModelCollection::Create("AvailableLanguages"));
        for (Language language : _localizationUtil->GetEnabledGameLanguages())
            languages->Add(NewModel<LanguageModel>(Larkhill::EnumUtil::ToString(language), language,
                                                   language == current));

        AddDataActionListener<&LanguageDataProvider::OnLanguageSelect>("LanguageSelect", this);
        AddActionListener<&LanguageDataProvider::OnLanguageConfirmed>("LanguageConfirmed", this);
        AddActionListener<&LanguageDataProvider::OnLanguageCancelled>("LanguageCancelled", this);
    }

  private:
    void OnLanguageSelect(LanguageModel& model) { Pick(model.GetLanguage()); }
    void OnLanguageCancelled() { Pick(_localizationManager->CurrentLanguage()); }

    void Pick(Language language) {
        _selectedLanguage->Update(language, true);
        _isChanged->SetValue(language != _localizationManager->CurrentLanguage());
    }

    void OnLanguageConfirmed() {
        const Language language = _selectedLanguage->GetLanguage();
        _localizationManager->SetUserLanguagePreference(language);
        _lifecycleController->SoftReboot(SoftRebootReason::LanguageChanged,
                                         Larkhill::EnumUtil::ToString(language));
    }

    ILocalizationManager* _localizationManager = nullptr;
    TallowLocalizationUtil* _localizationUtil = nullptr;
    ILifecycleController* _lifecycleController = nullptr;
    ModelRef<LanguageModel> _selectedLanguage;
    ModelRef<BoolModel> _isChanged;
};

AUTHORED(LanguageDataProvider, UIDataProviderBase);

}  // namespace Tallow
