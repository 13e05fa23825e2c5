#include "sim/database/RuleWalk.h"

#include <unordered_map>
#include <unordered_set>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/FieldRules.h"

namespace TallowSimCoreLib::Game {
namespace {

using google::protobuf::Descriptor;
using google::protobuf::DescriptorPool;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

// A message that is being checked, and its position in the message that contains it.
struct Place {
    const Message& Here;
    const Place* Above = nullptr;
    const FieldDescriptor* Field = nullptr;
    int Index = -1;  // the index in Field if that is a list, otherwise -1
};

std::string NameField(const FieldDescriptor& field, int index) {
    return index < 0 ? field.name() : field.name() + "[" + std::to_string(index) + "]";
}

// Says what to check in one kind of message. Rules has the fields with rules. Ways has the fields that
// contain other messages to check.
struct Plan {
    struct Way {
        const FieldDescriptor* Field;
        const Plan* Part;
    };
    std::vector<std::pair<const FieldDescriptor*, const FieldRule*>> Rules;
    std::vector<Way> Ways;
};

class Plans {
  public:
    Plans() {
        for (const FieldRule& rule : GetFieldRules()) {
            const auto* field = DescriptorPool::generated_pool()->FindFieldByName(rule.Field);
            _plans[field->containing_type()].Rules.push_back({field, &rule});
        }
        std::unordered_set<const Descriptor*> seen;
        while (FindWays(CombatDatabase::descriptor(), seen))
            seen.clear();
    }

    const Plan& Get() const { return _plans.at(CombatDatabase::descriptor()); }

  private:
    // Fills Plan::Ways for `kind` and for all messages in it. Returns true if it has added any fields. Call
    // this until it returns false: messages can contain each other, so one call can miss some fields.
    bool FindWays(const Descriptor* kind, std::unordered_set<const Descriptor*>& seen) {
        if (!seen.insert(kind).second) return false;
        Plan& plan = _plans[kind];
        bool hasFound = false;
        for (int i = 0; i < kind->field_count(); ++i) {
            const FieldDescriptor* field = kind->field(i);
            if (!field->message_type() || field->is_map()) continue;
            hasFound = FindWays(field->message_type(), seen) || hasFound;
            const Plan& part = _plans[field->message_type()];
            const auto isKnown = [&](const Plan::Way& way) { return way.Field == field; };
            if ((part.Rules.empty() && part.Ways.empty()) || std::ranges::any_of(plan.Ways, isKnown))
                continue;
            plan.Ways.push_back({field, &part});
            hasFound = true;
        }
        return hasFound;
    }

    std::unordered_map<const Descriptor*, Plan> _plans;
};

class RuleWalk {
  public:
    RuleWalk(const DatabaseTables& tables, DataFaults& faults) : _tables(tables), _faults(faults) {}

    // Returns false if the message itself breaks a rule and must be removed.
    bool Check(Message& message, const Plan& plan, const Place& place) {
        const Reflection& reflection = *message.GetReflection();
        for (const auto& [field, part] : plan.Ways) {
            if (field->is_repeated()) {
                KeepIf(message, field, [&, field = field, part = part](int i) {
                    Message& entry = *reflection.MutableRepeatedMessage(&message, field, i);
                    return Check(entry, *part, {entry, &place, field, i});
                });
            } else if (reflection.HasField(message, field)) {
                Message& inner = *reflection.MutableMessage(&message, field);
                if (!Check(inner, *part, {inner, &place, field})) reflection.ClearField(&message, field);
            }
        }
        bool isSound = true;
        for (const auto& [field, rule] : plan.Rules)
            isSound = Apply(*rule, field, message, place) && isSound;
        return isSound;
    }

  private:
    bool Apply(const FieldRule& rule, const FieldDescriptor* field, Message& holder, const Place& place) {
        const Reflection& reflection = *holder.GetReflection();
        const bool isNumber = field->cpp_type() == FieldDescriptor::CPPTYPE_INT32;
        const auto test = [&](int32_t value, int index) {
            if (rule.IsSound(_tables, holder, value)) return true;
            Report(place, NameField(*field, index),
                   (isNumber ? std::to_string(value) + " " : "") + rule.Problem);
            return false;
        };
        if (rule.Switch) {
            const FieldDescriptor* control = holder.GetDescriptor()->FindFieldByName(rule.Switch);
            const bool isOn = control->is_repeated() ? reflection.FieldSize(holder, control) > 0
                                                     : reflection.HasField(holder, control);
            if (isOn && !test(isNumber ? reflection.GetInt32(holder, field) : 0, -1))
                reflection.ClearField(&holder, control);
            return true;
        }
        if (field->is_repeated()) {
            KeepIf(holder, field, [&](int i) {
                return test(isNumber ? reflection.GetRepeatedInt32(holder, field, i) : i, i);
            });
            return true;
        }
        if (field->real_containing_oneof() && !reflection.HasField(holder, field)) return true;
        return test(isNumber ? reflection.GetInt32(holder, field) : 0, -1);
    }

    template <class Test>
    static void KeepIf(Message& message, const FieldDescriptor* list, Test isSound) {
        const Reflection& reflection = *message.GetReflection();
        int kept = 0;
        for (int i = 0; i < reflection.FieldSize(message, list); ++i) {
            if (!isSound(i)) continue;
            if (kept != i) reflection.SwapElements(&message, list, kept, i);
            ++kept;
        }
        while (reflection.FieldSize(message, list) > kept)
            reflection.RemoveLast(&message, list);
    }

    // Reports the fault under the name of the outermost record that has an id. If no record has one, uses the
    // name of the part of the database that contains the fault.
    void Report(const Place& place, std::string field, std::string problem) {
        const Place* record = nullptr;
        const Place* top = &place;
        for (const Place* at = &place; at->Above; at = at->Above) {
            if (FindIdField(at->Here)) record = at;
            top = at;
        }
        if (!record) record = top;
        for (const Place* at = &place; at != record; at = at->Above)
            field = NameField(*at->Field, at->Index) + "." + field;
        _faults.push_back({NameRecord(record->Here), std::move(field), std::move(problem)});
    }

    const DatabaseTables& _tables;
    DataFaults& _faults;
};

}  // namespace

void EnforceFieldRules(CombatDatabase& database, const DatabaseTables& tables, DataFaults& faults) {
    RuleWalk(tables, faults).Check(database, Plans().Get(), {database});
}

}  // namespace TallowSimCoreLib::Game
