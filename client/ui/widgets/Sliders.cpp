// Between sliders, models and actions.

#include "client/ui/models/BoundedNumberModel.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/controls/Slider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Sends each new value, and a second action at either end.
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
        // Read first: the action may close the screen.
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

// Its keys: the value, and where the range is not its own, the maximum and the minimum.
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
        // Read first: the slider's action may answer a new range by writing the model.
        const float value = DataContext()->AsFloat();
        if (DataContext(1) && BindableCount() <= 3)
            slider->SetRange(DataContext(2) ? DataContext(2)->AsFloat() : _minValue,
                             DataContext(1)->AsFloat());
        slider->SetValue(value);
    }

    float _minValue = 0, _maxValue = 1;
};
AUTHORED(SliderBinder);

// Both ways, with buttons for a step down and up.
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
