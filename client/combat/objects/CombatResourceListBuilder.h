#pragma once

#include <set>
#include <string>

namespace Tallow {

struct CombatDefinitionData;
class IAssetManager;
class ResourceCollection;

using ResourceIds = std::set<std::string>;

// The list of assets that a battle has to load before it begins.
namespace CombatResourceListBuilder {

inline constexpr const char* kPresentationConfigId = "data.sharedCombat.CombatPresentationConfig";
inline constexpr const char* kMusicBankId = "aural.bnk_music_combat";

ResourceIds DetermineResourcesToLoad(const CombatDefinitionData& definitionData, IAssetManager& assetManager);
void AddCommonResources(ResourceIds& resourcesToLoad);
void AddCheatResources(ResourceIds& resourcesToLoad);

}  // namespace CombatResourceListBuilder

namespace CombatUnitResourceListBuilder {

// Returns the templates of the unit, and of all units that it can spawn.
ResourceIds DetermineUnitResourcesToLoadForUnit(int32_t unitId, const CombatDefinitionData& combatDef,
                                                IAssetManager& assetManager);
// Returns further assets that the loaded assets need. Each IPuppetResourceSource in them lists some.
ResourceIds DetermineAdditionalResourcesToLoad(const ResourceCollection& loaded);

}  // namespace CombatUnitResourceListBuilder

}  // namespace Tallow
