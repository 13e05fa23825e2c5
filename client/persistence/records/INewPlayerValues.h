#pragma once

namespace grovenova {
class LivesConfig;
class NewPlayerConfig;
}  // namespace grovenova

namespace Tallow {

// What a player without records starts with. The game data binds it.
class INewPlayerValues {
  public:
    virtual const grovenova::NewPlayerConfig& GetNewPlayerConfig() const = 0;
    virtual const grovenova::LivesConfig& GetLivesConfig() const = 0;
};

}  // namespace Tallow
