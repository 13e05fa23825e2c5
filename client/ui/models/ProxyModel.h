#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

class BoolModel;

// Stands for another model, such as the selected plant, under a fixed name. When it gets another model, its
// binders follow. But while it is empty, binders whose keys pass through it can't bind, and don't try again
// by themselves. So activate their object only while the child "IsNull" is false.
class ProxyModel final : public ModelBase, public IRebindTrigger {
  public:
    static ModelRef<ProxyModel> Create(std::string_view modelName = {}, ModelBase* model = nullptr);
    explicit ProxyModel(std::string_view modelName);
    ~ProxyModel() override;

    ModelBase* ReferencedModel() const { return _referencedModel; }
    // The proxy doesn't own the model, and becomes empty when the model is disposed.
    void SetReferencedModel(ModelBase* model);
    // With `disposeModel`, also disposes the previous model.
    void ChangeReferencedModel(ModelBase* model, bool disposeModel);
    // Returns false if the parent has no such child.
    bool SetProxyToSubmodel(ModelBase& parent, std::string_view targetModelName);

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    FoundModel Resolve(ModelCast cast, RebindTriggers* rebindTriggers) override;
    std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) override;
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;
    ActionContextRef TryGetOwnActionContext(std::string_view actionName) override;

  protected:
    void OnDispose() override;

  private:
    void Attach();
    void Detach();
    void ForwardAction(ModelBase&, std::string_view actionName, ActionParams actionParams);
    void ForwardChange(std::string_view propertyName);
    void ForwardImmediateChange(std::string_view propertyName);
    void OnReferencedModelDisposed(ModelBase& model);

    ModelRef<ModelBase> _referencedModel;
    ModelRef<BoolModel> _isNull;
};

}  // namespace Tallow
