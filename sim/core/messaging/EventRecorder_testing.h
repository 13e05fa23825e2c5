#pragma once

#include <vector>

#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Messaging {

// Keeps the arguments of all events of one kind that are raised while this recorder exists.
template <class Argument>
class EventRecorder final : public Subscriber {
  public:
    explicit EventRecorder(IMessageListener& output) { output.Subscribe<&EventRecorder::OnEvent>(*this); }

    std::vector<Argument> Events;

  private:
    void OnEvent(const Argument& argument) { Events.push_back(argument); }
};

}  // namespace TallowSimCoreLib::Messaging
