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

// In the "cases" of a recipe, each alias has a sound, or the path of another sound in the same file. Replaces
// each such path with that sound.
void TakeOverCases(json& recipes) {
    for (json& recipe : recipes)
        if (recipe.contains("cases"))
            for (json& sound : recipe["cases"])
                if (sound.is_string()) sound = json(recipes.at(json::json_pointer(sound)));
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
    json MakeClip(const std::string& name, const json& sound, double semitones) {
        const std::vector<int16_t> clip = Synthesise(sound, semitones);
        json entry{{"loops", sound.contains("loop")}};
        if (sound.value("streamed", false)) {
            const std::string media =
                std::to_string(sound.value("media", IdOf(name + "." + std::to_string(files.size()))));
            entry["stream"] = "aural." + media;
            files["aural/" + media + ".aem"] = EncodeVorbis(clip, sound.value("stereo", false) ? 2 : 1);
        } else {
            entry["start"] = samples.size() / 2;
            entry["frames"] = clip.size();
            samples.append(reinterpret_cast<const char*>(clip.data()), clip.size() * 2);
        }
        return entry;
    }

    void AddClips(const std::string& name, const json& sound, uint32_t when, json& event) {
        for (double semitones : sound.value("variants", std::vector<double>{0})) {
            json& clip = clips[{sound, semitones}];
            if (clip.is_null()) clip = MakeClip(name, sound, semitones);
            clip["when"] = when;
            event["clips"].push_back(clip);
        }
    }

    void AddEvent(const std::string& name, const json& recipe) {
        const std::string bus = recipe.value("bus", "effects");
        if (bus != "effects" && bus != "music")
            throw std::runtime_error("the bus is \"effects\" or \"music\"");
        json event{
            {"id", IdOf(name)},        {"isMusic", bus == "music"}, {"fade", recipe.value("fade", 0.1)},
            {"groups", json::array()}, {"stopsMusic", false},       {"stops", json::array()},
            {"clips", json::array()}};
        for (const std::string& stopped : recipe.value("stops", std::vector<std::string>())) {
            if (stopped == "music")
                event["stopsMusic"] = true;
            else
                event["stops"].push_back(IdOf(stopped));
        }
        for (const std::string& group : recipe.value("choose", std::vector<std::string>()))
            event["groups"].push_back(IdOf(group));
        if (recipe.contains("layers")) AddClips(name, recipe, 0, event);
        const json cases = recipe.value("cases", json::object());
        for (const auto& [alias, sound] : cases.items()) {
            CheckMembers(sound, {"layers", "gain", "echo", "room", "stereo", "loop", "variants", "streamed"});
            AddClips(name, sound, IdOf(alias), event);
        }
        events.push_back(event);
    }

    json events = json::array();
    std::map<std::pair<json, double>, json> clips;  // by sound and semitones, so that no clip is stored twice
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
    std::map<std::string, json> events;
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
            events[name] = recipe;
        });
    }
    for (const auto& [name, group] : groups) {
        const int32_t id = group.id.value_or(EngineIdOf(name));
        table["groups"].push_back({{"name", name}, {"id", id}});
        for (const std::string& alias : group.aliases)
            addItem(
                name + "." + alias,
                {{"id", EngineIdOf(name + "." + alias)}, {"alias", alias}, {"group", name}, {"groupId", id}});
    }
    for (const auto& [name, recipe] : events) {
        for (const std::string& stopped : recipe.value("stops", std::vector<std::string>()))
            if (!names.contains(stopped))
                throw std::runtime_error("The sound " + name + " stops " + stopped + ", which is none");
        const auto choose = recipe.value("choose", std::vector<std::string>());
        const json cases = recipe.value("cases", json::object());
        for (const auto& [alias, sound] : cases.items()) {
            const auto hasAlias = [&](const std::string& group) {
                return names.contains(group + "." + alias);
            };
            if (std::ranges::none_of(choose, hasAlias))
                throw std::runtime_error("The sound " + name + " has a case for " + alias +
                                         ", which is no alias of its groups");
        }
    }
    return table.dump();
}

}  // namespace PackAssets
