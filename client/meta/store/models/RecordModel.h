#pragma once

#include <deque>
#include <functional>

#include "client/ui/core/ModelBase.h"

namespace Tallow {

// The base of models that mirror a record of the store. Call Mirror once for each child. The child is created
// when it is first asked for, and updated by RefreshChildren from then on.
class RecordModel : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

  protected:
    // Adds a child that is created as `Model(key, read(), rest...)`.
    template <class Model, class Read, class... Rest>
    void Mirror(std::string_view key, Read read, Rest... rest) {
        AddLazyInstantiator(key, [=, this](std::string_view name) {
            const ModelRef<Model> child = AddModel(NewModel<Model>(name, read(), rest...));
            _refreshers.push_back([child, read] { child->SetValue(read()); });
        });
    }

    void RefreshChildren() {
        for (size_t i = 0; i < _refreshers.size(); ++i)  // by index: a listener may create another child
            _refreshers[i]();
    }

  private:
    std::deque<std::function<void()>> _refreshers;
};

}  // namespace Tallow
