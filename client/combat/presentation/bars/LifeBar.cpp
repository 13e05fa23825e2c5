#include "client/combat/presentation/bars/LifeBar.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Scalar.h"

namespace Tallow {

void LifeBar::Initialize(int32_t hashMarkValue, int32_t majorHashMarkInterval, int32_t maxHashMarks,
                         int32_t visibleMinorHashMarkLimit) {
    _hashMarkValue = hashMarkValue < 1 ? INT32_MAX : hashMarkValue;
    _majorHashMarkInterval = majorHashMarkInterval < 1 ? INT32_MAX : majorHashMarkInterval;
    _maxHashMarks = maxHashMarks;
    _visibleMinorHashMarkLimit = visibleMinorHashMarkLimit;
    _flash.Complete();
}

void LifeBar::SetActive(bool isActive) { _root->SetActive(isActive); }

bool LifeBar::IsFull() const { return Engine::Approximately(_fill->FillAmount(), 1); }

void LifeBar::AddHashMarks(int32_t maxStatValue) {
    if (!_root->HasRect()) {
        TallowLog::Error(LogCategory::Ui,
                         "The puppet life bar root has no rectangle transform: " + _root->Path());
        return;
    }
    HideHashMarks();
    int64_t value = _hashMarkValue, interval = _majorHashMarkInterval;
    if (value < 1 || value >= maxStatValue) return;
    if (maxStatValue / value > _visibleMinorHashMarkLimit) value *= std::exchange(interval, 1);

    const int64_t wanted = maxStatValue / value;
    const bool endsOnMark = maxStatValue % value == 0;
    const int64_t total = std::min<int64_t>(wanted, _maxHashMarks) - (endsOnMark ? 1 : 0);
    const float width = _root->Size().x;
    const float spacing = wanted > _maxHashMarks ? width / (total + 1) : width * value / maxStatValue;
    size_t majors = 0, minors = 0;
    for (int64_t mark = 1; mark <= total; ++mark) {
        if (mark % interval == 0)
            ShowMark(_majorHashMarks, majors++, mark * spacing);
        else
            ShowMark(_minorHashMarks, minors++, mark * spacing);
    }
}

void LifeBar::ShowMark(Marks& marks, size_t index, float x) {
    if (index == marks.size())
        marks.push_back(Engine::Instantiate(*marks.at(0), marks.at(0)->Object().Parent()));
    marks[index]->SetEnabled(true);
    SceneObject& mark = marks[index]->Object();
    mark.SetAnchoredPosition({x, mark.AnchoredPosition().y});
}

void LifeBar::HideHashMarks() {
    for (const Marks* marks : {&_majorHashMarks, &_minorHashMarks})
        for (const Ref<Engine::UIImage>& mark : *marks)
            mark->SetEnabled(false);
}

void LifeBar::FlashFill(bool isEffective) {
    _flash.Kill();
    _fill->SetColor(isEffective ? _effectiveDamageFlashColor : _ineffectiveDamageFlashColor);
    _flash = Engine::Tweens::Colorize(*_fill, _baseFillColor, _flashTime).SetEase(Engine::Ease::InQuint);
}

}  // namespace Tallow
