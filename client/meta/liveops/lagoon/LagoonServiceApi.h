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

// Requests the actions for triggers from the live-ops service. Also creates the description of this client
// that the game server needs for granting offers.
class LagoonServiceApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Requests the actions for these triggers. Calls back when all triggers have been answered and are in the
    // LagoonDataSource. A trigger whose request has failed has no actions there.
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
