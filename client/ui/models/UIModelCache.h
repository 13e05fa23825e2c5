#pragma once

#include <map>

#include "client/ui/core/ModelBase.h"

namespace Tallow {

// Keeps models by key. DisposeUnreferencedModels disposes the models that no binder or proxy has used for a
// while.
template <class T>
class UIModelCache {
  public:
    int Count() const { return static_cast<int>(_cachedModels.size()); }
    bool HasModel(std::string_view key) const { return _cachedModels.contains(key); }
    T* TryGetModel(std::string_view key) const {
        auto found = _cachedModels.find(key);
        return found == _cachedModels.end() ? nullptr : found->second.Get();
    }

    // Adds a model. If another model has the same key, that model is dropped, but not disposed.
    void AddModel(ModelRef<T> model, const std::string& key) { _cachedModels[key] = std::move(model); }

    void DisposeModel(const std::string& key) {
        if (auto cached = _cachedModels.extract(key)) cached.mapped()->Dispose();
    }
    void DisposeAllModels() {
        for (const auto& [key, model] : std::exchange(_cachedModels, {}))
            model->Dispose();
    }
    void DisposeUnreferencedModels(int64_t currentFrame, int gracePeriodFrames) {
        std::vector<std::string> stale;
        for (const auto& [key, model] : _cachedModels)
            if (model->IsUnreferenced() && model->UnreferencedFrame() + gracePeriodFrames < currentFrame)
                stale.push_back(key);
        for (const std::string& key : stale)
            DisposeModel(key);
    }

  private:
    std::map<std::string, ModelRef<T>, std::less<>> _cachedModels;
};

}  // namespace Tallow
