#pragma once

#include <string>

#include "sim/core/battle/InputMessageProcessor.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Messaging {

// Sends inputs to a battle and records which events they raise.
class InputSender final : public Subscriber {
  public:
    explicit InputSender(GameContext& context) : _context(context) {
        context.Output.Subscribe<&InputSender::OnEvent>(*this);
    }

    // Sends an input whose fields have these values. Returns the names of the events that the input raises,
    // in their order. For SimError, returns the reason instead of the name.
    template <class Input, class... Values>
    std::string Send(const Values&... values) {
        _raised.clear();
        InputMessageProcessor::Process(_context, MessageFactory::Create<Input>(values...));
        return _raised;
    }

  private:
    void OnEvent(const RaisedEvent& event) {
        if (!_raised.empty()) _raised += " ";
        _raised += event.Info.Name == "SimError" ? event.ToString() : event.Info.Name;
    }

    GameContext& _context;
    std::string _raised;
};

}  // namespace TallowSimCoreLib::Messaging
