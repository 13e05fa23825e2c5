#include "tools/battle/fuzz/MessageMutator.h"

#include <memory>
#include <random>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/core/runtime/GameComponentsLookup.h"
#include "sim/database/Serialization.h"

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

namespace {

void ListMessages(Message& message, std::vector<Message*>& all) {
    if (message.GetDescriptor()->field_count() > 0) all.push_back(&message);
    const Reflection& reflection = *message.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    reflection.ListFields(message, &fields);
    for (const FieldDescriptor* field : fields) {
        if (field->message_type() == nullptr) continue;
        if (!field->is_repeated()) ListMessages(*reflection.MutableMessage(&message, field), all);
        for (int i = 0; field->is_repeated() && i < reflection.FieldSize(message, field); ++i)
            ListMessages(*reflection.MutableRepeatedMessage(&message, field, i), all);
    }
}

int32_t PickNumber(std::mt19937& random) {
    if (random() % 2 == 0) return kExtremeNumbers[random() % std::size(kExtremeNumbers)];
    return static_cast<int32_t>(random() % (random() % 2 == 0 ? 12 : 260));
}

void MutateList(Message& message, const FieldDescriptor* field, std::mt19937& random) {
    const Reflection& reflection = *message.GetReflection();
    const int size = reflection.FieldSize(message, field);
    if (size > 0 && random() % 2 == 0) {
        reflection.SwapElements(&message, field, static_cast<int>(random() % size), size - 1);
        reflection.RemoveLast(&message, field);
    } else if (field->message_type() != nullptr) {
        Message& added = *reflection.AddMessage(&message, field);
        if (size > 0 && random() % 2 == 0)
            added.CopyFrom(reflection.GetRepeatedMessage(message, field, static_cast<int>(random() % size)));
    } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT32) {
        reflection.AddInt32(&message, field, PickNumber(random));
        reflection.SwapElements(&message, field, 0, size);
    }
}

// Returns the type of the message that a recorded input or a saved component holds as bytes. Returns null if
// `holder` is neither of them.
const Message* FindFormOfBytes(const Message& holder) {
    using namespace TallowSimCoreLib;
    if (const auto* entry = dynamic_cast<const InputMessage*>(&holder)) {
        const InputInfo* input = InputMessageProcessor::Find(entry->Type());
        return input != nullptr ? input->Prototype : nullptr;
    }
    const auto* saved = dynamic_cast<const SerializedComponent*>(&holder);
    const int component = saved != nullptr ? GameComponentsLookup::FindBySaveId(saved->ComponentId()) : -1;
    return component >= 0 ? GameComponentsLookup::Get(component).Prototype : nullptr;
}

void MutateText(Message& message, const FieldDescriptor* field, std::mt19937& random) {
    const Reflection& reflection = *message.GetReflection();
    const Message* form = field->type() == FieldDescriptor::TYPE_BYTES ? FindFormOfBytes(message) : nullptr;
    if (form == nullptr || form->GetDescriptor()->field_count() == 0)
        return reflection.ClearField(&message, field);
    reflection.SetString(&message, field,
                         MutateMessage(*form, reflection.GetString(message, field), random()));
}

void MutateField(Message& message, const FieldDescriptor* field, std::mt19937& random) {
    if (field->is_repeated()) return MutateList(message, field, random);
    const Reflection& reflection = *message.GetReflection();
    switch (field->cpp_type()) {
        case FieldDescriptor::CPPTYPE_INT32:
            return reflection.SetInt32(&message, field, PickNumber(random));
        case FieldDescriptor::CPPTYPE_UINT32:
            return reflection.SetUInt32(&message, field, static_cast<uint32_t>(PickNumber(random)));
        case FieldDescriptor::CPPTYPE_BOOL:
            return reflection.SetBool(&message, field, !reflection.GetBool(message, field));
        case FieldDescriptor::CPPTYPE_ENUM:
            return reflection.SetEnumValue(&message, field,
                                           random() % (field->enum_type()->value_count() + 1));
        case FieldDescriptor::CPPTYPE_MESSAGE:
            if (reflection.HasField(message, field)) return reflection.ClearField(&message, field);
            reflection.MutableMessage(&message, field);
            return;
        case FieldDescriptor::CPPTYPE_STRING:
            return MutateText(message, field, random);
        default:
            return reflection.ClearField(&message, field);
    }
}

}  // namespace

std::string MutateMessage(const Message& form, std::string_view bytes, uint32_t seed) {
    std::mt19937 random(seed);
    const std::unique_ptr<Message> root(form.New());
    root->ParsePartialFromArray(bytes.data(), static_cast<int>(bytes.size()));
    for (int changes = 1 + random() % 4; changes > 0; --changes) {
        std::vector<Message*> all;  // listed again, because a change may have destroyed some messages
        ListMessages(*root, all);
        Message& message = *all[random() % all.size()];
        const auto& type = *message.GetDescriptor();
        MutateField(message, type.field(static_cast<int>(random() % type.field_count())), random);
    }
    return TallowSimCoreLib::Game::Serialize(*root);
}
