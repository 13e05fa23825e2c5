#include "tools/battle/Scenario.h"

#include <google/protobuf/util/json_util.h>

#include <fstream>
#include <iterator>
#include <limits>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "combat/schemas/shared/BossMasteryProgression.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "content/CombatContent.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/database/DatabaseCheck.h"
#include "sim/database/Serialization.h"
#include "sim/database/SharedRecords.h"

using namespace TallowSimCoreLib;
using google::protobuf::Message;
using nlohmann::json;

namespace {

[[noreturn]] void Fail(const std::string& problem) { throw std::invalid_argument(problem); }

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) Fail("can't be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}

void FromJson(const std::string& name, const std::string& text, Message& message) {
    const auto status = google::protobuf::util::JsonStringToMessage(text, &message);
    if (!status.ok()) Fail(name + ": " + std::string(status.message()));
}

json ToJson(const Message& message) {
    std::string text;
    const auto status = google::protobuf::util::MessageToJsonString(message, &text);
    if (!status.ok()) Fail(message.GetTypeName() + ": " + std::string(status.message()));
    return json::parse(text);
}

template <class Number>
Number GetNumber(const json& object, const char* key) {
    const auto found = object.find(key);
    if (found == object.end()) Fail(std::string("\"") + key + "\" is missing");
    if (!found->is_number_integer() || json(found->get<Number>()) != *found)
        Fail(std::string("\"") + key + "\" must be a whole number up to " +
             std::to_string(std::numeric_limits<Number>::max()));
    return found->get<Number>();
}

std::shared_ptr<const CombatData> LoadDatabase(const std::filesystem::path& file, DataFaults& faults) try {
    std::string bytes = ReadFile(file);
    if (const size_t start = bytes.find_first_not_of(" \t\r\n"); start != bytes.npos && bytes[start] == '{') {
        CombatDatabase database;
        FromJson("CombatDatabase", bytes, database);
        bytes = Serialize(database);
    }
    auto data = CombatData::Load(bytes, faults);
    if (data == nullptr) Fail(faults.front().ToString());
    return data;
} catch (const std::exception& error) {
    Fail("the database " + file.string() + ": " + error.what());
}

std::shared_ptr<const CombatData> ReadDatabase(const json& scenario, const std::filesystem::path& folder,
                                               DataFaults& leftOut) {
    if (!scenario.contains("Database")) return LoadCombatContent();
    if (!scenario["Database"].is_string()) Fail("\"Database\" is not a path");
    return LoadDatabase(folder / scenario["Database"].get<std::string>(), leftOut);
}

void CheckDefinition(const GameInitMessage& init) {
    const DataFaults faults = DatabaseCheck::FindFaults(init.GameDefinition());
    if (!faults.empty()) Fail(faults.front().ToString());
}

std::shared_ptr<GameInitMessage> ReadInit(const json& scenario, const std::filesystem::path& folder,
                                          DataFaults& leftOut) {
    if (scenario.contains("Battle") == scenario.contains("Init"))
        Fail("needs either \"Battle\", the id of one, or \"Init\", a whole GameInitMessage");
    if (scenario.contains("Init")) {
        for (const std::string key : {"Database", "Difficulty"})
            if (scenario.contains(key)) Fail("\"" + key + "\" goes with \"Battle\", not with \"Init\"");
        auto init = std::make_shared<GameInitMessage>();
        FromJson("\"Init\"", scenario["Init"].dump(), *init);
        CheckDefinition(*init);
        return init;
    }
    GroveNovaBattleGen::BattleGeneratorParameters parameters;
    if (scenario.contains("Difficulty"))
        parameters.TargetDifficulty = GetNumber<int32_t>(scenario, "Difficulty");
    if (scenario.contains("Seed"))
        parameters.Seed = static_cast<int32_t>(GetNumber<uint64_t>(scenario, "Seed"));
    return GroveNovaBattleGen::CreateTrackBattle(ReadDatabase(scenario, folder, leftOut),
                                                 GetNumber<int32_t>(scenario, "Battle"), parameters);
}

InputMessage ReadInput(const json& input) {
    if (!input.is_object() || input.size() != 2 || !input.contains("Tick"))
        Fail("every input is {\"Tick\": …, \"<message name>\": {…}}");
    auto message = input.begin();
    if (message.key() == "Tick") ++message;
    const InputInfo* info = InputMessageProcessor::Find(message.key());
    if (info == nullptr) Fail("there is no input \"" + message.key() + "\"");
    const std::unique_ptr<Message> content(info->Prototype->New());
    FromJson("\"" + message.key() + "\"", message->dump(), *content);

    InputMessage entry;
    entry.SetTick(GetNumber<int32_t>(input, "Tick"));
    entry.SetType(message.key());
    entry.SetBody(Serialize(*content));
    return entry;
}

// Refuses JSON that is nested too deeply. Copying or writing it would run out of stack, because both are
// recursive.
bool RefuseDeepNesting(int depth, json::parse_event_t, const json&) {
    constexpr int kDeepest = 100;
    if (depth > kDeepest) Fail("is nested more than " + std::to_string(kDeepest) + " deep");
    return true;
}

json Parse(const std::string& text) try {
    return json::parse(text, RefuseDeepNesting);
} catch (const json::exception& error) {
    const std::string problem = error.what();
    Fail(problem.substr(problem.find("] ") + 2));
}

}  // namespace

Scenario ReadScenario(const std::filesystem::path& file) {
    const json scenario = Parse(ReadFile(file));
    if (!scenario.is_object()) Fail("is not a JSON object");
    for (const auto& [key, value] : scenario.items())
        if (key != "Database" && key != "Battle" && key != "Difficulty" && key != "Init" && key != "Seed" &&
            key != "Inputs")
            Fail("has the unknown entry \"" + key + "\"");

    Scenario result;
    const auto init = ReadInit(scenario, file.parent_path(), result.LeftOut);
    if (scenario.contains("Seed"))
        init->MutableGameState()->MutableSimState()->SetSeed(GetNumber<uint64_t>(scenario, "Seed"));
    result.Init = init;
    const json inputs = scenario.value("Inputs", json::array());
    if (!inputs.is_array()) Fail("\"Inputs\" is not a list");
    for (const json& input : inputs) {
        InputMessage& entry = *result.Inputs.MutableMessages()->Add();
        entry = ReadInput(input);
        if (entry.Tick() < init->GameState().SimState().CurrentTick())
            Fail("the " + entry.Type() + " of tick " + std::to_string(entry.Tick()) +
                 " comes before the battle starts");
    }
    return result;
}

Scenario ReadRecord(const std::filesystem::path& file) { return ParseRecord(ReadFile(file)); }

Scenario ParseRecord(const std::string& bytes) {
    Scenario result;
    if (!result.Inputs.ParseFromString(bytes)) Fail("is not a record of a battle");
    auto& messages = *result.Inputs.MutableMessages();
    if (!messages.empty())
        result.Init = std::dynamic_pointer_cast<const GameInitMessage>(
            InputMessageAggregator::ConvertToSimMessage(messages[0]));
    if (result.Init == nullptr) Fail("does not begin with the start of a battle");
    CheckDefinition(*result.Init);
    messages.DeleteSubrange(0, 1);
    for (const InputMessage& entry : messages)
        if (entry.Type() == GameInitMessage::descriptor()->name()) Fail("has a second start");
    return result;
}

std::string ToJson(const Scenario& scenario) {
    json result = {{"Init", ToJson(*scenario.Init)}, {"Inputs", json::array()}};
    for (const InputMessage& entry : scenario.Inputs.Messages())
        if (const auto message = InputMessageAggregator::ConvertToSimMessage(entry))
            result["Inputs"].push_back({{"Tick", entry.Tick()}, {entry.Type(), ToJson(*message)}});
    return result.dump(2) + "\n";
}

// Combines the save with the parts of `start` that saves leave out. The client does the same before it plays
// the next stage.
std::shared_ptr<const GameInitMessage> ContinueFrom(const std::shared_ptr<const GameInitMessage>& start,
                                                    const GameInitState& saved) {
    auto init = SharedRecords::Make<GameInitMessage>(start);
    SharedRecords::ShareMessage(*start, *init, "GameDefinition");
    GameInitState& state = *init->MutableGameState();
    state = saved;
    const GameInitState& first = start->GameState();
    state.MutableBattleData()->SetBattleType(first.BattleData().BattleType());
    state.MutableBattleData()->SetCurrentStageIndex(first.BattleData().CurrentStageIndex());
    if (first.BattleData().HasBossMastery())
        *state.MutableBattleData()->MutableBossMastery() = first.BattleData().BossMastery();
    if (first.HasCascadeMeterData()) *state.MutableCascadeMeterData() = first.CascadeMeterData();
    return init;
}
