// Binders that show an instance of a template below their object. Their model decides which template.

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/binders/AssetLoadingUIBinderBase.h"
#include "client/ui/binders/LabelBinder.h"
#include "client/ui/binding/BindingContainer.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The base of binders that load a template and show one instance of it. If the instance was released with the
// screen, it is loaded again when the binder is next enabled.
template <class Model>
class InstanceBinder : public AssetLoadingUIBinderBase<Model> {
  public:
    void OnEnabled() override {
        const bool wasBound = this->IsBound();
        AssetLoadingUIBinderBase<Model>::OnEnabled();
        if (wasBound && _currentId.empty()) this->Refresh();
    }
    void OnReleaseToPool() override { Show(""); }
    bool IsPreparingForDisplay() const override { return _loader && _loader->IsLoadingAsset(); }

  protected:
    // Shows an instance of the template `id`, or nothing if `id` is empty. A call with the same `id` as the
    // last one does nothing, even if loading has failed.
    void Show(const std::string& id, bool isActive = true,
              IFullScreenOverlayController* inputBlocker = nullptr) {
        if (std::exchange(_currentId, id) == id) return;
        if (!_loader) _loader.emplace(this->_assetManager);
        _loader->CancelAndReleaseAll();
        _hold.Release();
        if (id.empty()) return;
        if (inputBlocker) _hold = inputBlocker->Hold(id);
        auto place = [this, isActive](ResourceHandle instance) {
            _hold.Release();
            if (!instance.GO()) return;
            instance.GO()->SetParent(&this->Object());
            // Binds the instance anew, because an instance from the asset cache still has the bindings of its
            // last use.
            for (auto* container : instance.GO()->template GetAll<IBindingContainer>())
                container->GetBindingContainerImplementation().Reorient();
            for (auto* binder :
                 instance.GO()->template GetAllBelow<SmartBinderBase>(Engine::Include::Inactive)) {
                binder->Unbind();
                binder->Reorient();
            }
            instance.GO()->SetActive(isActive);
        };
        _loader->LoadAsset(id, {this, place}, false, {this, [this] { _hold.Release(); }});
    }

  private:
    std::string _currentId;
    std::optional<BinderSingleAssetLoader> _loader;
    UIHold _hold;
};

// Shows an instance of the template that its model names. The model's text is the address of the template.
// But if _bindingIsParameter is true, the text is only a part of the address: it replaces the "{0}" in
// _parameterizedPrefab.
class PrefabBinder final : public InstanceBinder<StringModel> {
    INJECTABLE(InstanceBinder, _inputBlocker);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InstanceBinder::Fields(f);
        f("_destroyOnDisable", &T::_destroyOnDisable)("_enableInstantiatedPrefab",
                                                      &T::_enableInstantiatedPrefab);
        f("_bindingIsParameter", &T::_bindingIsParameter)("_parameterizedPrefab", &T::_parameterizedPrefab);
        f("_blockInputWhileLoading", &T::_blockInputWhileLoading);
    }

    void OnDisabled() override {
        if (_destroyOnDisable) Show("");
    }

  private:
    void Refresh() override {
        const std::string& text = DataContext()->Value();
        Show(_bindingIsParameter && !text.empty() ? LabelBinderUtils::Format(_parameterizedPrefab, {text})
                                                  : text,
             _enableInstantiatedPrefab, _blockInputWhileLoading ? _inputBlocker : nullptr);
    }

    InputBlockerController* _inputBlocker = nullptr;
    bool _destroyOnDisable = false, _enableInstantiatedPrefab = true;
    bool _bindingIsParameter = false, _blockInputWhileLoading = false;
    std::string _parameterizedPrefab;
};
AUTHORED(PrefabBinder);

struct ConditionalPrefab {
    std::string Prefab;
    AdvancedBinderCondition Condition;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Prefab", &T::Prefab)("Condition", &T::Condition);
    }
};

// Shows the first template whose condition holds, or else _elseConditionalPrefab. If no condition holds and
// _elseConditionalPrefab is empty, the instance that is already shown stays.
class AdvancedPrefabBinder final : public InstanceBinder<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        InstanceBinder::Fields(f);
        f("_conditionalPrefabs", &T::_conditionalPrefabs)("_elseConditionalPrefab",
                                                          &T::_elseConditionalPrefab);
    }

  private:
    void Refresh() override {
        std::string chosen;
        for (ConditionalPrefab& entry : _conditionalPrefabs) {
            if (!entry.Condition.IsTrue(*DataContext())) continue;
            if (chosen.empty())
                chosen = entry.Prefab;
            else
                TallowLog::Error(
                    LogCategory::Ui,
                    "(AdvancedPrefabBinder: More than one condition was satisfied! Can only load "
                    "one at a time. Loading first: '" +
                        chosen + "')");
        }
        if (chosen.empty()) chosen = _elseConditionalPrefab;
        if (!chosen.empty()) Show(chosen);
    }

    std::vector<ConditionalPrefab> _conditionalPrefabs;
    std::string _elseConditionalPrefab;
};
AUTHORED(AdvancedPrefabBinder);

}  // namespace Tallow
