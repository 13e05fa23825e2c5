#pragma once

#include <set>
#include <string>

namespace Tallow {

struct CombatDefinitionData;
class IAssetManager;
class ResourceCollection;

using ResourceIds = std::set<std::string>;

// What a battle has to load before it begins.
namespace CombatResourceListBuilder {

inline constexpr const char* kPresentationConfigId = "data.sharedCombat.CombatPresentationConfig";
inline constexpr const char* kMusicBankId = "aural.bnk_music_combat";

ResourceIds DetermineResourcesToLoad(const CombatDefinitionData& definitionData, IAssetManager& assetManager);
void AddCommonResources(ResourceIds& resourcesToLoad);
void AddCheatResources(ResourceIds& resourcesToLoad);

}  // namespace CombatResourceListBuilder

namespace CombatUnitResourceListBuilder {

// The unit's templates, and those of all that it can bring onto the board.
ResourceIds DetermineUnitResourcesToLoadForUnit(int32_t unitId, const CombatDefinitionData& combatDef,
                                                IAssetManager& assetManager);
// What these assets name, as IPuppetResourceSources.
ResourceIds DetermineAdditionalResourcesToLoad(const ResourceCollection& loaded);

}  // namespace CombatUnitResourceListBuilder

}  // namespace Tallow
