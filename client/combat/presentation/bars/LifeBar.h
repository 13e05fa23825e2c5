#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"
#include "engine/anim/Tween.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// A bar that shows a unit's health or armor. Hash marks divide it, so that the player sees how many points
// the bar stands for. A LifeBar is not a component itself, but a field of the component that shows the bar.
class LifeBar {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_root", &T::_root)("_fill", &T::_fill)("_baseFillColor", &T::_baseFillColor)("_flashTime",
                                                                                        &T::_flashTime);
        f("_effectiveDamageFlashColor", &T::_effectiveDamageFlashColor);
        f("_ineffectiveDamageFlashColor", &T::_ineffectiveDamageFlashColor);
        f("_majorHashMarks", &T::_majorHashMarks)("_minorHashMarks", &T::_minorHashMarks);
    }

    // Each mark stands for hashMarkValue points, and every majorHashMarkInterval-th mark is major. If there
    // are more than visibleMinorHashMarkLimit marks, only the major ones show. If these are still more than
    // maxHashMarks, fewer marks divide the bar evenly.
    void Initialize(int32_t hashMarkValue, int32_t majorHashMarkInterval, int32_t maxHashMarks,
                    int32_t visibleMinorHashMarkLimit);
    void SetActive(bool isActive);
    void SetFillValue(float percentage) { _fill->SetFillAmount(percentage); }
    bool IsFull() const;
    void AddHashMarks(int32_t maxStatValue);  // replaces all marks of the bar
    void HideHashMarks();
    void FlashFill(bool isEffective);

  private:
    using Marks = std::vector<Ref<Engine::UIImage>>;

    static void ShowMark(Marks& marks, size_t index, float x);

    Ref<SceneObject> _root;
    Ref<Engine::UIImage> _fill;
    Engine::Color _baseFillColor, _effectiveDamageFlashColor, _ineffectiveDamageFlashColor;
    float _flashTime = 0;
    Marks _majorHashMarks, _minorHashMarks;  // the first mark of each list is the template for more marks

    int32_t _hashMarkValue = 0, _majorHashMarkInterval = 0, _maxHashMarks = 0, _visibleMinorHashMarkLimit = 0;
    Engine::Tween _flash;
};

}  // namespace Tallow
