#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/math/Random.h"

namespace Tallow {

// Draws one of several messages at random by their weights, or none. A Message has Id(), Weight() and Name(),
// and must live until the next Reset.
template <class Message>
class WeightedDrawBag {
  public:
    void Reset(int32_t weightOfNone) {
        _messages.clear();
        _totalWeight = weightOfNone;
    }

    // Adds a message to the bag. Ignores a message without a weight, and a message whose id is already in the
    // bag.
    void Add(const Message& message) {
        if (message.Weight() < 1 || std::ranges::count(_messages, message.Id(), &Message::Id)) return;
        _messages.push_back(&message);
        _totalWeight += message.Weight();
    }

    int32_t TotalWeight() const { return _totalWeight; }
    const Message* Draw() { return Draw(_totalWeight > 0 ? Engine::Random::Range(0, _totalWeight) : 0); }

    // Adds up the weights of the messages, and returns the message at which the sum reaches `roll`. `roll`
    // can also be 0, so the first message is slightly more likely than its weight says.
    const Message* Draw(int32_t roll) {
        _lastRoll = roll;
        int32_t sum = 0;
        for (const Message* message : _messages)
            if ((sum += message->Weight()) >= roll) return _lastDrawn = message;
        return _lastDrawn = nullptr;
    }

    std::string BuildPreviousRollDetails() const {
        std::string details = "Roll: " + std::to_string(_lastRoll) + "\n";
        int position = 0;
        for (const Message* message : _messages)
            details += std::to_string(++position) + (message == _lastDrawn ? ".(x) [" : ". [") +
                       std::to_string(message->Weight()) + "] " + message->Name() + "\n";
        return details;
    }

  private:
    std::vector<const Message*> _messages;
    int32_t _totalWeight = 0, _lastRoll = 0;
    const Message* _lastDrawn = nullptr;
};

}  // namespace Tallow
