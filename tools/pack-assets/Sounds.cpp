#include "tools/pack-assets/Sounds.h"

#include <nlohmann/json.hpp>
#include <set>

#include "engine/audio/SoundId.h"
#include "tools/pack-assets/Synthesis.h"
#include "tools/pack-assets/Vorbis.h"

namespace PackAssets {

namespace {

using Engine::Audio::EngineIdOf;
using Engine::Audio::IdOf;
using nlohmann::json;

// In the "cases" of a recipe, each alias has a sound, or the name of another recipe in the same file.
// Replaces each such name with the sound that the other recipe has for the same alias.
void TakeOverCases(json& recipes) {
    for (json& recipe : recipes)
        if (recipe.contains("cases"))
            for (const auto& [alias, sound] : recipe["cases"].items())
                if (sound.is_string()) sound = json(recipes.at(sound).at("cases").at(alias));
}

void ForEachRecipe(const FilesByName& files,
                   const std::function<void(const std::string& name, const json& recipe)>& visit) {
    for (const auto& [file, text] : files) {
        std::string place = "sounds/" + file;
        try {
            json recipes = json::parse(text, nullptr, true, /*ignore_comments=*/true);
            TakeOverCases(recipes);
            for (const auto& [name, recipe] : recipes.items()) {
                place = "sounds/" + file + ": " + name;
                CheckMembers(recipe, {"layers", "gain", "echo", "room", "stereo", "loop", "variants", "bus",
                                      "streamed", "media", "stops", "fade", "choose", "cases", "impact", "id",
                                      "aliases"});
                visit(name, recipe);
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(place + ": " + error.what());
        }
    }
}

struct BankInTheMaking {
    void AddClips(const std::string& name, const json& sound, uint32_t when, json& event) {
        for (double semitones : sound.value("variants", std::vector<double>{0})) {
            const std::vector<int16_t> clip = Synthesise(sound, semitones);
            json entry{{"when", when}, {"loops", sound.contains("loop")}};
            if (sound.value("streamed", false)) {
                const std::string media = std::to_string(
                    sound.value("media", IdOf(name + "." + std::to_string(event["clips"].size()))));
                entry["stream"] = "aural." + media;
                files["aural/" + media + ".aem"] = EncodeVorbis(clip, sound.value("stereo", false) ? 2 : 1);
            } else {
                entry["start"] = samples.size() / 2;
                entry["frames"] = clip.size();
                samples.append(reinterpret_cast<const char*>(clip.data()), clip.size() * 2);
            }
            event["clips"].push_back(entry);
        }
    }

    void AddEvent(const std::string& name, const json& recipe) {
        const std::string bus = recipe.value("bus", "effects");
        if (bus != "effects" && bus != "music")
            throw std::runtime_error("the bus is \"effects\" or \"music\"");
        json event{{"id", IdOf(name)},
                   {"isMusic", bus == "music"},
                   {"fade", recipe.value("fade", 0.1)},
                   {"group", recipe.contains("choose") ? IdOf(recipe["choose"].get<std::string>()) : 0},
                   {"stopsMusic", false},
                   {"stops", json::array()},
                   {"clips", json::array()}};
        for (const std::string& stopped : recipe.value("stops", std::vector<std::string>())) {
            if (stopped == "music")
                event["stopsMusic"] = true;
            else
                event["stops"].push_back(IdOf(stopped));
        }
        if (recipe.contains("layers")) AddClips(name, recipe, 0, event);
        const json cases = recipe.value("cases", json::object());
        for (const auto& [alias, sound] : cases.items()) {
            CheckMembers(sound, {"layers", "gain", "echo", "room", "stereo", "loop", "variants", "streamed"});
            AddClips(name, sound, IdOf(alias), event);
        }
        events.push_back(event);
    }

    json events = json::array();
    std::string samples;
    FilesByName files;
};

struct SoundGroup {
    std::optional<int32_t> id;
    std::set<std::string> aliases;
};

}  // namespace

FilesByName MakeBank(const std::string& name, const FilesByName& recipes) {
    BankInTheMaking bank;
    ForEachRecipe(recipes, [&](const std::string& event, const json& recipe) {
        if (!recipe.contains("aliases")) bank.AddEvent(event, recipe);
    });
    bank.files["aural/bnk_" + name + ".bank"] = bank.events.dump() + '\n' + bank.samples;
    return bank.files;
}

std::string MakeSoundTable(const std::map<std::string, FilesByName>& banks) {
    json table{{"items", json::array()}, {"groups", json::array()}};
    std::map<std::string, SoundGroup> groups;
    std::map<std::string, std::string> stoppedBy;
    std::set<std::string> names{"music"};
    std::map<int32_t, std::string> namesById;
    auto addItem = [&](const std::string& name, json item) {
        if (!names.insert(name).second) throw std::runtime_error("there is a sound " + name + " already");
        if (!namesById.try_emplace(item["id"], name).second)
            throw std::runtime_error(name + " has the id of " + namesById[item["id"]]);
        item["name"] = name;
        table["items"].push_back(item);
    };

    for (const auto& [bank, recipes] : banks) {
        ForEachRecipe(recipes, [&](const std::string& name, const json& recipe) {
            if (recipe.contains("aliases")) {
                groups[name].aliases.merge(recipe["aliases"].get<std::set<std::string>>());
                if (recipe.contains("id")) groups[name].id = recipe["id"];
                return;
            }
            addItem(name, {{"id", recipe.value("id", EngineIdOf(name))},
                           {"alias", name},
                           {"impact", recipe.value("impact", "")}});
            const json cases = recipe.value("cases", json::object());
            for (const auto& [alias, sound] : cases.items())
                groups[recipe.at("choose")].aliases.insert(alias);
            for (const std::string& stopped : recipe.value("stops", std::vector<std::string>()))
                stoppedBy[stopped] = name;
        });
    }
    for (const auto& [stopped, name] : stoppedBy)
        if (!names.contains(stopped))
            throw std::runtime_error("The sound " + name + " stops " + stopped + ", which is none");
    for (const auto& [name, group] : groups) {
        const int32_t id = group.id.value_or(EngineIdOf(name));
        table["groups"].push_back({{"name", name}, {"id", id}});
        for (const std::string& alias : group.aliases)
            addItem(
                name + "." + alias,
                {{"id", EngineIdOf(name + "." + alias)}, {"alias", alias}, {"group", name}, {"groupId", id}});
    }
    return table.dump();
}

}  // namespace PackAssets
