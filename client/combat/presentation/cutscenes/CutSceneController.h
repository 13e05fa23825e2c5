#pragma once

#include <vector>

#include "client/combat/animation/HostMood.h"
#include "client/combat/presentation/Names.h"
#include "client/foundation/events/Callback.h"
#include "engine/anim/ClipPlayer.h"

namespace Tallow {

// One speech of a cut scene.
struct CutSceneTalkingHead {
    enum class Side { Left, Right };
    enum class Look { Image, Puppet };

    std::string Alias, Message;
    Look VisualType = Look::Image;
    HostMood Mood = HostMood::Default;
    Side Position = Side::Left;
    bool LeaveOnScreen = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Alias", &T::Alias)("VisualType", &T::VisualType)("Mood", &T::Mood)("Position", &T::Position);
        f("Message", &T::Message)("LeaveOnScreen", &T::LeaveOnScreen);
    }
};

// Shows the speeches of cut scenes. The tutorial binds an implementation. Without one, cut scenes have no
// speeches.
class ICutSceneTalkingHeads {
  public:
    virtual void ShowMessage(const CutSceneTalkingHead& speech, Larkhill::Callback<> onTapped) = 0;
    virtual void ClearViews() = 0;  // removes the speech without calling onTapped
};

// Sits on the root of a cut scene's template. Each clip event with the text "ShowTalkingHead" starts the next
// of its TalkingHeadSequences.
class CutSceneController final : public Engine::Component {
  public:
    struct TalkingHeadSequence {
        std::vector<CutSceneTalkingHead> TalkingHeads;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("TalkingHeads", &T::TalkingHeads);
        }
    };

    std::vector<TalkingHeadSequence> TalkingHeadSequences;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_audioControl", &T::_audioControl)("_talkingHeadSequences", &T::TalkingHeadSequences);
        f("_animationsToPauseDuringTalkingHeads", &T::_animationsToPauseDuringTalkingHeads);
    }

    void SetAudioControlActive(bool isActive);
    bool ShouldPauseAnimationDuringTalkingHeads(const Engine::ClipPlayer* player) const;
    void SetAnimationsPaused(bool arePaused);

  private:
    Ref<SceneObject> _audioControl;
    std::vector<Ref<Engine::ClipPlayer>> _animationsToPauseDuringTalkingHeads;
};

}  // namespace Tallow
