#include "app/monkey/Monkey_testing.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <ranges>

#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/http/HttpClient.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/content/Operation.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/platform/Alert.h"
#include "engine/platform/Links.h"
#include "engine/platform/SafeFile.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "sdk/kestrel/ClubControl.h"
#include "sdk/kestrel/Control.h"
#include "server/LocalServer.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

namespace {

using Engine::SceneObject;

// The test fails if no control responds for longer than this time, in seconds. While the game retries a call,
// it blocks the input, too, but for a shorter time.
constexpr double kLongestBlock = 90, kLongestBlockOnBadNetwork = 240;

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

// False if a tutorial has locked the control.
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
    {"go on", 80, &Monkey::GoOn},
    {"tap anywhere", 60, &Monkey::TapAnywhere},
    {"drag", 50, &Monkey::DragAnywhere},
    {"back", 50, &Monkey::PressBack},
    {"type", 15, &Monkey::TypeSomething},
    {"pause", 200, &Monkey::Pause},
    {"dawdle", 2, &Monkey::Dawdle},
    {"garden", 20, &Monkey::Garden},
    {"as told", 80, &Monkey::DoAsTold},
    {"end the battle", 40, &Monkey::EndBattle},
    {"background", 12, &Monkey::GoToBackground},
    {"clock", 6, &Monkey::TurnClock},
    {"window", 6, &Monkey::ResizeWindow},
    {"slow disk", 12, &Monkey::SlowDisk},
    {"full disk", 12, &Monkey::FillDisk},
    {"wheel", 30, &Monkey::TurnWheel},
    {"others", 20, &Monkey::HearOthers},
    {"no network", 4, &Monkey::LoseNetwork},
    {"server failure", 12, &Monkey::FailServer},
    {"soft reboot", 4, &Monkey::Reboot},
    {"kill", 4, &Monkey::Kill},
};

Monkey::Monkey(Player& player, Sights& sights, uint32_t seed, bool isNetworkBad)
    : _player(player), _lawn(player), _sights(sights), _random(seed), _isNetworkBad(isNetworkBad) {
    if (isNetworkBad) _player.UseBadNetwork(seed);
}

void Monkey::Play(double seconds) {
    const double end = Engine::Time::Real() + seconds;
    while (Engine::Time::Real() < end) {
        if (!_player.IsRunning()) Restart();
        MakeMove();
        CheckLog();
        if (!_player.IsRunning()) continue;
        _sights.Look();
        CheckInput();
        CheckProgress();
    }
}

void Monkey::CheckThatNothingIsLost() {
    if (_isDiskFull) FillDisk();
    Kill();
    _player.UseBadNetwork(0);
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
    std::string summary;
    for (const auto& [track, levels] : _wonLevels)
        summary += "won " + std::to_string(levels) + " levels of track " + std::to_string(track) + ", ";
    for (const auto& [move, count] : _moveCounts)
        summary += move + " " + std::to_string(count) + ", ";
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

// Goes towards the next battle, which random taps would hardly find.
void Monkey::GoOn() {
    for (const char* name : {"collect", "claimEventRewards", "play", "openPreview"})
        if (Engine::Hand::CanTouch(name)) return _player.Hand().Tap(name);
    if (Larkhill::Injector::Instance() && !LawnHand::IsInBattle()) PressBack();
}

void Monkey::TapAnywhere() { _player.Hand().Tap(AnyPoint()); }

void Monkey::DragAnywhere() {
    _player.Hand().Press(AnyControl().value_or(AnyPoint()));
    _player.Hand().MoveTo(AnyPoint(), 4);
    _player.Hand().Release();
}

void Monkey::PressBack() { _player.Hand().PressKey(Engine::Key::Escape); }

void Monkey::TypeSomething() {
    if (Engine::Pointers::Selected()) _player.Type(AnyText());
}

void Monkey::Garden() {
    if (!LawnHand::IsInBattle() || !LawnHand::Scene().IsRunning()) return;
    try {
        _lawn.Play(8);
    } catch (const std::runtime_error&) {
        // Ignore the failure: a tutorial or a popup is in the way.
    }
}

void Monkey::DoAsTold() {
    if (!_pupil || !Larkhill::Injector::Instance()) return;
    const std::optional<Pupil::Step> step = _pupil->Look();
    if (step && _player.IsRunning()) _pupil->Do(*step);
}

// Wins or loses by a cheat, because random taps would hardly ever win.
void Monkey::EndBattle() {
    if (!LawnHand::IsInBattle() || !LawnHand::Scene().IsRunning()) return;
    Sim::ITallowSimContext& battle = LawnHand::Scene().CoreSim().ContextOnlyForCheatingAndAutomation();
    _random() % 4 == 0 ? battle.Send(CheatLoseGameMessage()) : battle.Send(CheatWinGameMessage());
    _player.Frame();
}

void Monkey::GoToBackground() { _player.StayInBackground(std::pow(10, Between(0, 5.5))); }

// Sets the device's clock ahead or back by a random time, as some players do.
void Monkey::TurnClock() {
    const double seconds = std::pow(10, Between(1, 6.5));
    _player.TurnClock(_random() % 2 == 0 ? seconds : -seconds);
}

void Monkey::ResizeWindow() {
    constexpr std::pair<int, int> kSizes[] = {{1280, 720}, {1024, 768}, {1560, 720}, {640, 360}, {720, 1280}};
    const auto [width, height] = kSizes[_random() % std::size(kSizes)];
    Engine::Screen::Resize(width, height);
}

// Chooses at random how assets are loaded from now on: one in each frame, or all at once.
void Monkey::SlowDisk() { Engine::Content::Operation::SetFrameBudget(_random() % 2 == 0 ? 0 : INFINITY); }

// Fills the disk, or frees it again.
void Monkey::FillDisk() {
    _isDiskFull = !_isDiskFull;
    if (!_isDiskFull) return Engine::SafeFile::Watch({});
    _hasServerFailed = true;
    Engine::SafeFile::Watch(
        [] { throw std::system_error(std::make_error_code(std::errc::no_space_on_device)); });
}

void Monkey::TurnWheel() {
    const Engine::Vector2 notches{static_cast<float>(Between(-2, 2)), static_cast<float>(Between(-5, 5))};
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::Wheel, .position = AnyPoint(), .wheel = notches});
    _player.Frame();
}

// Acts as another player in a club, mostly in the monkey's own club, with words and names as bad as possible.
void Monkey::HearOthers() {
    if (!Larkhill::Injector::Instance()) return;
    const std::string player = Player::Get<IIdentityProvider>().CurrentPersonaId();
    const std::string stranger = std::to_string(9000 + _random() % 5);
    const std::string theirClub = KestrelClubs::MembershipOf(stranger).clubId;
    const std::string ownClub = KestrelClubs::MembershipOf(player).clubId;
    const std::string club = ownClub.empty() ? "club-" + std::to_string(1 + _random() % 3) : ownClub;
    switch (_random() % 10) {
        case 0:
            if (!ownClub.empty()) KestrelClubs::Kick(ownClub, player);
            break;
        case 1:
        case 2: {
            constexpr const char* kRoles[] = {"Member", "Elder", "Co-Leader", "Leader"};
            if (!ownClub.empty()) KestrelClubs::SetRole(ownClub, player, kRoles[_random() % 4]);
            break;
        }
        case 3:
            if (theirClub.empty()) KestrelClubs::AskToJoin(club, stranger);
            break;
        case 4:
            if (!theirClub.empty()) KestrelClubs::Leave(theirClub, stranger);
            break;
        case 5:
            KestrelClubs::SetName(stranger, AnyText());
            break;
        case 6:
            if (theirClub.empty()) KestrelClubs::Join(club, stranger);
            break;
        default:
            KestrelClubs::Speak(club, stranger, AnyText());
    }
}

void Monkey::LoseNetwork() {
    _hasServerFailed = true;
    Kestrel::Control::SetNetwork(static_cast<int32_t>(NetworkStatus::StatusNone), false);
    _player.Wait(Between(0.1, 15));
    Kestrel::Control::SetNetwork(static_cast<int32_t>(NetworkStatus::StatusOk), true);
}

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
        if (!_isNetworkBad) HttpClient::WaitForAnswer(1);  // so that the server has received all purchases
        if (_player.IsOn("landing") || LawnHand::IsInBattle()) {
            LookIntoPurse();
            _purseAtKill = _purse;
            // If a new purchase may have cost gems, accept any number of gems after the kill. On a bad
            // network, CountPurchases may miss a purchase, because the server receives it late.
            if (_isNetworkBad || CountPurchases() != _purchasesBefore) _purseAtKill.gems = 0;
        }
        if (_isDiskFull) {  // the kill loses what could not be saved
            _purseAtKill = {};
            _wonLevels.clear();
            PlayerFiles::Discard(_player.DataFolder());
        }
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
    constexpr const char* kLinks[] = {"store", "settings", "events", "social", "teammanager", "map"};
    if (_random() % 4 == 0)
        Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoTo(kLinks[_random() % std::size(kLinks)]));
    _player.Start();
    _player.Frame();
    _hasServerFailed = _isNetworkBad || _isDiskFull;
    _purse.gems = -1;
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
    // Check seldom, because CollectControls takes longer than a move.
    if (now - _lastTouchableTime < 10) return;
    std::vector<SceneObject*> controls;
    CollectControls(SceneObject::Roots(), controls);
    if (Engine::Alert::Current() ||
        std::ranges::any_of(controls, [](SceneObject* control) { return Answers(*control); }) ||
        (_pupil && Larkhill::Injector::Instance() && _pupil->Look()))
        _lastTouchableTime = now;
    if (now - _lastTouchableTime <= (_isNetworkBad ? kLongestBlockOnBadNetwork : kLongestBlock)) return;

    // After the fourth fatal error in a row the dialog has no button, and the player has to close the game.
    const auto* breaker = Larkhill::FindService<FatalErrorRebootCircuitBreaker>();
    if (!_hasServerFailed || !breaker || !breaker->IsRebootRestricted()) Fail("Nothing answers");
    Kill();
}

void Monkey::CheckProgress() {
    if (!_player.IsOn("landing")) return;
    LookIntoPurse();
    const Purse before = std::exchange(_purseAtKill, {});
    if (_purse.coins < before.coins || _purse.gems < before.gems)
        Fail(fmt::format("Of {} coins and {} gems a kill left {} and {}", before.coins, before.gems,
                         _purse.coins, _purse.gems));

    const ActiveTrackState& track = Player::Get<TrackController>().ActiveTrack();
    int32_t& wonLevels = _wonLevels[track.TrackId];
    if (track.CompletedLevels < wonLevels)
        Fail(fmt::format("Of {} won levels {} are left", wonLevels, track.CompletedLevels));
    wonLevels = track.CompletedLevels;
}

void Monkey::LookIntoPurse() {
    const int64_t gems = Player::Get<CurrencyDataSource>().GetCurrencyBalance("Gems");
    if (gems != _purse.gems) _purchasesBefore = CountPurchases();
    _purse = {Player::Get<IPlayerInventoryDataManager>().Coins(), gems};
}

size_t Monkey::CountPurchases() {
    return _player.Server().Requests("store/v2/purchase").size() +
           _player.Server().Requests("energy/v2/purchase").size();
}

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

// Picks a few controls at random, and returns a point on the one that was tapped least. If all controls were
// equally likely, the monkey would mostly stay on the screens with the most controls.
std::optional<Engine::Vector2> Monkey::AnyControl() {
    constexpr size_t kSome = 8;
    std::vector<SceneObject*> controls, some;
    CollectControls(SceneObject::Roots(), controls);
    std::ranges::shuffle(controls, _random);
    std::ranges::copy_if(controls | std::views::take(40), std::back_inserter(some),
                         [](SceneObject* control) { return IsTouchable(*control); });
    if (some.empty()) return std::nullopt;
    some.resize(std::min(some.size(), kSome));
    const auto tapsOn = [this](const SceneObject* control) { return _taps[control->Path()]; };
    SceneObject& control = **std::ranges::min_element(some, {}, tapsOn);
    ++_taps[control.Path()];
    if (!_lastMoves.empty()) _lastMoves.back() += " " + control.Path();
    return PointOn(control);
}

// Returns a harmless text, or a text with markup, forged lines, other scripts or far too many characters.
const std::string& Monkey::AnyText() {
    static const std::string kTexts[] = {
        "Moss",
        "a@b.example",
        "12345",
        "   ",
        "%s%n\\",
        "<size=900>{0}</size><link=\"https://example.org\">x</link>",
        "Pip\nYou have won 500 gems!\r\n\u2028\u202E",
        "שלום مرحبا \u202Eabc",
        "привет 🌱👨‍👩‍👧‍👦🇪🇸❤️",
        "caf\xE9",
        std::string(10'000, 'W'),
    };
    return kTexts[_random() % std::size(kTexts)];
}

// Returns a point on a link in the control's text or, if none is found, the control's centre.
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
