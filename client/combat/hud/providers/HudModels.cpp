#include "client/combat/hud/providers/HudModels.h"

#include "client/combat/definition/WaveStaticDataProvider.h"
#include "client/combat/hud/model/CombatSceneGuiData.h"

namespace Tallow {

BossHealthModel::BossHealthModel(std::string_view name, int32_t hashMarkValue, int32_t majorHashMarkInterval,
                                 int32_t maxHashMarks)
    : TallowModelBase(name),
      HashMarkValue(hashMarkValue),
      MajorHashMarkInterval(majorHashMarkInterval),
      MaxHashMarks(maxHashMarks) {
    AddModel(IntModel::Create("HashMarkValue", hashMarkValue));
    AddModel(IntModel::Create("MajorHashMarkInterval", majorHashMarkInterval));
    AddModel(IntModel::Create("MaxBossHashMarks", maxHashMarks));
}

void BossHealthModel::SetHealthPercent(float percent) {
    _healthPercent->SetValue(percent);
    OnPropertyChanged(_healthPercent->Name());
}

void SunRemovedDataModel::AddSunRemovedData(Engine::Vector3 worldPosition) {
    _targetLocations.push_back(worldPosition);
    OnPropertyChanged();
}

Engine::Vector3 SunRemovedDataModel::Pop() {
    const Engine::Vector3 newest = _targetLocations.back();
    _targetLocations.pop_back();
    return newest;
}

void CombatWaveMessageQueueModel::EnqueueMessage(std::string text, int32_t audioId) {
    _messages.push_back({std::move(text), audioId});
    OnPropertyChanged();
}

CombatWaveMessageData CombatWaveMessageQueueModel::Next() {
    _isVisible->SetValue(false);
    if (_messages.empty()) return {};
    CombatWaveMessageData oldest = std::move(_messages.front());
    _messages.pop_front();
    _message->SetValue(oldest.MessageLocKey);
    _isVisible->SetValue(true);
    return oldest;
}

void CombatEventModel::SetData(std::string_view headerKey, std::string_view textKey) {
    _header->SetValue(headerKey);
    _text->SetValue(textKey);
    OnPropertyChanged();
}

void CombatEventIndicatorModel::Update(std::span<const TrickInfo> tricks, const WaveGuiData& waves,
                                       DateTime now) {
    const TrickInfo* next = nullptr;
    int32_t msLeft = 0;
    int32_t msPassed = waves.CurrentWaveTimeInMs;  // since the previous trick, or since the battle began
    for (const TrickInfo& trick : tricks) {
        const int32_t ms = waves.GetMsUntil(trick);
        if (ms <= 0) {
            msPassed = std::min(msPassed, -ms);
        } else if (!next || ms < msLeft) {
            next = &trick;
            msLeft = ms;
        }
    }
    _hasEventsRemaining->SetValue(next != nullptr);
    if (!next) return;

    _secondsToNextEvent->SetValue((msLeft + 999) / 1000);
    _timeToNextEvent->SetValue(now + TimeSpan{msLeft * (TimeSpan::TicksPerSecond / 1000)});
    _fill->SetValue(static_cast<float>(msPassed) / (msPassed + msLeft));
    _eventType->SetValue(next->Alias);
}

void BoolFlagListModel::SetFlag(std::string_view name, bool value) {
    if (auto* flag = GetModel(Vantor::Text::InternedString(name))->Cast<BoolModel>()) flag->SetValue(value);
}

ModelBase* BoolFlagListModel::GetModel(Vantor::Text::InternedString name) {
    if (!ContainsModel(name.ToString())) AddModel(BoolModel::Create(name.ToString(), _defaultValue));
    return ModelBase::GetModel(name);
}

StageProgressMarkerModel::StageProgressMarkerModel(int32_t spawnTimeInMs, int32_t lastSpawnTimeInMs) {
    AddModel(FloatModel::Create(
        "Position", lastSpawnTimeInMs == 0 ? 0 : static_cast<float>(spawnTimeInMs) / lastSpawnTimeInMs));
}

CombatIntroSequenceDataModel::CombatIntroSequenceDataModel(std::string_view name) : TallowModelBase(name) {
    AddModel(StringModel::Create("Ready", "COMBAT_INTRO_READY", true));
    AddModel(StringModel::Create("Set", "COMBAT_INTRO_SET", true));
    _option = AddModel(StringModel::Create("Option", "", true));
}

}  // namespace Tallow
