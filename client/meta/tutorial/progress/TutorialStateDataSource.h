#pragma once

#include <map>
#include <set>
#include <string_view>

#include "client/network/responses/GameApiResponseParser.h"

class TutorialGameState;

namespace Tallow {

class TutorialStaticDataProvider;

// How often each tutorial was completed, and which flags are set. The device's record and the server's
// section both replace all of it: the last writer wins.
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

// Takes the tutorial's section of the server's answers.
class TutorialGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    TutorialStateDataSource* _dataSource = nullptr;
};

}  // namespace Tallow
