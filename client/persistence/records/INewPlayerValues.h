#pragma once

namespace grovenova {
class LivesConfig;
class NewPlayerConfig;
}  // namespace grovenova

namespace Tallow {

// The values with which a new player starts. They are part of the game data: see GameDataModelProvider.
class INewPlayerValues {
  public:
    virtual const grovenova::NewPlayerConfig& GetNewPlayerConfig() const = 0;
    virtual const grovenova::LivesConfig& GetLivesConfig() const = 0;
};

}  // namespace Tallow
