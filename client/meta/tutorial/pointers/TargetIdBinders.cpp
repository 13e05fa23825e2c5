// Binders that set the TutorialTargetIds of cards. Each card gets two ids: one with the alias of its plant,
// the other with the card's index. Only templates create these binders.

#include "client/combat/hud/providers/LoadoutModels.h"
#include "client/foundation/text/Unicode.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

// The two target ids of an object. If a template names the same component for both ids, the object gets a
// second component.
struct TargetIdPair {
    Engine::Ref<TutorialTargetId> ByAlias, ByIndex;

    void Set(const std::string& aliasPrefix, const std::string& alias, const std::string& indexPrefix,
             int32_t index) {
        Override(Vantor::Text::Unicode::ToUpper(aliasPrefix + alias),
                 index < 0 ? "" : indexPrefix + std::to_string(index));
    }
    void Clear() { Override("", ""); }

    void Override(const std::string& aliasId, const std::string& indexId) {
        if (ByIndex && ByIndex == ByAlias && !indexId.empty())
            ByIndex = &ByAlias->Object().Add<TutorialTargetId>();
        // Only set ids that have changed: this runs in many frames, and setting an id ends the object's
        // highlight.
        if (ByIndex && ByIndex != ByAlias && ByIndex->ID() != indexId) ByIndex->OverrideId(indexId);
        if (ByAlias && ByAlias->ID() != aliasId) ByAlias->OverrideId(aliasId);
    }
};

}  // namespace

class SeedPacketTutorialIdBinder final : public UIBinderBase<LoadoutUnitModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f.Within (&T::_packet)("_tutorialTargetForAlias", &TargetIdPair::ByAlias)("_tutorialTargetForIndex",
                                                                                  &TargetIdPair::ByIndex);
        auto infoButton = f.Within(&T::_infoButton);
        infoButton("_tutorialTargetForInfoButtonByAlias", &TargetIdPair::ByAlias);
        infoButton("_tutorialTargetForInfoButtonByIndex", &TargetIdPair::ByIndex);
    }

    void Unbind() override {
        UIBinderBase::Unbind();
        _packet.Clear();
        _infoButton.Clear();
    }

  private:
    void Refresh() override {
        const std::string& alias = DataContext()->Plant.Alias();
        _packet.Set("SEED_PACKET_", alias, "SEED_PACKET_", DataKey.GetLastArrayIndex());
        _infoButton.Set("SEED_PACKET_INFO_", alias, "SEED_PACKET_INFO_", DataKey.GetLastArrayIndex());
    }

    TargetIdPair _packet, _infoButton;
};
AUTHORED(SeedPacketTutorialIdBinder);

class PlantCardTutorialIdBinder final : public UIBinderBase<PlantModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        auto card = f.Within(&T::_card);
        card("_tutorialTargetForName", &TargetIdPair::ByAlias)("_tutorialTargetForSlot",
                                                               &TargetIdPair::ByIndex);
    }

    void Unbind() override {
        UIBinderBase::Unbind();
        _card.Clear();
    }

  private:
    void Refresh() override {
        const bool inTeam = DataContext()->InTeam();
        _card.Set(inTeam ? "TEAM_PLANT_" : "PLANT_LIST_", DataContext()->Alias(),
                  inTeam ? "TEAM_SLOT_" : "PLANT_LIST_", DataKey.GetLastArrayIndex());
    }

    TargetIdPair _card;
};
AUTHORED(PlantCardTutorialIdBinder);

}  // namespace Tallow
