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

// Has the inputs of a battle carried out: at once, or when the tick that they wait for begins, or the next.
class SimInputs {
  public:
    SimInputs(GameContext& context, SimState& state) : _context(context), _state(state) {}

    void SendMessage(std::shared_ptr<const google::protobuf::Message> message);
    void SendMessageInNextTick(std::shared_ptr<const google::protobuf::Message> message);
    void QueueMessage(std::shared_ptr<const google::protobuf::Message> message, int32_t tick);

    // All of a recorded battle. Throws if an input is damaged, and then none of them is queued.
    void QueueMessages(const InputMessageCollection& log);

    // Before the systems of a tick run.
    void ProcessMessages();

    // While the battle waits for the player no tick begins, so the answer of a recorded one is taken from
    // those that wait for the next.
    void ProcessMessagesUntilAnswered();

  private:
    bool ProcessNextMessage();  // false if none is left for the current tick

    GameContext& _context;
    SimState& _state;
    std::unordered_map<int32_t, std::deque<std::shared_ptr<const google::protobuf::Message>>>
        _scheduled;  // by tick
    std::vector<std::shared_ptr<const google::protobuf::Message>> _forNextTick;
};

}  // namespace TallowSimCoreLib::Game
