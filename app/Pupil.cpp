#include "app/Pupil.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {

Pupil::Pupil(Player& player) : _player(player) {
    player.SetThrottle("TutorialsEnabled", true);
    player.ReadNarratives();
}

bool Pupil::IsBeingTaught() { return Player::Get<ITutorialScriptManager>().HasActiveTutorial(); }

std::string Pupil::TextOnScreen() const {
    for (const char* name : {"speech", "overlayText"})
        if (_player.Sees(name)) return Engine::Hand::Read(name);
    return {};
}

std::optional<Pupil::Step> Pupil::Look() {
    const auto isBlocked = [] { return Player::Get<InputBlockerController>().IsActive(); };
    const auto waitsForTap = [&] {
        return _player.Sees("tapToContinue") ||
               _player.Sees("prefab.Tutorial.ui_InvisibleFullScreenTapButton");
    };
    if (isBlocked() || (!waitsForTap() && !_player.Sees("tutorialArrow"))) return std::nullopt;

    _player.Wait(0.7);  // every player needs this long to read a text
    if (waitsForTap()) return Step{Step::Kind::Read, TextOnScreen(), {5, 5}, {}};
    return _player.Sees("tutorialArrow") && !isBlocked() ? std::optional(WatchArrow()) : std::nullopt;
}

// Returns the step that the tutorial's arrow asks for. If the arrow moves, this is a drag: one ripple shows
// where it begins, and another where it ends. If the arrow stays where it is, this is a tap.
Pupil::Step Pupil::WatchArrow() {
    constexpr float kBeyondTheTip = 30;
    const Engine::Ref arrow = &Engine::Hand::Find("tutorialArrow");
    Step step{Step::Kind::Tap, TextOnScreen(), arrow->ToWorld({kBeyondTheTip, 0, 0}).XY(), {}};
    std::optional<Engine::Vector2> pressed, released;
    for (int frame = 0; frame < 90 && arrow && !(pressed && released); ++frame) {
        if (arrow->Find("pressed")) pressed = arrow->Position().XY();
        if (arrow->Find("released")) released = arrow->Position().XY();
        _player.Frame();
    }
    return pressed && released ? Step{Step::Kind::Drag, step.Text, *pressed, *released} : step;
}

void Pupil::Do(const Step& step) {
    if (step.Kind == Step::Kind::Drag)
        _player.Hand().Drag(step.From, step.To - step.From);
    else
        _player.Hand().Tap(step.From);
    _player.Frame();
}

void Pupil::FollowUntil(std::string_view what, const std::function<bool()>& condition) {
    constexpr int kPatience = 900;  // in rounds: each does a step of a tutorial, or lets a frame pass
    for (int round = 0; !condition(); ++round) {
        if (round == kPatience)
            throw std::runtime_error("No lesson led to " + std::string(what) + "\n" + _player.Describe());
        const std::optional<Step> step = Look();
        if (step && condition()) return;  // checked again, because Look lets time pass
        if (step && OnStep) OnStep(*step);
        step ? Do(*step) : _player.Frame();
    }
}

Pupil::Step Pupil::FollowUpTo(std::string_view partOfText) {
    FollowUntil(partOfText, [&] { return TextOnScreen().find(partOfText) != std::string::npos; });
    std::optional<Step> step;
    _player.WaitUntil("the step", [&] { return (step = Look()).has_value(); });
    return *step;
}

// Taps the buttons that lead to the preview and into the battle, unless a tutorial asks for these taps.
void Pupil::EnterLevel() {
    for (std::string_view play : {"openPreview", "play"}) {
        if (_player.IsOn("preview") && play != "play") continue;
        _player.WaitFor(play);
        _player.Wait(0.6);
        if (!IsBeingTaught()) _player.Tap(play);
        FollowUntil("the next screen", [&] { return !_player.Sees(play); });
    }
    FollowUntil("the battle",
                [] { return LawnHand::IsInBattle() && LawnHand::Scene().IsRunning() && !IsBeingTaught(); });
    _player.Wait(0.3);  // waits until the controls have slid in
}

void Pupil::PlayLevel(double seconds) {
    for (const double end = Engine::Time::Real() + seconds;
         !LawnHand::IsDecided() && Engine::Time::Real() < end;) {
        FollowUntil("the lesson's end", [] { return !IsBeingTaught(); });
        PlantSunGivers();
        _lawn.Play(0.1);
    }
}

// Plants Lampberries near the house before anything else, as the second level teaches.
void Pupil::PlantSunGivers() {
    constexpr int32_t kLampberry = 2009201556, kItsPacket = 1;
    const LoadoutGuiData& packets = LawnHand::Context().GuiData->LoadoutGuiData;
    if (!LawnHand::Scene().IsRunning() || packets.GetUnitId(kItsPacket) != kLampberry) return;
    for (const GridCell cell : {GridCell{1, 0}, GridCell{2, 0}, GridCell{3, 0}})
        if (packets.IsPlantable(kItsPacket) && LawnHand::PlantOn(cell) == UnitId::Invalid)
            return _lawn.Drag(LawnHand::PointOfPacket(kItsPacket), cell);
}

}  // namespace Tallow
