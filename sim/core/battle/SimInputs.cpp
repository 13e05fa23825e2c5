/*
 * Delivers inputs to the battle from two stores: a list for the next tick and queues sorted by
 * tick. Both end in SendMessage, which starts the battle for a GameInitMessage and hands other
 * inputs to the InputMessageProcessor once it has started.
 */
#include "sim/core/battle/SimInputs.h"

#include <utility>

#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/logging/TallowSimLog.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

void SimInputs::SendMessage(std::shared_ptr<const google::protobuf::Message> message) {
    if (auto init = std::dynamic_pointer_cast<const GameInitMessage>(message))
        _state.Initialize(std::move(init));
    else if (_state.HasStarted())
        InputMessageProcessor::Process(_context, *message);
    else
        TallowSimLog::Warn(SimLogCategory::Messaging,
                           "Ignored " + message->GetTypeName() + " before the start of the battle");
}

void SimInputs::SendMessageInNextTick(std::shared_ptr<const google::protobuf::Message> message) {
    _forNextTick.push_back(std::move(message));
}

void SimInputs::QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick) {
    _scheduled[tick].push_back(std::move(message));
}

void SimInputs::QueueMessages(const InputMessageCollection& log) {
    // Converts the whole log before queueing anything, so an exception from a damaged entry leaves
    // _scheduled as it was.
    std::vector<std::pair<int32_t, std::shared_ptr<const google::protobuf::Message>>> messages;
    for (const InputMessage& entry : log.Messages()) {
        if (auto message = InputMessageAggregator::ConvertToSimMessage(entry))
            messages.emplace_back(entry.Tick(), std::move(message));
        else
            TallowSimLog::Warn(SimLogCategory::Messaging,
                               "Skipped a recorded input of unknown type " + entry.Type());
    }
    for (auto& [tick, message] : messages)
        QueueMessage(std::move(message), tick);
}

// An input can change the current tick: when a restored battle starts, it continues at the tick of its save.
// So ProcessNextMessage looks at the current tick anew for each input.
void SimInputs::ProcessMessages() {
    // The list is emptied before its inputs run. What event handlers add meanwhile lands in the
    // new list and waits for another tick, and the loop's own list doesn't change under it.
    for (auto& message : std::exchange(_forNextTick, {}))
        SendMessage(std::move(message));
    while (ProcessNextMessage()) {
    }
}

void SimInputs::ProcessMessagesUntilAnswered() {
    while (_context.HasUnique<WaitingOnInputComponent>() && ProcessNextMessage()) {
    }
}

bool SimInputs::ProcessNextMessage() {
    // Only an exact match counts: an input queued for tick 3 isn't found while the battle is at
    // tick 5.
    const auto due = _scheduled.find(_context.CurrentTick());
    if (due == _scheduled.end()) return false;

    // The input leaves the queue before it is carried out, because its event handlers may queue
    // further inputs, which can invalidate the iterator.
    const auto message = std::move(due->second.front());
    due->second.pop_front();
    if (due->second.empty()) _scheduled.erase(due);
    SendMessage(message);
    return true;
}

}  // namespace TallowSimCoreLib::Game
