#include "client/meta/tutorial/actions/ActionFactory.h"

#include "client/meta/tutorial/actions/TalkingHeadActions.h"
#include "client/meta/tutorial/actions/WaitActions.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/meta/tutorial/pointers/BouncingArrow.h"
#include "client/meta/tutorial/pointers/GridCellHighlights.h"
#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/pointers/ScrimCutout.h"
#include "client/meta/tutorial/scripts/TutorialProtobufScriptParser.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "tutorial/schemas/shared/TutorialActionDefinition.proto.h"

namespace Tallow {
namespace {

using Definition = grovenova::TutorialActionDefinition;

TutorialActionPointer Instant(std::function<void()> work) {
    return std::make_unique<InstantTutorialAction>(std::move(work));
}

TalkingHeadInitData HeadOf(const grovenova::TalkingHeadVisualConfig& config, bool isOnTheLeft) {
    TalkingHeadInitData head;
    head.Alias = config.Alias();
    head.VisualType = config.VisualType() == grovenova::TALKING_HEAD_VISUAL_TYPE_IMAGE
                          ? TalkingHeadVisualType::Image
                          : TalkingHeadVisualType::Puppet;
    head.Mood = static_cast<HostMood>(config.Mood());
    head.Position = isOnTheLeft ? TalkingHeadPosition::Left : TalkingHeadPosition::Right;
    return head;
}

TutorialActionPointer ShowTalkingHead(const Definition::TutorialActionDefinitionShowTalkingHead& show,
                                      TutorialServices& services) {
    const bool speaksFromTheLeft = show.SpeakerPosition() == grovenova::TALKING_HEAD_POSITION_LEFT;
    TalkingHeadInitData speaker = HeadOf(show.Speaker(), speaksFromTheLeft);
    speaker.Message = show.Message();
    speaker.LeaveOnScreen = show.LeaveOnScreen();
    std::optional<TalkingHeadInitData> listener;
    if (show.HasListener()) listener = HeadOf(show.Listener(), !speaksFromTheLeft);
    return std::make_unique<TutorialActionShowTalkingHead>(services, speaker, listener);
}

TutorialActionPointer ShowOverlayText(const Definition::TutorialActionDefinitionShowOverlayText& show,
                                      TutorialServices& services) {
    const OverlayTextConfigData config{
        show.Message(),
        show.HasTarget(),
        show.TargetId(),
        {show.PositionAnchorX(), show.PositionAnchorY()},
        {static_cast<float>(show.PositionOffsetX()), static_cast<float>(show.PositionOffsetY())}};
    return std::make_unique<TutorialActionShow>(services, [&services, config](Larkhill::Callback<> onShown) {
        services.OverlayText->ShowOverlayText(config, std::move(onShown));
    });
}

TutorialActionPointer ShowScrimCutout(const std::string& id, TutorialServices& services) {
    return std::make_unique<TutorialActionShow>(services, [&services, id](Larkhill::Callback<> onShown) {
        services.Scrim->ShowCutout(id, std::move(onShown));
    });
}

TutorialActionPointer ShowBouncingArrow(const std::string& id, grovenova::CompassDirection direction,
                                        TutorialServices& services) {
    return std::make_unique<TutorialActionShow>(
        services, [&services, id, direction](Larkhill::Callback<> onShown) {
            services.Arrow->ShowBouncingArrow(id, direction, std::move(onShown));
        });
}

TutorialActionPointer HideBouncingArrow(TutorialServices& services) {
    return Instant([&services] { services.Arrow->HideBouncingArrow(); });
}

TutorialActionPointer DragAndDrop(const Definition::TutorialActionDefinitionDragAndDrop& drag,
                                  TutorialServices& services) {
    auto chain = std::make_unique<TutorialActionChain>(services);
    chain->AddAction(ShowBouncingArrow(drag.StartTutorialTargetId(), drag.Direction(), services));
    chain->AddAction(
        Instant([&services, start = drag.StartTutorialTargetId(), end = drag.EndTutorialTargetId()] {
            services.Arrow->StartDragAndDropLoop(start, end);
        }));
    if (drag.HasTap())
        chain->AddAction(std::make_unique<TutorialActionWaitForTapFullScreen>(services));
    else if (drag.HasTapTarget())
        chain->AddAction(
            std::make_unique<TutorialActionWaitForTapOnTarget>(services, drag.TapTarget().TargetId()));
    else if (drag.HasWaitForEvent())
        chain->AddAction(
            std::make_unique<TutorialActionWaitForEvent>(services, drag.WaitForEvent().EventId()));
    chain->AddAction(HideBouncingArrow(services));
    return chain;
}

// Creates an action that highlights a target with `animation`. If `animation` is nullopt, the action removes
// the target's highlight.
TutorialActionPointer HighlightTarget(const std::string& id, std::optional<std::string> animation,
                                      IUiHighlightSystem& highlights) {
    return std::make_unique<TutorialActionHighlight>(
        id, [&highlights, id] { return highlights.HasAtLeastOneRegisteredObject(id); },
        [&highlights, id, animation] {
            if (animation)
                highlights.HighlightObject(id, *animation);
            else
                highlights.UnhighlightObject(id);
        });
}

TutorialActionPointer HighlightGridCell(const std::string& id, const std::string& animation,
                                        TutorialServices& services) {
    return std::make_unique<TutorialActionHighlight>(
        id, [&services, id] { return services.Targets->HasRegisteredObject(id); },
        [&services, id, animation] { services.Cells->HighlightGridCell(id, animation); });
}

}  // namespace

TutorialActionPointer MakeTutorialAction(const Definition& definition, TutorialServices& services) {
    switch (definition.Action_case()) {
        case Definition::ACTION_NOT_SET:
            return nullptr;

        // ---- Heads and pointers
        case Definition::kShowTalkingHead:
            return ShowTalkingHead(definition.ShowTalkingHead(), services);
        case Definition::kHideTalkingHead:
            return std::make_unique<TutorialActionHideTalkingHead>(services,
                                                                   definition.HideTalkingHead().Alias());
        case Definition::kShowOverlayText:
            return ShowOverlayText(definition.ShowOverlayText(), services);
        case Definition::kHideOverlayText:
            return Instant([&services] { services.OverlayText->HideOverlayText(); });
        case Definition::kShowScrimCutout:
            return ShowScrimCutout(definition.ShowScrimCutout().TargetId(), services);
        case Definition::kHideScrimCutout:
            return Instant([&services] { services.Scrim->HideCutout(); });
        case Definition::kShowBouncingArrow:
            return ShowBouncingArrow(definition.ShowBouncingArrow().TutorialTargetId(),
                                     definition.ShowBouncingArrow().Direction(), services);
        case Definition::kHideBouncingArrow:
            return HideBouncingArrow(services);
        case Definition::kDragAndDrop:
            return DragAndDrop(definition.DragAndDrop(), services);

        // ---- Highlights
        case Definition::kHighlightTarget:
            return HighlightTarget(definition.HighlightTarget().TutorialTargetId(),
                                   definition.HighlightTarget().AnimationName(), *services.Highlights);
        case Definition::kUnhighlightTarget:
            return HighlightTarget(definition.UnhighlightTarget().TutorialTargetId(), std::nullopt,
                                   *services.Highlights);
        case Definition::kHighlightGridCell:
            return HighlightGridCell(definition.HighlightGridCell().TutorialTargetId(),
                                     definition.HighlightGridCell().AnimationName(), services);
        case Definition::kUnhighlightGridCell:
            return Instant([&services, id = definition.UnhighlightGridCell().TutorialTargetId()] {
                services.Cells->UnhighlightGridCell(id);
            });

        // ---- Waits
        case Definition::kWaitForTapFullScreen:
            return std::make_unique<TutorialActionWaitForTapFullScreen>(services);
        case Definition::kWaitForTapOnTarget:
            return std::make_unique<TutorialActionWaitForTapOnTarget>(
                services, definition.WaitForTapOnTarget().TargetId());
        case Definition::kWaitForTime:
            return std::make_unique<TutorialActionWaitForTime>(services,
                                                               definition.WaitForTime().SecondsToWait());
        case Definition::kWaitForEvent:
            return std::make_unique<TutorialActionWaitForEvent>(services,
                                                                definition.WaitForEvent().EventId());
        case Definition::kWaitUntilTargetIsAvailable:
            return std::make_unique<TutorialActionWaitUntilTargetIsAvailable>(
                services, definition.WaitUntilTargetIsAvailable().TutorialTargetId());

        // ---- What may be touched
        case Definition::kBlockInput:
            return Instant(
                [&services] { services.InputBlocker->ShowIfFirstReference(kTutorialBlockInputId); });
        case Definition::kStopBlockingInput:
            return Instant(
                [&services] { services.InputBlocker->HideIfLastReference(kTutorialBlockInputId); });
        case Definition::kAddToAllowList:
            return Instant([&services, add = definition.AddToAllowList()] {
                services.Lists->AddTutorialIdToAllowList(add.TutorialTargetId());
                if (add.ClearOnTap()) services.Lists->AddClearOnTapTutorialId(add.TutorialTargetId());
            });
        case Definition::kClearAllowList:
            return Instant([&services] { services.Lists->ClearAllowList(); });
        case Definition::kAddToDenyList:
            return Instant([&services, add = definition.AddToDenyList()] {
                services.Lists->AddTutorialIdToDenyList(add.TutorialTargetId(), add.DenyMessageLocId());
            });
        case Definition::kRemoveFromDenyList:
            return Instant([&services, id = definition.RemoveFromDenyList().TutorialTargetId()] {
                services.Lists->RemoveTutorialIdFromDenyList(id);
            });
        case Definition::kClearDenyList:
            return Instant([&services] { services.Lists->ClearDenyList(); });

        // ---- The battle
        case Definition::kPauseCombat:
            return Instant([&services] { services.Combat->Pause(); });
        case Definition::kUnpauseCombat:
            return Instant([&services] { services.Combat->Unpause(); });
        case Definition::kFillCascadeMeter:
            return Instant([&services] { services.Combat->FillCascadeMeter(); });
    }
    TutorialProtobufScriptParser::LogError("Unsupported action " + std::to_string(definition.Action_case()));
    return nullptr;
}

TutorialActionPointer TutorialActionRemoveFromAllowList(TutorialServices& services, std::string targetId) {
    return Instant([&services, targetId] { services.Lists->RemoveTutorialIdFromAllowList(targetId); });
}

TutorialActionPointer TutorialActionClearHighlightedGridCells(TutorialServices& services) {
    return Instant([&services] { services.Cells->ClearGridCells(); });
}

}  // namespace Tallow
