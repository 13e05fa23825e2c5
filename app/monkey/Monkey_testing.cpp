#include "app/monkey/Monkey_testing.h"

#include <cmath>
#include <sstream>

#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Alert.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "sdk/kestrel/Control.h"
#include "server/LocalServer.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

namespace {

using Engine::SceneObject;

constexpr double kLongestBlock = 90;  // seconds; more than all retries of one call take

// What a failing server makes the client log.
constexpr const char* kServerTrouble[] = {"Http[",          "HttpKit",           "ServerApi[",
                                          "RetriesReached", "web image request", "ToSReportingFailed"};

void CollectControls(std::span<SceneObject* const> objects, std::vector<SceneObject*>& controls) {
    for (SceneObject* object : objects) {
        if (!object->IsActive()) continue;
        if (object->Get<Engine::IClickHandler>() || object->Get<Engine::IPressHandler>())
            controls.push_back(object);
        CollectControls(object->Children(), controls);
    }
}

bool IsTouchable(SceneObject& control) {
    const SceneObject* hit = Engine::Pointers::FindHit(Engine::Canvas::ScreenRectOf(control).Center());
    return hit && (hit == &control || hit->IsBelow(control));
}

// Not under a lesson that allows other things.
bool Answers(SceneObject& control) {
    if (!IsTouchable(control)) return false;
    if (const auto* button = control.Get<TallowButton>()) return button->CanInteract();
    const auto* lists = Larkhill::FindService<IUiAllowDenyListSystem>();
    return !lists || lists->IsObjectAllowed(control);
}

}  // namespace

const Monkey::Move Monkey::kMoves[] = {
    {"tap", 500, &Monkey::TapControl},
    {"double tap", 50, &Monkey::TapTwice},
    {"tap anywhere", 60, &Monkey::TapAnywhere},
    {"drag", 50, &Monkey::DragAnywhere},
    {"back", 50, &Monkey::PressBack},
    {"type", 15, &Monkey::TypeSomething},
    {"pause", 200, &Monkey::Pause},
    {"garden", 20, &Monkey::Garden},
    {"as told", 20, &Monkey::DoAsTold},
    {"end the battle", 15, &Monkey::EndBattle},
    {"background", 12, &Monkey::GoToBackground},
    {"server failure", 12, &Monkey::FailServer},
    {"soft reboot", 4, &Monkey::Reboot},
    {"kill", 4, &Monkey::Kill},
};

void Monkey::Play(double seconds) {
    const double end = Engine::Time::Real() + seconds;
    while (Engine::Time::Real() < end) {
        if (!_player.IsRunning()) Restart();
        MakeMove();
        CheckLog();
        if (!_player.IsRunning()) continue;
        CheckInput();
        CheckProgress();
    }
}

void Monkey::CheckThatNothingIsLost() {
    Kill();
    for (int moves = 0; !_player.IsOn("landing") || !Kestrel::Control::UnfinishedTransactionIds().empty();
         ++moves) {
        if (moves == 500) Fail("The hub does not come, or a payment stays undelivered");
        if (!_player.IsRunning()) Restart();
        TapControl();
        _player.Wait(1);
    }
    CheckLog();
    CheckProgress();
}

std::string Monkey::Summary() const {
    std::string summary = "came to level " + std::to_string(_highestLevel);
    for (const auto& [move, count] : _moveCounts)
        summary += ", " + move + " " + std::to_string(count);
    return summary;
}

void Monkey::TapControl() {
    if (Engine::Alert::Current()) Engine::Alert::Press();
    const std::optional<Engine::Vector2> point = AnyControl();
    if (point) _player.Hand().Tap(*point);
    _player.Wait(Between(0.05, 0.6));
}

void Monkey::TapTwice() {
    const Engine::Vector2 point = AnyControl().value_or(AnyPoint());
    _player.Hand().Tap(point);
    if (_player.IsRunning()) _player.Hand().Tap(point);
}

void Monkey::TapAnywhere() { _player.Hand().Tap(AnyPoint()); }

void Monkey::DragAnywhere() {
    _player.Hand().Press(AnyControl().value_or(AnyPoint()));
    _player.Hand().MoveTo(AnyPoint(), 4);
    _player.Hand().Release();
}

void Monkey::PressBack() { _player.Hand().PressKey(Engine::Key::Escape); }

void Monkey::TypeSomething() {
    constexpr const char* kTexts[] = {"Moss",     "a@b.example", "12345", "<size=900>{0}",
                                      "привет 🌱", "   ",         "%s%n\\"};
    if (Engine::Pointers::Selected()) _player.Type(kTexts[_random() % std::size(kTexts)]);
}

void Monkey::Garden() {
    if (!LawnHand::IsInBattle() || !LawnHand::Scene().IsRunning()) return;
    try {
        _lawn.Play(8);
    } catch (const std::runtime_error&) {
        // A lesson or a popup is in the hand's way.
    }
}

void Monkey::DoAsTold() {
    if (!_pupil || !Larkhill::Injector::Instance()) return;
    const std::optional<Pupil::Step> step = _pupil->Look();
    if (step && _player.IsRunning()) _pupil->Do(*step);
}

// By itself it would hardly ever win.
void Monkey::EndBattle() {
    if (!LawnHand::IsInBattle() || !LawnHand::Scene().IsRunning()) return;
    Sim::ITallowSimContext& battle = LawnHand::Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    _random() % 4 == 0 ? battle.Send(CheatLoseGameMessage()) : battle.Send(CheatWinGameMessage());
    _player.Frame();
}

void Monkey::GoToBackground() { _player.StayInBackground(std::pow(10, Between(0, 5.5))); }

void Monkey::FailServer() {
    using GameServer::Delivery;
    const GameServer::LocalServer::Scripted failures[] = {
        {GameServer::Response{500}},
        {GameServer::Response{503}},
        {GameServer::Response{500}, Delivery::Dropped},
        {.delivery = Delivery::Dropped},
        {.delivery = Delivery::Cut},
    };
    const std::vector<GameServer::Request> requests = _player.Server().Requests();
    if (requests.empty()) return;
    const std::string& path = requests[_random() % requests.size()].path;
    _lastMoves.back() += " " + path;
    const auto& failure = failures[_random() % std::size(failures)];
    _player.Server().Script(path, failure, 1 + _random() % 4);
    _hasServerFailed = true;
}

void Monkey::Reboot() {
    if (Larkhill::Injector::Instance()) _player.SoftReboot();
}

void Monkey::Kill() {
    if (_player.IsRunning()) {
        if (_player.IsOn("landing") || LawnHand::IsInBattle()) _coinsAtKill = Coins();
        _player.Kill();
    }
    CheckLog();
    Restart();
}

void Monkey::MakeMove() {
    int total = 0;
    for (const Move& move : kMoves)
        total += move.weight;
    const Move* move = kMoves;
    for (int roll = _random() % total; roll >= move->weight; ++move)
        roll -= move->weight;
    _lastMoves.push_back(move->name);
    if (_lastMoves.size() > 25) _lastMoves.pop_front();
    ++_moveCounts[move->name];
    (this->*move->make)();
}

void Monkey::Restart() {
    _player.Start();
    _player.Frame();
    _hasServerFailed = false;
    _lastTouchableTime = Engine::Time::Real();
}

void Monkey::CheckLog() {
    const std::string errors = _player.UnexpectedErrors();
    const std::string news = errors.substr(std::exchange(_errorsRead, errors.size()));
    const auto isNamed = [&](const char* trouble) { return news.find(trouble) != std::string::npos; };
    if (!news.empty() && !(_hasServerFailed && std::ranges::any_of(kServerTrouble, isNamed)))
        Fail("An error: " + news);
}

void Monkey::CheckInput() {
    const double now = Engine::Time::Real();
    if (now - _lastTouchableTime < 10) return;  // looking costs more than a move
    std::vector<SceneObject*> controls;
    CollectControls(SceneObject::Roots(), controls);
    if (Engine::Alert::Current() ||
        std::ranges::any_of(controls, [](SceneObject* control) { return Answers(*control); }) ||
        (_pupil && Larkhill::Injector::Instance() && _pupil->Look()))
        _lastTouchableTime = now;
    if (now - _lastTouchableTime <= kLongestBlock) return;

    // After the fourth fatal error in a row the dialog has no button, and a player closes the game.
    const auto* breaker = Larkhill::FindService<FatalErrorRebootCircuitBreaker>();
    if (!_hasServerFailed || !breaker || !breaker->IsRebootRestricted()) Fail("Nothing answers");
    Kill();
}

void Monkey::CheckProgress() {
    if (!_player.IsOn("landing")) return;
    const int32_t level = Player::Get<TrackController>().GetCurrentLevelNumber();
    if (level < _highestLevel) Fail("Back at level " + std::to_string(level));
    _highestLevel = level;
    const int64_t coinsAtKill = std::exchange(_coinsAtKill, 0);
    if (Coins() < coinsAtKill)
        Fail("Of " + std::to_string(coinsAtKill) + " coins a kill left " + std::to_string(Coins()));
}

int64_t Monkey::Coins() { return Player::Get<IPlayerInventoryDataManager>().Coins(); }

void Monkey::Fail(const std::string& why) const {
    std::string story = why + "\n" + _player.Describe() + "The last moves:\n";
    for (const std::string& move : _lastMoves)
        story += "  " + move + "\n";
    throw std::runtime_error(story);
}

Engine::Vector2 Monkey::AnyPoint() {
    const float x = static_cast<float>(Between(0, Engine::Screen::Width()));
    return {x, static_cast<float>(Between(0, Engine::Screen::Height()))};
}

std::optional<Engine::Vector2> Monkey::AnyControl() {
    std::vector<SceneObject*> controls;
    CollectControls(SceneObject::Roots(), controls);
    while (!controls.empty()) {
        std::swap(controls[_random() % controls.size()], controls.back());
        SceneObject& control = *controls.back();
        controls.pop_back();
        if (!IsTouchable(control)) continue;
        if (!_lastMoves.empty()) _lastMoves.back() += " " + control.Path();
        return PointOn(control);
    }
    return std::nullopt;
}

// Of a text with links, on one of them.
Engine::Vector2 Monkey::PointOn(SceneObject& control) {
    constexpr int kTries = 30;
    const Engine::Rect rect = Engine::Canvas::ScreenRectOf(control);
    if (const auto* label = control.Get<Engine::Label>())
        for (int i = 0; i < kTries; ++i) {
            const Engine::Vector2 point =
                rect.At({static_cast<float>(Between(0, 1)), static_cast<float>(Between(0, 1))});
            if (label->LinkAt(point) >= 0) return point;
        }
    return rect.Center();
}

}  // namespace Tallow
