#pragma once

#include <string>
#include <vector>

#include "client/foundation/events/Callback.h"

class LagoonActionRequest;

namespace Tallow {

class IKestrelCorvaneEnvironment;
class ILocalizationManager;
class IPlatformProvider;
class LagoonDataSource;
class LagoonSegmentationUtils;

// What the client says to the live-ops service, and to the game server about it.
class LagoonServiceApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Calls back when all have been answered, and stand in the data source. One that fails has no actions.
    void RequestService(const std::vector<std::string>& triggerIds, Larkhill::Callback<> onComplete);
    LagoonActionRequest CreateLagoonRequestAction() const;

  private:
    LagoonDataSource* _lagoonDataSource = nullptr;
    const LagoonSegmentationUtils* _segmentationUtils = nullptr;
    const IPlatformProvider* _platformProvider = nullptr;
    const IKestrelCorvaneEnvironment* _corvaneEnvironment = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
};

}  // namespace Tallow
