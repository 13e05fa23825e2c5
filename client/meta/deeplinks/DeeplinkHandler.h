#pragma once

#include <set>

#include "client/foundation/events/Callback.h"
#include "client/meta/deeplinks/format/DeeplinkOperation.h"
#include "client/meta/deeplinks/format/DeeplinkParser.h"

namespace Tallow {

class CheckpointStateDataSource;
class DeeplinkNavigationManager;

namespace CriticalGameStates {
inline constexpr const char* CriticalStateTransaction = "CriticalStateTransaction";
}

// Knows what is going on that no link may interrupt. Names are not counted.
class CriticalGameStateEvaluator final : public Larkhill::Object {
  public:
    void AddToCriticalState(const std::string& stateName) { _states.insert(stateName); }
    void RemoveFromCriticalState(const std::string& stateName) { _states.erase(stateName); }
    bool IsInCriticalGameState() const { return !_states.empty(); }

  private:
    std::set<std::string> _states;
};

// The one door for links. It queues none, and shows the player no failure.
class DeeplinkHandler final : public Larkhill::Object {
    INJECTABLE();

  public:
    static bool IsValidDeeplinkSchema(const std::string& uri) {
        return DeeplinkParser::GetDeeplinkType(uri) != DeeplinkType::None;
    }
    bool IsDeeplinkingAllowed() const;
    bool CanHandleDeeplink(const std::string& uri) { return EvaluateDeeplink(uri).IsSuccessful(); }
    // Whether nothing has failed so far. The callback comes once, now or when the last action has ended.
    bool TryHandleDeeplink(const std::string& uri, Larkhill::Callback<bool> onComplete,
                           DeeplinkFormat format) {
        return ExecuteDeeplink(uri, std::move(onComplete), format).IsSuccessful();
    }

    // The last two with their reasons.
    DeeplinkOperation EvaluateDeeplink(const std::string& uri);
    DeeplinkOperation ExecuteDeeplink(const std::string& uri, Larkhill::Callback<bool> onComplete,
                                      DeeplinkFormat format);
    static void DisplayFailure(const DeeplinkOperation& operation);  // for a caller that wants it shown

  private:
    void EvaluateGating(DeeplinkOperation& operation) const;

    DeeplinkNavigationManager* _navigationManager = nullptr;
    const CriticalGameStateEvaluator* _criticalGameState = nullptr;
    const CheckpointStateDataSource* _checkpoints = nullptr;
};

}  // namespace Tallow
