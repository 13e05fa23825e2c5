/*
 * Reads the table of sounds from JSON and resolves the sound names that authored content contains.
 * The loader is registered for ".sounds" during static initialization. The ReadFrom methods then
 * load the table by its address and look names up through FindAuthored, so a wrong name is
 * reported when the content is read, not when the sound should play.
 */
#include "client/content/audio/AuralRuntimeData.h"

#include <nlohmann/json.hpp>

#include "client/content/audio/TallowAudioEvent.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"

namespace Tallow {

namespace {

// The ids in the mixer are computed from the alias and the group's name, while the engine ids are
// taken from the table. at() throws if a required key is missing; "group", "groupId" and "impact"
// are optional.
Engine::Assets::Loaded LoadAuralRuntimeData(std::string bytes, const std::string&) {
    using Engine::Audio::IdOf;
    auto data = std::make_shared<AuralRuntimeData>();
    const auto table = nlohmann::json::parse(bytes);
    for (const auto& group : table.at("groups"))
        data->GroupMap[group.at("name")] = group.at("id");
    for (const auto& item : table.at("items")) {
        const std::string alias = item.at("alias"), group = item.value("group", ""),
                          impact = item.value("impact", "");
        // An item without a group gets the group id 0, which GameSoundManager takes to mean that
        // it is no switch or state.
        data->ItemMap[item.at("name")] = {item.at("id"), IdOf(alias), group.empty() ? 0 : IdOf(group),
                                          item.value("groupId", 0), alias};
        if (impact.empty()) continue;
        ImpactType type;
        // The sound is entered only if the impact's name was parsed. An impact can have one sound,
        // so a second one fails the load.
        if (!ImpactType_Parse("IMPACT_TYPE_" + impact, &type) ||
            !data->CombatImpactMap.try_emplace(type, item.at("id")).second)
            throw Engine::ContentError("The impact " + impact + " of the sound " + alias +
                                       " is none, or has a sound already");
    }
    return {data};
}

// The comma expression exists for its side effect: a constant at namespace scope can then register
// the loader.
const bool isTableLoaderSet = (Engine::Assets::SetLoader(".sounds", LoadAuralRuntimeData), true);

template <class Value>
Value FindAuthored(std::map<std::string, Value> AuralRuntimeData::* table,
                   const Engine::AuthoredValue& authored, const std::string& name, const char* kind) {
    // The table stays alive through this pointer, and the value is returned as a copy. Fail must
    // not return, since the last line reads the entry that was found.
    const auto data = Engine::Assets::Load<AuralRuntimeData>(AuralRuntimeData::kAddress);
    const auto found = (*data.*table).find(name);
    if (found == (*data.*table).end()) authored.Fail(std::string("there is no ") + kind + " " + name);
    return found->second;
}

}  // namespace

void TallowAudioEvent::ReadFrom(const Engine::AuthoredValue& authored) {
    PlaySound = !authored.Text().empty();
    Id =
        PlaySound ? FindAuthored(&AuralRuntimeData::ItemMap, authored, authored.Text(), "sound").EngineId : 0;
}

void TallowAudioSwitchGroupReference::ReadFrom(const Engine::AuthoredValue& authored) {
    EngineId = FindAuthored(&AuralRuntimeData::GroupMap, authored, authored.Text(), "group of switches");
}

void TallowAudioSwitchReference::ReadFrom(const Engine::AuthoredValue& authored) {
    *this = {.SetSwitch = false};
    // An empty text is valid and means that no switch is set.
    if (authored.Text().empty()) return;
    const auto item = FindAuthored(&AuralRuntimeData::ItemMap, authored, authored.Text(), "switch");
    *this = {true, item.GroupAuralId, item.AuralId, item.EngineId};
}

void UIAudioState::ReadFrom(const Engine::AuthoredValue& authored) {
    Alias = authored.Text();
    // The result isn't needed; the search only proves that the state exists. The alias "menu"
    // needs an item called "ui_state.menu".
    if (!Alias.empty()) FindAuthored(&AuralRuntimeData::ItemMap, authored, "ui_state." + Alias, "state");
}

}  // namespace Tallow
