#pragma once

#include "client/ui/binders/AdvancedBinderCondition.h"

namespace Tallow {

using ChoiceBinderBaseOption = InvertibleCondition;

// The base of binders that choose a look for their targets, such as a colour. Each option has a condition.
// The first option whose condition holds is used, or else the default.
template <class Target, class Option>
class ChoiceBinder : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_targets", &T::_targets)("_options", &T::_options);
    }

    void OnCreated() override { Apply(nullptr); }

  protected:
    virtual void SetTarget(Target& target, const Option& option) = 0;
    virtual void SetDefault(Target& target) = 0;

  private:
    void Refresh() override {
        for (Option& option : _options)
            if (option.Holds(*this)) return Apply(&option);
        Apply(nullptr);
    }

    void Apply(const Option* option) {
        for (const Engine::Ref<Target>& target : _targets)
            if (target) option ? SetTarget(*target, *option) : SetDefault(*target);
    }

    std::vector<Engine::Ref<Target>> _targets;
    std::vector<Option> _options;
};

}  // namespace Tallow
