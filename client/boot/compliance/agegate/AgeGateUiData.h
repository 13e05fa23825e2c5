#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/injection/Object.h"
#include "engine/fields/Assets.h"

namespace Tallow {

// The sprite and the sound of the age gate for ages up to TierMaxAge.
struct AgeTierData {
    int32_t TierMaxAge = 0;
    std::string TierImage;
    TallowAudioEvent AudioEventId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("TierMaxAge", &T::TierMaxAge)("TierImage", &T::TierImage)("AudioEventId", &T::AudioEventId);
    }
};

// The asset "data.AgeGateUiData".
struct AgeGateUiData final : Engine::Asset {
    std::vector<AgeTierData> AgeTierMappingData;  // the tier with the lowest ages comes first

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("AgeTierMappingData", &T::AgeTierMappingData);
    }
};

// Holds the tiers of the age gate. The list is empty if this boot did not need to show the age gate.
class AgeGateUiDataProvider final : public Larkhill::Object {
  public:
    void SetData(const AgeGateUiData& data) { _tiers = data.AgeTierMappingData; }
    const std::vector<AgeTierData>& GetAgeTierMappingData() const { return _tiers; }

  private:
    std::vector<AgeTierData> _tiers;
};

}  // namespace Tallow
