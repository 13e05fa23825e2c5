#include "app/Player.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <google/protobuf/util/json_util.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <limits>
#include <optional>
#include <set>
#include <thread>

#include "app/BadNetwork.h"
#include "app/PlayerLog.h"
#include "app/Program.h"
#include "client/boot/accounts/linked/SilentLogin.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/Generation.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/lifecycle/LifecycleDataTracker.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/meta/progression/TrackDataManager.h"
#include "client/network/http/HttpClient.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/layers/UILayer.h"
#include "client/ui/panels/IUIPanelService.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/controls/Button.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Frame.h"
#include "engine/core/Scene.h"
#include "engine/core/Time.h"
#include "engine/math/Random.h"
#include "engine/platform/Alert.h"
#include "engine/platform/DeviceLocale.h"
#include "engine/platform/GameFolder.h"
#include "engine/platform/SafeFile.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "NamedValueOverrides.proto.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "server/LocalServer.h"

namespace Tallow {

namespace {

namespace fs = std::filesystem;
using InputKind = Engine::InputEvent::Kind;

constexpr int kAllSteps = std::numeric_limits<int>::max();
constexpr double kPatienceOnBadNetwork = 300;

// Copies the whole folder again if the SDK's stand-in renames a file during the copy.
void CopyFolder(const fs::path& from, const fs::path& to) {
    std::error_code error;
    do {
        fs::remove_all(to);
        fs::copy(from, to, fs::copy_options::recursive, error);
    } while (error == std::errc::no_such_file_or_directory && fs::exists(from));
    if (error) throw fs::filesystem_error("Can't copy", from, error);
}

void ReplaceFolder(const fs::path& folder, const fs::path& other) {
    fs::remove_all(folder);
    fs::rename(other, folder);
}

// Creates a temporary folder, and removes it with all its files.
class ScratchFolder {
  public:
    ScratchFolder() {
        if (!mkdtemp(_path.data())) throw std::runtime_error("Can't make " + _path);
    }
    ScratchFolder(const ScratchFolder&) = delete;
    ~ScratchFolder() {
        std::error_code ignored;
        fs::remove_all(_path, ignored);
    }

    const std::string& Path() const { return _path; }

  private:
    std::string _path = fs::temp_directory_path() / "grove-XXXXXX";
};

// Set by tools/sheets and tools/film: the language in which all tests play.
const char* const kSheetsLocale = std::getenv("SHEETS_LOCALE");
// Set by tools/sheets: the folder for the tests' pictures.
const char* const kSheetsFolder = std::getenv("SHEETS_FOLDER");

// Saves a picture for each window size. No game time passes.
void SaveSheetPictures(const std::string& name) {
    const int width = Engine::Screen::Width(), height = Engine::Screen::Height();
    const auto resize = [](int newWidth, int newHeight) {
        Engine::Screen::Resize(newWidth, newHeight);
        for (int frame = 0; frame < 4; ++frame)
            Engine::Step(0);
    };
    for (auto [shownWidth, shownHeight] : {std::pair{1920, 1080}, {1024, 768}, {1560, 720}}) {
        resize(shownWidth, shownHeight);
        Engine::Hand::TakePicture().SavePng(fs::path(kSheetsFolder) /
                                            fmt::format("{}.{}.{}.png", name, kSheetsLocale, shownWidth));
    }
    resize(width, height);
}

// Resets static variables, because a new process would start with their initial values.
void ForgetEarlierRuns() {
    CrossRebootFatalErrorCounter::Instance() = {};
    LifecycleDataTracker::NumSoftResets = 0;
    CrossRebootSilentLoginTracker::HasSilentLoginBeenAttempted = false;
    DownloadWarningDisplayer::DownloadPermissionGranted = false;
    LocaleUtils::GeoIpCountryCode.clear();
    TrackDataManager::ActiveTrackId = 0;
    Engine::Alert::Dismiss();
    Engine::Time::SetScale(1);
}

}  // namespace

struct Player::State {
    explicit State(Player& player) : hand([&player] { player.Frame(); }) {}

    ScratchFolder scratch;
    const std::string dataFolder = scratch.Path() + "/data";
    Engine::VirtualClock clock;
    PlayerLog log;
    Engine::Hand hand;
    GameServer::ServerContent content = GameServer::ServerContent::Shipped();
    std::vector<std::unique_ptr<Larkhill::Module>> modules;
    std::optional<Program> program;
    bool isServerSilent = false;
    int framesBetweenAnswers = std::getenv("LATE_ANSWERS") ? std::lround(1 / kFrameTime) : 1;
    int framesSinceAnswers = 0;
    std::shared_ptr<BadNetwork> badNetwork;
    bool readsNarratives = false;
    std::function<void()> reaction;
    bool usesFullBoot = false;
    std::function<void()> interruption;
    long framesToInterruption = 0;
};

Player::Player() : _state(std::make_unique<State>(*this)) {
    Engine::Screen::Resize(1280, 720);
    Engine::Random::Seed(1);
    SetLocale("en_US");
    SetThrottle("TutorialsEnabled", false);
    SetThrottle("Events", false);
}

Player::~Player() { EndProgram(); }

// ---- Settings for the next start

void Player::SetThrottle(const std::string& name, bool isEnabled) {
    ChangeOverrides([&](auto& values) { (*values.MutableThrottles())[name] = isEnabled ? 1 : 0; });
}

void Player::SetBool(const std::string& name, bool value) {
    ChangeOverrides([&](auto& values) { (*values.MutableBools())[name] = value; });
}

void Player::SetInt(const std::string& name, int32_t value) {
    ChangeOverrides([&](auto& values) { (*values.MutableInts())[name] = value; });
}

void Player::SetFloat(const std::string& name, float value) {
    ChangeOverrides([&](auto& values) { (*values.MutableFloats())[name] = value; });
}

void Player::SetString(const std::string& name, const std::string& value) {
    ChangeOverrides([&](auto& values) { (*values.MutableStrings())[name] = value; });
}

void Player::ChangeOverrides(const std::function<void(grovenova::NamedValueOverrides&)>& change) {
    grovenova::NamedValueOverrides values;
    values.ParseFromString(Content().Overrides());
    values.SetVersionHash("");
    change(values);
    std::string json;
    std::ignore = google::protobuf::util::MessageToJsonString(values, &json);
    Content().SetOverrides(json);
}

void Player::UseFullBoot(bool isUsed) { _state->usesFullBoot = isUsed; }

GameServer::ServerContent& Player::Content() { return _state->content; }

void Player::SetLocale(const std::string& locale) {
    Engine::DeviceLocale::Set(kSheetsLocale ? kSheetsLocale : locale);
    Kestrel::Control::SetCountry(locale.substr(locale.find('_') + 1));
}

void Player::NeedFastAnswers() {
    _state->framesBetweenAnswers = 1;
    SetNetwork();
}

void Player::UseBadNetwork(uint32_t seed) {
    _state->badNetwork = seed == 0 ? nullptr : std::make_shared<BadNetwork>(seed);
    SetNetwork();
}

// Applies the settings of NeedFastAnswers and UseBadNetwork to the server and the SDK. Then sends all answers
// that are still delayed.
void Player::SetNetwork() {
    if (!IsRunning()) return;
    const auto begin = [bad = _state->badNetwork,
                        delay = _state->framesBetweenAnswers > 1 ? 1 : 0](const std::string& call) {
        return bad ? bad->Begin(call) : Kestrel::Control::Journey{.delay = delay};
    };
    Kestrel::Control::SetNetwork(begin);
    Server().SetNetwork([begin](const std::string& path) {
        using namespace GameServer;
        const auto [delay, isRequestLost, isAnswerLost] = begin(path);
        return LocalServer::Scripted{
            .answer = isRequestLost ? std::optional<Response>(Response()) : std::nullopt,
            .delivery = isRequestLost || isAnswerLost ? Delivery::Dropped : Delivery::Whole,
            .delay = delay};
    });
    Server().PassTime(kAllSteps);
    Kestrel::Control::PassTime(kAllSteps);
}

void Player::ReadNarratives() { _state->readsNarratives = true; }

void Player::WhileWaiting(std::function<void()> react) { _state->reaction = std::move(react); }

void Player::Install(std::unique_ptr<Larkhill::Module> module) {
    _state->modules.push_back(std::move(module));
}

// ---- The program

void Player::Start() {
    if (IsRunning()) throw std::logic_error("The program is running already");
    ForgetEarlierRuns();
    Program::Options options{
        .folder = FolderLock(DataFolder()), .content = Content(), .recordsRequests = true};
    options.usesFullBoot = _state->usesFullBoot;
    for (const auto& module : _state->modules)
        options.modules.push_back(module.get());
    _state->program.emplace(std::move(options));
    SetNetwork();
}

void Player::ReachHub() {
    if (!IsRunning()) Start();
    const auto waitForAny = [this](std::initializer_list<const char*> states) {
        WaitUntil("the hub or a question of the boot", [&] {
            return std::ranges::any_of(states, [this](const char* state) { return IsOn(state); });
        });
    };
    waitForAny({"ageGate", "consent", "agreement", "landing"});
    if (IsOn("ageGate")) PassAgeGate();
    waitForAny({"consent", "agreement", "landing"});
    if (IsOn("consent") && Get<GDPRDataManager>().ShouldShowThirdPartyGDPRPrompt()) Tap("acceptConsent");
    waitForAny({"agreement", "landing"});
    if (IsOn("agreement")) Tap("accept");
    WaitForScreen("landing");
}

void Player::PassAgeGate(int age) {
    WaitForScreen("ageGate");
    Tap("ageSlider");
    for (int shown = std::stoi(Read("age")); shown != age; shown += shown < age ? 1 : -1)
        Tap(shown < age ? "older" : "younger");
    Tap("confirmAge");
    WaitUntil("the end of the age gate", [this] { return !IsOn("ageGate"); });
}

void Player::Quit() {
    if (!IsRunning()) return;
    Engine::Input::Post({InputKind::Quit});
    Frame();
}

// Ends the program normally, so that this process can start it again. Then restores the files as they were
// before, because a killed program would not have saved anything.
void Player::Kill() {
    const fs::path kept = fs::path(_state->scratch.Path()) / "killed";
    LetWritesEnd();
    CopyFolder(DataFolder(), kept);
    EndProgram();
    ReplaceFolder(DataFolder(), kept);
}

int Player::KillAtEachWrite(const std::function<void()>& play, const std::function<void()>& check) {
    std::vector<fs::path> moments;
    const auto keepMoment = [&] {
        moments.push_back(fs::path(_state->scratch.Path()) / ("moment" + std::to_string(moments.size())));
        CopyFolder(DataFolder(), moments.back());
    };
    LetWritesEnd();
    {
        const std::shared_ptr<void> unwatch(nullptr, [](void*) { Engine::SafeFile::Watch({}); });
        Engine::SafeFile::Watch(keepMoment);
        play();
        LetWritesEnd();
    }
    keepMoment();
    for (const fs::path& moment : moments) {
        EndProgram();
        ReplaceFolder(DataFolder(), moment);
        check();
    }
    return static_cast<int>(moments.size());
}

void Player::LetWritesEnd() {
    AwaitAnswers(kAllSteps);
    PlayerFiles::Flush();
}

void Player::SoftReboot() {
    const uint32_t generation = Larkhill::Generation::Number();
    Get<ILifecycleController>().SoftReboot(SoftRebootReason::Debugging);
    WaitUntil("the next boot",
              [&] { return Larkhill::Generation::Number() != generation && Larkhill::Injector::Instance(); });
}

void Player::StayInBackground(double seconds) {
    Engine::Input::Post({InputKind::FocusLost});
    Engine::Input::Post({InputKind::Paused});
    Frame();
    Engine::VirtualClock::Advance(seconds);
    Engine::Input::Post({InputKind::Resumed});
    Engine::Input::Post({InputKind::FocusGained});
    Frame();
}

void Player::TurnClock(double seconds) {
    _state->clock.SetDate(Engine::DeviceClock::UnixMicroseconds() / 1'000'000 + std::llround(seconds));
}

bool Player::IsRunning() const { return _state->program.has_value(); }

// ---- Playing

void Player::Tap(std::string_view name) {
    WaitUntilTouchable(name);
    Hand().Tap(name);
}

void Player::Drag(std::string_view name, Engine::Vector2 way) {
    WaitUntilTouchable(name);
    Hand().Drag(name, way);
}

void Player::Type(std::string_view text) { Hand().Type(text); }

void Player::PressBack() {
    Rest();
    Hand().PressKey(Engine::Key::Escape);
}

void Player::Navigate(std::string_view transitionName) {
    Get<INavigationService>().HandleNavigationRequest(transitionName);
    Rest();
}

Engine::Hand& Player::Hand() { return _state->hand; }

// ---- Waiting

void Player::Frame() {
    if (!IsRunning()) return;
    if (_state->badNetwork) _state->badNetwork->PassFrame();
    const bool isNetworkDue =
        _state->badNetwork || ++_state->framesSinceAnswers >= _state->framesBetweenAnswers;
    if (isNetworkDue) _state->framesSinceAnswers = 0;
    // The server and the SDK run on threads of their own. Wait for them before and after the frame, so that
    // their speed doesn't change what the game does or what the test sees.
    AwaitAnswers(isNetworkDue ? 1 : 0);
    Step(kFrameTime);
    AwaitAnswers(0);
    if (std::ranges::count(Engine::Input::Events(), InputKind::Quit, &Engine::InputEvent::kind) > 0)
        EndProgram();
    if (--_state->framesToInterruption == 0) std::exchange(_state->interruption, nullptr)();
}

// Moves the network's clock ahead by `steps`, and waits until the server and the SDK are idle.
void Player::AwaitAnswers(int steps) {
    if (!IsRunning()) return;
    AwaitServer();
    Server().PassTime(steps);
    AwaitServer();
    Kestrel::Control::PassTime(steps);
    Kestrel::Control::WaitUntilIdle();
}

// Waits until the server has sent all answers that are due. UnansweredCount also counts requests to other
// servers, which may never answer. So if one wait has timed out, the next waits are short.
void Player::AwaitServer() {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::milliseconds(_state->isServerSilent ? 2 : 3000);
    const auto isDone = [this] {
        return !HttpClient::IsAborting() && HttpClient::UnansweredCount() <= Server().WaitingCount();
    };
    while (!isDone() && Clock::now() < end)
        std::this_thread::sleep_for(std::chrono::microseconds(50));
    _state->isServerSilent = !isDone();
}

void Player::EndProgram() {
    if (!IsRunning()) return;
    Kestrel::Control::SetNetwork({});
    Kestrel::Control::PassTime(kAllSteps);
    Kestrel::Control::WaitUntilIdle();
    _state->program.reset();
}

void Player::WaitOneFrame() {
    if (_state->reaction) _state->reaction();
    const auto* layers = _state->readsNarratives ? nullptr : Larkhill::FindService<IUILayerService>();
    const UILayer* layer = layers ? layers->GetLayer(UILayerType::GlobalPopupLayer) : nullptr;
    if (layer && layer->Object().Find("narrativeVeil") && Engine::Hand::CanTouch("tapToContinue"))
        return Hand().Tap("tapToContinue");
    Frame();
}

void Player::Wait(double seconds) {
    for (long frames = std::lround(seconds / kFrameTime); frames > 0; --frames)
        WaitOneFrame();
}

void Player::Skip(double seconds) {
    Engine::VirtualClock::Advance(seconds);
    Frame();
}

void Player::WaitUntil(std::string_view what, const std::function<bool()>& condition, double seconds) {
    if (_state->badNetwork) seconds = std::max(seconds, kPatienceOnBadNetwork);
    for (double waited = 0; !condition(); waited += kFrameTime) {
        if (waited >= seconds || !IsRunning())
            throw std::runtime_error("Waited in vain for " + std::string(what) + "\n" + Describe());
        WaitOneFrame();
    }
}

void Player::WaitFor(std::string_view name, double seconds) {
    WaitUntil(name, [&] { return Sees(name) && IsAtRest(); }, seconds);
}

void Player::WaitUntilGone(std::string_view name, double seconds) {
    WaitUntil("the end of " + std::string(name), [&] { return !Sees(name); }, seconds);
}

void Player::WaitForScreen(std::string_view state, double seconds) {
    auto isThere = [&] { return IsOn(state) && IsAtRest() && !Get<LoadingScreenController>().IsShowing(); };
    WaitUntil("the screen " + std::string(state), isThere, seconds);
}

void Player::WaitUntilTouchable(std::string_view name) {
    WaitUntil(std::string(name) + " to be touchable", [&] { return TakesTap(name); });
}

void Player::Rest() {
    Frame();
    WaitUntil("the screens to rest", [this] { return IsAtRest(); });
}

void Player::Interrupt(double seconds, std::function<void()> action) {
    _state->interruption = std::move(action);
    _state->framesToInterruption = std::lround(seconds / kFrameTime) + 1;
}

bool Player::IsAtRest() const {
    return Larkhill::Injector::Instance() && !Get<INavigationService>().IsInTransition() &&
           !Get<IUIPanelService>().AreAnyPanelsInTransition() &&
           !Get<IUIPopupService>().AreAnyPopupsInTransition();
}

// ---- Looking

bool Player::TakesTap(std::string_view name) const {
    if (!IsAtRest() || !Engine::Hand::CanTouch(name)) return false;
    const Engine::Vector2 point = Engine::Hand::PointOf(name);
    const auto* taker =
        Engine::Pointers::FindHandler<Engine::IClickHandler>(Engine::Pointers::FindHit(point));
    return !taker || Get<InputGate>().WouldTakeTap(*taker, point);
}

bool Player::Sees(std::string_view name) const { return !Engine::Hand::FindAll(name).empty(); }

std::string Player::Read(std::string_view name) {
    WaitFor(name);
    Frame();  // binders show a change one frame late
    return Engine::Hand::Read(name);
}

bool Player::IsOn(std::string_view state) const {
    if (!Larkhill::Injector::Instance()) return false;
    for (const auto& space : Get<TallowNavigationManager>().Navspaces())
        for (const StatelyState* at = space->GetCurrentState(); at; at = at->StateMachine())
            if (at->Name() == state && at->Mode() == StatelyStateMode::Active) return true;
    return false;
}

std::string Player::Describe() const {
    std::string text = IsRunning() ? "" : "The program is not running.\n";
    if (Larkhill::Injector::Instance()) {
        text += "Game state: " + std::string(Get<TallowGameStateMachine>().ActiveLeafName()) + '\n';
        text += Get<TallowNavigationManager>().GetStatelyInfo() + '\n';
    }
    for (const UILayer* layer : Engine::Scene::GetAll<UILayer>())
        for (const Engine::SceneObject* shown : layer->Object().Children())
            if (shown->IsActive()) text += layer->GetStringId() + ": " + shown->Name() + '\n';
    std::set<std::string> tappable;
    for (const Engine::Button* button : Engine::Scene::GetAll<Engine::Button>())
        if (Engine::Hand::CanTouch(button->Object().Name())) tappable.insert(button->Object().Name());
    text += fmt::format("Can be tapped: {}\n", fmt::join(tappable, ", "));
    if (const Engine::Alert::Texts* alert = Engine::Alert::Current())
        text += "The system's alert: " + alert->Message + '\n';
    return text + "The last lines of the log:\n" + _state->log.LastLines(8);
}

void Player::SavePicture(const std::string& name) {
    if (kSheetsFolder) return SaveSheetPictures(name);
    fs::create_directories(PicturesFolder());
    Engine::Hand::TakePicture().SavePng(fs::path(PicturesFolder()) / (name + ".png"));
}

std::string Player::PicturesFolder() {
    static const std::string folder = [] {
        const fs::path place = Engine::GameFolder::Path("..").lexically_normal();
        std::string temporary = fs::temp_directory_path() / "grove-pictures-XXXXXX";
        const bool isBeside = access(place.c_str(), W_OK) == 0 || !mkdtemp(temporary.data());
        return isBeside ? (place / "pictures").string() : temporary;
    }();
    return folder;
}

// ---- Behind the scenes

Larkhill::Injector& Player::Services() {
    if (!Larkhill::Injector::Instance()) throw std::runtime_error("The client has no services now");
    return *Larkhill::Injector::Instance();
}

GameServer::LocalServer& Player::Server() { return _state->program.value().Server(); }

const std::string& Player::DataFolder() const { return _state->dataFolder; }

void Player::ExpectError(std::string part) { _state->log.ExpectError(std::move(part)); }

std::string Player::UnexpectedErrors() const { return _state->log.UnexpectedErrors(); }

int Player::CountInLog(std::string_view part) const { return _state->log.Count(part); }

}  // namespace Tallow
