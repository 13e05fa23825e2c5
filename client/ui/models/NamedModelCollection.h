#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

// A group of named models. Keys reach them as in "Reward.Amount".
class NamedModelCollection : public ModelBase {
  public:
    static ModelRef<NamedModelCollection> Create(std::string_view modelName = {});
    using ModelBase::ModelBase;

    int Count() const { return NamedModelCount(); }

    template <class T>
    ModelRef<T> Add(ModelRef<T> model) {
        return AddModel(std::move(model));
    }
    // Removes the model and disposes it. Throws if there is no such model.
    void Remove(ModelBase* model) { RemoveModel(model); }
    void Remove(std::string_view name) { RemoveModel(name); }
    void RemoveAll() { RemoveAllModels(); }

    // Returns the child with this name, or creates it. If the child with this name is of another class, adds
    // a second child with the same name. Data keys with this name still lead to the first one.
    template <class T>
    T* GetOrCreatePrimitiveChild(std::string_view childName) {
        T* child = TryGetModel<T>(childName);
        return child ? child : AddModel(T::Create(childName)).Get();
    }
};

}  // namespace Tallow
