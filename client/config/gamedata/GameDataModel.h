#pragma once

#include <memory>
#include <string>

class CompositeGameplayDatabase;
namespace grovenova {
class CoinsConfig;
class EventConfig;
class LivesConfig;
class LmtMessaging;
class NewPlayerConfig;
class StoreConfig;
class TutorialConfig;
}  // namespace grovenova
namespace TallowSimCoreLib::Game {
class CombatData;
}

namespace Tallow {

// The game data of one boot. A part that the server's manifest does not name is null.
struct GameDataModel {
    std::string Version;  // the manifest's name and id

    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> CombatData;
    std::shared_ptr<const grovenova::NewPlayerConfig> NewPlayerConfig;
    std::shared_ptr<const grovenova::TutorialConfig> TutorialConfig;
    std::shared_ptr<const grovenova::CoinsConfig> CoinsConfig;
    std::shared_ptr<const grovenova::EventConfig> EventConfig;
    std::shared_ptr<const grovenova::StoreConfig> StoreConfig;
    std::shared_ptr<const grovenova::LmtMessaging> LmtMessaging;
    std::shared_ptr<const grovenova::LivesConfig> LivesConfig;
};

}  // namespace Tallow
