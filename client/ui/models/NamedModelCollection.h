#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

// A record that code puts together from named models: "Reward.Amount".
class NamedModelCollection : public ModelBase {
  public:
    static ModelRef<NamedModelCollection> Create(std::string_view modelName = {});
    using ModelBase::ModelBase;

    int Count() const { return NamedModelCount(); }

    template <class T>
    ModelRef<T> Add(ModelRef<T> model) {
        return AddModel(std::move(model));
    }
    // These dispose it, and throw if it is not there.
    void Remove(ModelBase* model) { RemoveModel(model); }
    void Remove(std::string_view name) { RemoveModel(name); }
    void RemoveAll() { RemoveAllModels(); }

    // A child of that name but of another class stays, and hides the new one.
    template <class T>
    T* GetOrCreatePrimitiveChild(std::string_view childName) {
        T* child = TryGetModel<T>(childName);
        return child ? child : AddModel(T::Create(childName)).Get();
    }
};

}  // namespace Tallow
