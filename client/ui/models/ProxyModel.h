#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

class BoolModel;

// Stands for another model, such as the selected plant, under a fixed name. When the proxy gets another
// model, its binders show that model. But while the proxy is empty, binders whose keys lead through it can't
// bind, and don't try again by themselves. So activate the objects of such binders only while the proxy's
// child "IsNull" is false.
class ProxyModel final : public ModelBase, public IRebindTrigger {
  public:
    static ModelRef<ProxyModel> Create(std::string_view modelName = {}, ModelBase* model = nullptr);
    explicit ProxyModel(std::string_view modelName);
    ~ProxyModel() override;

    ModelBase* ReferencedModel() const { return _referencedModel; }
    // Lets the proxy stand for `model`, which may be null. The proxy doesn't own the model, and becomes empty
    // when the model is disposed.
    void SetReferencedModel(ModelBase* model);
    // Calls SetReferencedModel. If `disposeModel` is true, also disposes the previous model.
    void ChangeReferencedModel(ModelBase* model, bool disposeModel);
    // Lets the proxy stand for the child of `parent` with this name. Returns false if there is no such child.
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
