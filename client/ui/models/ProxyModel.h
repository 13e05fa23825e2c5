#pragma once

#include "client/ui/core/ModelBase.h"

namespace Tallow {

class BoolModel;

// Stands under a fixed name for another model, such as the selected plant; binders follow when it is pointed
// elsewhere. What stands under an empty one never rebinds by itself: switch it by the child "IsNull".
class ProxyModel final : public ModelBase, public IRebindTrigger {
  public:
    static ModelRef<ProxyModel> Create(std::string_view modelName = {}, ModelBase* model = nullptr);
    explicit ProxyModel(std::string_view modelName);
    ~ProxyModel() override;

    ModelBase* ReferencedModel() const { return _referencedModel; }
    void SetReferencedModel(
        ModelBase* model);  // it does not own the model, and empties when that is disposed
    void ChangeReferencedModel(ModelBase* model, bool disposeModel);  // the one that it stood for until now
    bool SetProxyToSubmodel(ModelBase& parent, std::string_view targetModelName);  // false if there is none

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
