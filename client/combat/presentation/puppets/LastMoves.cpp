#include "client/combat/presentation/puppets/LastMoves.h"

#include <algorithm>
#include <ranges>

#include "sim/core/runtime/TallowSimTime.h"

namespace Tallow {

void LastMoves::BeginTick() {
    std::ranges::rotate(_ticks, _ticks.end() - 1);
    _ticks[0].clear();
    _alone.clear();
    _courses.clear();
}

void LastMoves::Remove(InstanceId id) {
    const auto isIt = [id](const Move& move) { return move.InstanceId == id; };
    std::erase_if(_ticks[0], isIt);
    const auto alone = std::ranges::find_if(_alone, isIt);
    if (alone == _alone.end()) return;
    _courses.erase(_courses.begin() + (alone - _alone.begin()));
    _alone.erase(alone);
}

const LastMoves::Move* LastMoves::Find(size_t ticksAgo, InstanceId id) const {
    // Search backwards, because the object may have moved more than once in that tick.
    const auto lastFirst = _ticks[ticksAgo] | std::views::reverse;
    const auto found = std::ranges::find(lastFirst, id, &Move::InstanceId);
    return found == lastFirst.end() ? nullptr : &*found;
}

void LastMoves::GoOnAlone() {
    constexpr int32_t kLeastFall = 20;  // a smaller fall is only a rounding error on a slope
    const auto groundOf = [](const Move& move) { return Ground(move.Place.X, move.Place.Z); };
    for (const Move& move : _ticks[0]) {
        const Move *before = Find(1, move.InstanceId), *first = Find(2, move.InstanceId);
        if (!before) continue;
        const Ground step = groundOf(move) - groundOf(*before);
        Ground lastStep = first ? groundOf(*before) - groundOf(*first) : step;
        // Before a tumbleburr rolls, it jumps into its lane. Don't take this jump for a turn.
        if (std::abs(lastStep) > 2 * std::abs(step)) lastStep = step;
        // Start one tick back, because the screen doesn't show the last tick yet.
        _alone.push_back(*before);
        Course& course = _courses.emplace_back(
            Course{groundOf(*before), step, std::arg(step * std::conj(lastStep)), double(before->Place.Y)});
        const int32_t climb = move.Place.Y - before->Place.Y;
        const int32_t fall = first ? before->Place.Y - first->Place.Y - climb : 0;
        if (fall < kLeastFall) continue;
        course.Climb = climb;
        course.Fall = fall;
    }
    _ticks[0].clear();
}

const std::vector<LastMoves::Move>& LastMoves::Advance(float seconds) {
    const double ticks = seconds * Sim::TallowSimTime::TickRateHertz;
    for (size_t i = 0; i < _alone.size(); ++i) {
        auto& [place, step, turn, height, climb, fall] = _courses[i];
        place += step * ticks;
        step *= std::polar(1.0, turn * ticks);
        height = std::max(height + climb * ticks, 0.0);
        climb -= fall * ticks;
        _alone[i].Place.X = static_cast<int32_t>(place.real());
        _alone[i].Place.Y = static_cast<int32_t>(height);
        _alone[i].Place.Z = static_cast<int32_t>(place.imag());
    }
    return _alone;
}

}  // namespace Tallow
