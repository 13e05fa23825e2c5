#pragma once

#include <set>

#include "client/foundation/events/Callback.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"
#include "client/ui/core/UIHold.h"

namespace Tallow {

class CheckpointStateDataSource;
class DeeplinkNavigationManager;

namespace CriticalGameStates {
inline constexpr const char* CriticalStateTransaction = "CriticalStateTransaction";
}

// Keeps the names of the critical states that the game is in. While there are any, deeplinks to screens are
// refused. A state that was added twice has to be removed only once.
class CriticalGameStateEvaluator final : public Larkhill::Object {
  public:
    void AddToCriticalState(const std::string& stateName) { _states.insert(stateName); }
    void RemoveFromCriticalState(const std::string& stateName) { _states.erase(stateName); }
    bool IsInCriticalGameState() const { return !_states.empty(); }
    // Adds the critical state until the returned hold ends.
    UIHold Hold(const std::string& stateName) {
        AddToCriticalState(stateName);
        return UIHold({this, [this, stateName] { RemoveFromCriticalState(stateName); }});
    }

  private:
    std::set<std::string> _states;
};

// Follows deeplinks, wherever they come from. A deeplink that cannot be followed now is refused: it is not
// queued, and the player sees no message.
class DeeplinkHandler final : public Larkhill::Object {
    INJECTABLE();

  public:
    static bool IsValidDeeplinkSchema(const std::string& uri) {
        return DeeplinkParser::GetDeeplinkType(uri) != DeeplinkType::None;
    }
    bool IsDeeplinkingAllowed() const;
    bool CanHandleDeeplink(const std::string& uri) { return EvaluateDeeplink(uri).IsSuccessful(); }
    // Follows the deeplink. Returns false if the deeplink fails at once. The callback is called exactly once:
    // during this call, or when the deeplink's last action has ended.
    bool TryHandleDeeplink(const std::string& uri, Larkhill::Callback<bool> onComplete,
                           DeeplinkFormat format) {
        return ExecuteDeeplink(uri, std::move(onComplete), format).IsSuccessful();
    }

    // These functions do the same as CanHandleDeeplink and TryHandleDeeplink, but return the reasons for a
    // failure, too.
    DeeplinkOperation EvaluateDeeplink(const std::string& uri);
    DeeplinkOperation ExecuteDeeplink(const std::string& uri, Larkhill::Callback<bool> onComplete,
                                      DeeplinkFormat format);
    // Shows the player why the operation has failed. Does nothing if it is successful.
    static void DisplayFailure(const DeeplinkOperation& operation);

  private:
    void EvaluateGating(DeeplinkOperation& operation) const;

    DeeplinkNavigationManager* _navigationManager = nullptr;
    const CriticalGameStateEvaluator* _criticalGameState = nullptr;
    const CheckpointStateDataSource* _checkpoints = nullptr;
};

}  // namespace Tallow
