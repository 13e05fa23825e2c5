#pragma once

#include <map>
#include <set>
#include <string_view>

#include "client/network/responses/GameApiResponseParser.h"

class TutorialGameState;

namespace Tallow {

class TutorialStaticDataProvider;

// Keeps how often each tutorial was completed, and which flags are set. Both the device's record and the
// server's responses replace all of this, so whichever comes last wins.
class TutorialStateDataSource final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Override(const TutorialGameState& state);

    int32_t GetTutorialCompletionCount(std::string_view tutorialAlias) const;
    bool IsTutorialComplete(std::string_view alias) const { return GetTutorialCompletionCount(alias) > 0; }
    bool IsFlagSet(std::string_view flagAlias) const;

  private:
    const TutorialStaticDataProvider* _staticData = nullptr;
    std::map<int32_t, int32_t> _completionCounts;
    std::set<int32_t> _flagsSet;
};

// Updates the TutorialStateDataSource with the tutorial's section of each response.
class TutorialGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    TutorialStateDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
