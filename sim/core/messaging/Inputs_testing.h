#pragma once

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include <string>

#include "sim/core/messaging/InputMessageProcessor.h"
#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Messaging {

// Gives inputs to a battle and tells what they raise.
class InputSender final : public Subscriber {
  public:
    explicit InputSender(GameContext& context) : _context(context) {
        context.Output.Subscribe<&InputSender::OnEvent>(*this);
    }

    // The fields are written like UnitInstanceId: 3. Returns the names of the events in their order, with the
    // reason in place of SimError.
    template <class Input>
    std::string Send(const std::string& fields = "") {
        Input input;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, &input)) << fields;
        _raised.clear();
        InputMessageProcessor::Process(_context, input);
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
