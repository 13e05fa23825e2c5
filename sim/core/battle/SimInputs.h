#pragma once

#include <google/protobuf/message.h>

#include <deque>
#include <memory>
#include <unordered_map>
#include <vector>

#include "sim/core/battle/SimState.h"
#include "sim/core/runtime/GameContext.h"

class InputMessageCollection;

namespace TallowSimCoreLib::Game {

// Carries out the inputs of a battle: at once, when the next tick begins, or when a given tick begins.
class SimInputs {
  public:
    SimInputs(GameContext& context, SimState& state) : _context(context), _state(state) {}

    void SendMessage(std::shared_ptr<const google::protobuf::Message> message);
    void SendMessageInNextTick(std::shared_ptr<const google::protobuf::Message> message);
    void QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick);

    // Queues the inputs of a recorded battle, except for those of an unknown type. If one of the inputs is
    // damaged, throws and queues no input at all.
    void QueueMessages(const InputMessageCollection& log);

    // Carries out the inputs that are due in the current tick. Call this before the systems of the tick run.
    void ProcessMessages();

    // Carries out the queued inputs of the current tick until one of them answers the offer of a rescue.
    // Replays need this, because the next tick begins only after this answer.
    void ProcessMessagesUntilAnswered();

  private:
    bool ProcessNextMessage();  // false if no input is left for the current tick

    GameContext& _context;
    SimState& _state;
    // The queued inputs, by the tick in which they are due.
    std::unordered_map<int32_t, std::deque<std::shared_ptr<const google::protobuf::Message>>> _scheduled;
    std::vector<std::shared_ptr<const google::protobuf::Message>> _forNextTick;
};

}  // namespace TallowSimCoreLib::Game
