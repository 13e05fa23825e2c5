#pragma once

#include <algorithm>

#include "engine/fields/FieldKinds.h"

namespace Tallow {

// A list that says what a component does at each event. `kEvent` is the member of a row that names the event.
// A content template inherits the rows of its base, but its own rows replace those for the same event.
template <class Row, auto kEvent>
struct EventRows : std::vector<Row> {
    void ReadFrom(const Engine::AuthoredValue& value) {
        std::vector<Row> own;
        Engine::ReadField(own, value);
        std::erase_if(*this, [&](const Row& inherited) {
            return std::ranges::count(own, inherited.*kEvent, kEvent) > 0;
        });
        this->insert(this->end(), own.begin(), own.end());
    }
    void CloneFrom(const EventRows& from, const Engine::CloneMap& clones) {
        Engine::CloneField<std::vector<Row>>(*this, from, clones);
    }
};

}  // namespace Tallow
