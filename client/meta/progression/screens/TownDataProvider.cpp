#include "client/meta/progression/TrackController.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides "IsMorning" for the town: it is night until the player has won the first track, and morning from
// then on.
class TownDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _trackController);

    void Initialize() override {
        _isMorning = AddModel(BoolModel::Create("IsMorning"));
        OnProgressChanged(_trackController->ActiveTrack());
        Subscribe<&TownDataProvider::OnProgressChanged>(_trackController->ProgressChanged, this);
    }

    void OnProgressChanged(const ActiveTrackState&) {
        const int32_t firstTrackId = _trackController->Tracks().DefaultTrackId();
        const TrackDefinition* night = _trackController->GetTrackById(firstTrackId);
        _isMorning->SetValue(night && TrackController::IsWon(*night));
    }

    TrackController* _trackController = nullptr;
    ModelRef<BoolModel> _isMorning;
};
AUTHORED(TownDataProvider, UIDataProviderBase);

}  // namespace Tallow
