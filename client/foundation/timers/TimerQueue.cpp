#include "client/foundation/timers/TimerQueue.h"

#include "engine/core/Log.h"

namespace Tallow {

namespace {

// The pause between deferred timers, so that they don't all fire in the first frame after a battle.
constexpr TimeSpan kReleaseInterval = TimeSpan::FromMilliseconds(500);

// If the clock goes back by more than this, all timers are due. A smaller step back is only a correction by
// the server.
constexpr TimeSpan kLargestCorrection = TimeSpan::FromMinutes(1);

bool IsInBattle(const IBattleState* battle) { return battle && battle->IsInBattle(); }

}  // namespace

void TimerQueue::Add(uint64_t id, DateTime target, Larkhill::Callback<> command, bool canBeDeferred) {
    _added.emplace(target, Timer{id, std::move(command), canBeDeferred});
}

bool TimerQueue::Remove(uint64_t id) {
    for (Timers* timers : {&_current, &_added, &_deferred})
        if (std::erase_if(*timers, [=](const auto& timer) { return timer.second.id == id; })) return true;
    return false;
}

void TimerQueue::FireThoseDue(DateTime now, const IBattleState* battle) {
    const bool isTurnedBack = now + kLargestCorrection < std::exchange(_lastCheck, now);
    if (isTurnedBack) _nextRelease = {};
    _current.merge(_added);
    while (!_current.empty() && (isTurnedBack || _current.begin()->first < now))
        FireFirst(_current, battle);

    if (_deferred.empty() || IsInBattle(battle) || _nextRelease >= now) return;
    _nextRelease = now + kReleaseInterval;
    DateTime target = _deferred.begin()->first;
    while (!_deferred.empty() && _deferred.begin()->first == target && !IsInBattle(battle))
        FireFirst(_deferred, battle);
}

void TimerQueue::FireFirst(Timers& timers, const IBattleState* battle) {
    auto first = timers.extract(timers.begin());
    if (first.mapped().canBeDeferred && IsInBattle(battle)) {
        _deferred.insert(std::move(first));
        return;
    }
    try {
        first.mapped().command();
    } catch (...) {
        Engine::Log::CurrentException("Timer");
    }
}

}  // namespace Tallow
