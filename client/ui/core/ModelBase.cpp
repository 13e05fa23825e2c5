#include "client/ui/core/ModelBase.h"

#include <algorithm>

#include "client/foundation/containers/WorryFreeList.h"
#include "engine/core/Time.h"

namespace Tallow {

using Vantor::Text::InternedString;

namespace {

int32_t nextUniqueModelId = 0;

// Skips the look-up for an empty name, because most properties and list items have no name.
InternedString InternName(std::string_view name) {
    static const InternedString empty;
    return name.empty() ? empty : InternedString(name);
}

using ModelQueue = Bluefinch::Collections::WorryFreeList<ModelRef<ModelBase>>;

ModelQueue& QueuedModels() {
    static ModelQueue& queue = *[] {
        auto* made = new ModelQueue;
        made->Reserve(800);
        return made;
    }();
    return queue;
}

}  // namespace

ModelBase::ModelBase(std::string_view name) : _name(InternName(name)), _uniqueId(nextUniqueModelId++) {}
ModelBase::~ModelBase() = default;

std::string ModelBase::ToString() const { return Name() + " (" + TypeName() + ")"; }

FoundModel ModelBase::Resolve(ModelCast cast, RebindTriggers*) {
    void* typed = cast(this);
    return typed ? FoundModel{true, this, typed} : FoundModel{};
}

bool ModelBase::CompareValue(ModelBase* other) {
    if (other == this) return true;
    if (!other || typeid(*other) != typeid(*this) || other->_name != _name) return false;
    return std::ranges::equal(GetAllModels(true), other->GetAllModels(true),
                              [](ModelBase* mine, ModelBase* theirs) { return mine->CompareValue(theirs); });
}

void ModelBase::OnDispose() {
    UIDataProviderBase::OnDispose();
    ModelDisposed(*this);
}

// ---- Changes

void ModelBase::OnPropertyChanged(std::string_view propertyName) {
    const InternedString name = InternName(propertyName);
    if (!_dirtyProperty)
        _dirtyProperty = name;
    else if (name != *_dirtyProperty && std::ranges::find(_dirtyProperties, name) == _dirtyProperties.end())
        _dirtyProperties.push_back(name);
    QueueForPostUpdate();
    PropertyChangedImmediate(name);
}

void ModelBase::QueueForPostUpdate() {
    if (!std::exchange(_isQueuedForPostUpdate, true)) UIDataProviderDispatcher::AddPostUpdate(*this);
}

void ModelBase::DispatchDeferredChangeEvents() {
    // Empties the list of changes first, so that changes made by the listeners are reported by the next call.
    const std::optional<InternedString> first = std::exchange(_dirtyProperty, std::nullopt);
    const std::vector<InternedString> others = std::exchange(_dirtyProperties, {});
    if (first) PropertyChanged.RaiseForEach(*first);
    for (InternedString name : others)
        PropertyChanged.RaiseForEach(name);
    for (size_t i = 0; i < _actionContexts.size(); ++i)
        _actionContexts[i].context->DispatchDeferredChangeEvents();
}

// ---- Actions

bool ModelBase::TryDefaultActionHandling(std::string_view, ActionParams) { return false; }

ActionContextRef ModelBase::TryGetOwnActionContext(std::string_view actionName) {
    auto known = std::ranges::find(_actionContexts, actionName, &NamedContext::actionName);
    if (known != _actionContexts.end()) return known->context;
    auto context = std::make_shared<ActionContext>();
    Subscribe<&ModelBase::QueueForPostUpdate>(context->ContextChanged, this);
    _actionContexts.push_back({std::string(actionName), context});
    return context;
}

ActionContextRef ModelBase::SetActionContextValue(std::string_view actionName, ActionContextValue value) {
    ActionContextRef context = TryGetOwnActionContext(actionName);
    if (context) context->SetContext(value);
    return context;
}

void ModelBase::CopyActionContextsFrom(const ModelBase& other) {
    for (const NamedContext& theirs : other._actionContexts)
        SetActionContextValue(theirs.actionName, theirs.context->Context());
}

void ModelBase::NotifyActionListeners(std::string_view actionName, ActionParams actionParams) {
    ActionListeners.RaiseForEach(*this, actionName, actionParams);
}

void ModelBase::ChangeCount(int32_t& count, int32_t by) {
    const int32_t before = _binderCount + _proxyCount;
    count += by;
    if (by > 0 && before == 0) OnBind();
    if (by < 0 && before == 1) {
        _unreferencedFrame = Engine::Time::Frame();
        OnUnbind();
    }
}

// ---- LazilyInitializedModelBase

void LazilyInitializedModelBase::RequestLazyInitialization() {
    if (!std::exchange(_hasBeenInitialized, true)) LazyInitialize();
}

ModelBase* LazilyInitializedModelBase::GetModel(InternedString name) {
    RequestLazyInitialization();
    return ModelBase::GetModel(name);
}

std::vector<ModelRef<ModelBase>> LazilyInitializedModelBase::GetAllModels(bool includeLazyInstantiations) {
    RequestLazyInitialization();
    return ModelBase::GetAllModels(includeLazyInstantiations);
}

// ---- UIDataProviderDispatcher

void UIDataProviderDispatcher::AddPostUpdate(ModelBase& model) { QueuedModels().Add(&model); }

void UIDataProviderDispatcher::Update() {
    ModelQueue& queue = QueuedModels();
    int index;
    for (queue.StartIteration(); queue.NextIteration(index);) {
        const ModelRef<ModelBase> model = queue[index];
        model->_isQueuedForPostUpdate = false;
        model->DispatchDeferredChangeEvents();
        queue.RemoveAtBySwapBack(index);
    }
}

void UIDataProviderDispatcher::Clear() {
    ModelQueue& queue = QueuedModels();
    const std::vector<ModelRef<ModelBase>> models(queue.begin(), queue.end());
    queue.Clear();
    for (ModelBase* model : models)
        model->_isQueuedForPostUpdate = false;
}

}  // namespace Tallow
