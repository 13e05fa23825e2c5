#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"
#include "lmt/schemas/shared/LmtMessaging.proto.h"

namespace Tallow {

// Provides the texts of the popup for a complete track, and opens its survey in the browser.
class LmtCompleteDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _gameData, _namedValues, _trackController);

    void Initialize() override;
    void OnTakeSurvey();

    const GameDataModelProvider* _gameData = nullptr;
    const INamedValueService* _namedValues = nullptr;
    TrackController* _trackController = nullptr;
};
AUTHORED(LmtCompleteDataProvider, UIDataProviderBase);

void LmtCompleteDataProvider::Initialize() {
    const auto& messaging = _gameData->Model().LmtMessaging;
    const auto& words =
        messaging ? messaging->LmtComplete() : grovenova::LmtCompletePresentation::default_instance();
    AddModel(StringModel::Create("TrackCompleteTitle", words.Title()));
    AddModel(StringModel::Create("TrackCompleteMessage", words.Message()));
    AddModel(StringModel::Create("TrackCompleteSurveyDescription", words.SurveyDescription()));
    AddModel(StringModel::Create("TrackCompleteSurveyButtonLabel", words.SurveyButtonLabel()));
    AddActionListener<&LmtCompleteDataProvider::OnTakeSurvey>("TakeTrackCompleteSurvey", this);
    _trackController->MarkTrackEndAsTold();
}

void LmtCompleteDataProvider::OnTakeSurvey() {
    if (auto* browser = Larkhill::FindService<IOpenUrlHelper>())
        browser->OpenUrl(_namedValues->StringValue(NamedStrings::LMTSurveyLink));
}

// Provides the texts of the popup for a track that ends soon.
class LmtEndingSoonDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _namedValues);

    void Initialize() override {
        AddModel(StringModel::Create("EndingSoonTitleText",
                                     _namedValues->StringValue(NamedStrings::LMTEndingSoonTitle)));
        AddModel(StringModel::Create("EndingSoonMessageText",
                                     _namedValues->StringValue(NamedStrings::LMTEndingSoonMessage)));
    }

    const INamedValueService* _namedValues = nullptr;
};
AUTHORED(LmtEndingSoonDataProvider, UIDataProviderBase);

}  // namespace Tallow
