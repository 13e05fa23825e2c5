#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/animation/AnimationBinders.h"
#include "client/ui/animation/AnimLink.h"
#include "client/ui/motion/ProgressBarBinder.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

// Counts up to the score while the earned stars appear. Shows at least one star, even if none was earned. The
// binder's first key is the number of stars, the second key is the score.
class EndGameStarsAwardedCountUpBinder final : public UIBinderBase<PrimitiveModel> {
    INJECTABLE(SmartBinderBase, _localization);

  public:
    struct ConfigurationForStarsEarned {
        Engine::Ref<AnimLink> StarAnimation;
        // How many seconds the score takes to count up if this is the last star that appears.
        float TotalLabelRuntime = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("StarAnimation", &T::StarAnimation)("TotalLabelRuntime", &T::TotalLabelRuntime);
        }
    };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_starsEarnedConfiguration", &T::_stars)("_scoreLabel", &T::_scoreLabel)("_easeType",
                                                                                   &T::_easeType);
        f("_displayFormatLoc", &T::_displayFormatLoc);
    }

    void GetDataAndPlay() {
        if (!IsBound() || _stars.empty()) return;
        Skip();
        for (const ConfigurationForStarsEarned& star : _stars) {
            star.StarAnimation->Setup();
            star.StarAnimation->Object().SetActive(false);  // the last win may have left the star active
        }
        _numberOfStars = std::clamp<int32_t>(DataContext(0)->AsInt(), 1, _stars.size());
        const float duration = _stars[_numberOfStars - 1].TotalLabelRuntime;

        ShowScore(0);
        _count = Engine::Sequence(*this);
        for (int star = 0; star < _numberOfStars; ++star)
            _count.AppendCallback([this, star] { ShowStar(*_stars[star].StarAnimation); })
                .AppendInterval(duration / _numberOfStars);
        _count.Insert(0, Engine::Tween(*this, duration, [this, score = DataContext(1)->AsInt()](float share) {
                             ShowScore(static_cast<int32_t>(score * double{std::clamp(share, 0.0f, 1.0f)}));
                         }).SetEase(_easeType));
    }

    void Skip() {
        if (!_count.IsAlive()) return;
        _count.Complete();
        for (int star = 0; star < _numberOfStars; ++star)
            _stars[star].StarAnimation->Skip();
    }

  private:
    void Refresh() override { GetDataAndPlay(); }

    static void ShowStar(AnimLink& star) {
        star.Object().SetActive(true);
        star.Begin(nullptr);
    }

    void ShowScore(int32_t score) {
        const std::string number = _localization->LocalizeNumber(score);
        _scoreLabel->SetText(
            _displayFormatLoc.empty() ? number : _localization->Translate(_displayFormatLoc, {number}));
    }

    ILocalizationManager* _localization = nullptr;
    std::vector<ConfigurationForStarsEarned> _stars;
    Engine::Ref<Engine::Label> _scoreLabel;
    Engine::Ease _easeType = Engine::Ease::Unset;
    std::string _displayFormatLoc;

    int32_t _numberOfStars = 0;
    Engine::Sequence _count;
};
AUTHORED(EndGameStarsAwardedCountUpBinder);

// Plays or skips the EndGameStarsAwardedCountUpBinder on the same object.
class EndGameStarsAwardedCountUpCommandBinder final : public UIBinderBase<AnimChainCommandModel> {
    void Refresh() override {
        auto* count = Object().Get<EndGameStarsAwardedCountUpBinder>();
        if (count && DataContext()->CurrentCommand() == AnimChainCommand::Play) count->GetDataAndPlay();
        if (count && DataContext()->CurrentCommand() == AnimChainCommand::Skip) count->Skip();
    }
};
AUTHORED(EndGameStarsAwardedCountUpCommandBinder);

// Sends an action that asks for the next score bonus, some time after the progress bar has shown the previous
// one.
class EndOfCombatScoreBonusTimer final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_progressBar", &T::_progressBar)("_actionName", &T::_actionName);
        f("_delayAfterBaseScore", &T::_delayAfterBaseScore)("_delayBetweenBonuses", &T::_delayBetweenBonuses);
    }

    void OnEnabled() override { _hasShownBaseScore = false; }
    void OnFrame(float dt) override {
        if (_progressBar->IsPlaying() || (_timer -= dt) > 0) return;
        _timer = std::exchange(_hasShownBaseScore, true) ? _delayBetweenBonuses : _delayAfterBaseScore;
        SendAction(_actionName);
    }

  private:
    Engine::Ref<ProgressBarBinder> _progressBar;
    std::string _actionName;
    float _delayAfterBaseScore = 0, _delayBetweenBonuses = 0;

    float _timer = 0;
    bool _hasShownBaseScore = false;
};
AUTHORED(EndOfCombatScoreBonusTimer);

}  // namespace Tallow
