// Binders and actions for sliders.

#include "client/ui/models/BoundedNumberModel.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/controls/Slider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Sends an action with each new value, and another action when the value reaches either end.
class SliderAction final : public Engine::Component, public IActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_slider", &T::_slider)("_actionName", &T::_actionName);
        f("_sliderMinReached", &T::_sliderMinReached)("_sliderMaxReached", &T::_sliderMaxReached);
    }

    void OnCreated() override {
        if (_slider) _slider->ValueChanged.Listen(*this, [this](float value) { Send(value); });
    }
    std::vector<std::string_view> RequestedActions() const override {
        return {_actionName, _sliderMinReached, _sliderMaxReached};
    }

  private:
    void Send(float value) {
        constexpr float kTolerance = 1e-6f;
        if (_actionName.empty()) return;
        // Compare before sending: the action may close the screen, and the slider with it.
        const bool isAtMax = std::abs(value - _slider->Max()) < kTolerance;
        const bool isAtMin = std::abs(value - _slider->Min()) < kTolerance;
        SendAction(_actionName, {value});
        if (isAtMax && !_sliderMaxReached.empty())
            SendAction(_sliderMaxReached, {value});
        else if (isAtMin)
            SendAction(_sliderMinReached, {value});
    }

    Engine::Ref<Engine::Slider> _slider;
    std::string _actionName, _sliderMinReached, _sliderMaxReached;
};
AUTHORED(SliderAction);

// Shows a value on a slider. Its keys are the value, the maximum and the minimum. If the last two are left
// out, `_maxValue` and `_minValue` apply.
class SliderBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_minValue", &T::_minValue)("_maxValue", &T::_maxValue);
    }

    void OnStart() override {
        if (auto* slider = Object().Get<Engine::Slider>()) slider->SetRange(_minValue, _maxValue);
        UIBinderBase::OnStart();
    }

  private:
    void Refresh() override {
        auto* slider = Object().Get<Engine::Slider>();
        if (!slider) return;
        // Read the value first: SetRange may move the slider, and the slider's action may then change the
        // model.
        const float value = DataContext()->AsFloat();
        if (DataContext(1) && BindableCount() <= 3)
            slider->SetRange(DataContext(2) ? DataContext(2)->AsFloat() : _minValue,
                             DataContext(1)->AsFloat());
        slider->SetValue(value);
    }

    float _minValue = 0, _maxValue = 1;
};
AUTHORED(SliderBinder);

// Binds a slider to a number in both directions. Its buttons change the number by `_deltaValue`.
class TwoWayBoundedNumberSliderBinder final : public UIBinderBase<BoundedNumberModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_deltaValue", &T::_deltaValue)("_decreaseButton", &T::_decreaseButton)("_increaseButton",
                                                                                  &T::_increaseButton);
    }

    void OnCreated() override {
        if (auto* slider = Object().Get<Engine::Slider>())
            slider->ValueChanged.Listen(*this, [this](float value) {
                if (IsBound() && !_isShowingModel) DataContext()->Set(value);
            });
        if (_decreaseButton) _decreaseButton->Clicked.Listen(*this, [this] { Step(-_deltaValue); });
        if (_increaseButton) _increaseButton->Clicked.Listen(*this, [this] { Step(_deltaValue); });
    }

  private:
    void Step(float delta) {
        if (IsBound()) DataContext()->Set(DataContext()->AsFloat() + delta);
    }

    void Refresh() override {
        auto* slider = Object().Get<Engine::Slider>();
        if (!slider) return;
        _isShowingModel = true;
        slider->SetRange(DataContext()->Min().AsFloat(), DataContext()->Max().AsFloat());
        slider->SetValue(DataContext()->AsFloat());
        _isShowingModel = false;
    }

    float _deltaValue = 1;
    Engine::Ref<Engine::Button> _decreaseButton, _increaseButton;
    bool _isShowingModel = false;
};
AUTHORED(TwoWayBoundedNumberSliderBinder);

}  // namespace Tallow
