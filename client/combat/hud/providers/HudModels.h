#pragma once

#include <deque>
#include <span>

#include "client/ui/binders/TimeModels.h"
#include "engine/math/Vector3.h"

// Small models of the HUD that hold several values or have some logic.
namespace Tallow {

struct TrickInfo;
struct WaveGuiData;

class BossHealthModel final : public TallowModelBase {
  public:
    BossHealthModel(std::string_view name, int32_t hashMarkValue, int32_t majorHashMarkInterval,
                    int32_t maxHashMarks);

    void SetHealthPercent(float percent);
    void SetMaxHealth(int32_t maxHealth) { _maxHealth->SetValue(maxHealth); }
    void SetStageNumber(int32_t stageNumber) { _stageIndex->SetValue(stageNumber - 1); }

    float HealthPercent() const { return _healthPercent->AsFloat(); }
    int32_t MaxHealth() const { return _maxHealth->AsInt(); }
    int32_t StageIndex() const { return _stageIndex->AsInt(); }

    const int32_t HashMarkValue, MajorHashMarkInterval, MaxHashMarks;

  private:
    ModelRef<FloatModel> _healthPercent = AddModel(FloatModel::Create("BossHealthPercent"));
    ModelRef<IntModel> _maxHealth = AddModel(IntModel::Create("BossMaxHealth"));
    ModelRef<IntModel> _stageIndex = AddModel(IntModel::Create("StageIndex"));
};

// The suns whose flight the HUD still has to show, each as a position in the world. A collected sun flies
// from this position. A sun that a unit takes away flies to it.
class SunRemovedDataModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    void AddSunRemovedData(Engine::Vector3 worldPosition);
    bool HasData() const { return !_targetLocations.empty(); }
    Engine::Vector3 Pop();  // removes and returns the newest position

  private:
    std::vector<Engine::Vector3> _targetLocations;
};

struct CombatWaveMessageData {
    std::string MessageLocKey;
    int32_t AudioId = -1;
};

// The queue of banners about waves, which the HUD shows one after another.
class CombatWaveMessageQueueModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    void EnqueueMessage(std::string text, int32_t audioId);
    bool HasMessages() const { return !_messages.empty(); }
    CombatWaveMessageData Next();  // shows and returns the oldest message

  private:
    std::deque<CombatWaveMessageData> _messages;
    ModelRef<StringModel> _message = AddModel(StringModel::Create("WaveMessage"));
    ModelRef<BoolModel> _isVisible = AddModel(BoolModel::Create("WaveMessageVisible"));
};

// The banner that announces an event of the battle, such as the attack of a gust of wind. Holds the latest
// announcement.
class CombatEventModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    void SetData(std::string_view headerKey, std::string_view textKey);
    void SetIsVisible(bool isVisible) { _isVisible->SetValue(isVisible); }

  private:
    ModelRef<BoolModel> _isVisible = AddModel(BoolModel::Create("CombatEventVisible"));
    ModelRef<StringModel> _header = AddModel(StringModel::Create("CombatEventHeaderText", "", true));
    ModelRef<StringModel> _text = AddModel(StringModel::Create("CombatEventText", "", true));
};

// Counts down to the next trick, which is a unit without a body, such as a gust of wind. After the last
// trick, HasEventsRemaining becomes false, and the other values stay as they are.
class CombatEventIndicatorModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    void Update(std::span<const TrickInfo> tricks, const WaveGuiData& waves, DateTime now);

  private:
    ModelRef<DateTimeModel> _timeToNextEvent = AddModel(DateTimeModel::Create("TimeToNextEvent"));
    ModelRef<IntModel> _secondsToNextEvent = AddModel(IntModel::Create("SecondsToNextEvent"));
    ModelRef<FloatModel> _fill = AddModel(FloatModel::Create("EventTimerFillValue"));
    ModelRef<StringModel> _eventType = AddModel(StringModel::Create("CombatEventType"));
    ModelRef<BoolModel> _hasEventsRemaining = AddModel(BoolModel::Create("HasEventsRemaining", true));
};

// A list of named flags. Creates a flag when a binder or SetFlag first uses its name, so that a binder can
// wait for a flag that was never set.
class BoolFlagListModel final : public ModelBase {
  public:
    BoolFlagListModel(std::string_view name, bool defaultValue)
        : ModelBase(name), _defaultValue(defaultValue) {}

    void SetFlag(std::string_view name, bool value);

  private:
    ModelBase* GetModel(Vantor::Text::InternedString name) override;

    const bool _defaultValue;
};

// The mark of a huge wave on the stage's progress bar.
class StageProgressMarkerModel final : public TallowModelBase {
  public:
    StageProgressMarkerModel(int32_t spawnTimeInMs, int32_t lastSpawnTimeInMs);
};

// The three texts before a battle: "ready", "set", and one that varies.
class CombatIntroSequenceDataModel final : public TallowModelBase {
  public:
    explicit CombatIntroSequenceDataModel(std::string_view name);

    void SetValue(std::string_view optionLocKey) { _option->SetValue(optionLocKey); }

  private:
    ModelRef<StringModel> _option;
};

}  // namespace Tallow
