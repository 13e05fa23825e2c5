#pragma once

#include <algorithm>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binders/AssetLoadingUIBinderBase.h"
#include "client/ui/binders/ImageModels.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// Loads an atlas, and shows a sprite of it. The image on its object is disabled while there is no sprite to
// show.
template <class Model>
class SpriteBinder : public AssetLoadingUIBinderBase<Model> {
    using Base = AssetLoadingUIBinderBase<Model>;

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Base::Fields(f);
        f("SetImageActive", &T::SetImageActive);
    }

    void SetImageActive(bool isActive) {
        if (Engine::UIImage* image = Image()) image->SetEnabled(isActive);
    }

    void OnCreated() override {
        if (this->Enabled()) SetImageActive(false);
    }
    void Unbind() override {
        if (this->IsBound()) OnReleaseToPool();
        Base::Unbind();
    }
    bool IsPreparingForDisplay() const override {
        const auto isLoading = [](const auto& loader) { return loader && loader->IsLoadingAsset(); };
        return std::ranges::any_of(_loaders, isLoading) && Image() && !Image()->Enabled();
    }
    // Releases the atlas. When the panel comes back from the asset cache, this binder binds again, and so
    // loads the atlas again.
    void OnReleaseToPool() override {
        if (!_loaders[kSprite]) return;
        SetImageActive(false);
        if (Engine::UIImage* image = Image()) image->SetSprite(nullptr);
        for (auto& loader : _loaders)
            if (loader) loader->CancelAndReleaseAll();
    }

  protected:
    enum Slot { kSprite, kColorMap };

    void Load(Slot slot, const ImageName& name) {
        if (slot == kSprite) SetImageActive(false);
        if (!this->_assetManager) return;
        if (!_loaders[slot]) _loaders[slot].emplace(this->_assetManager);
        _loaders[slot]->CancelAndReleaseAll();
        if (name.Atlas.empty() && name.Image.empty() && IsBlank()) return;
        if (!this->_assetManager->DoesAssetExist(name.Atlas))
            return TallowLog::Error(LogCategory::Assets, "No atlas found named: " + name.Atlas, this);
        // If the atlas is already in memory, its sprite is shown at once. The load below keeps the atlas in
        // memory, but may have to wait for larger loads.
        if (Engine::Assets::IsLoaded(name.Atlas)) Show(slot, name, Engine::Assets::Load(name.Atlas));
        _loaders[slot]->LoadAsset(
            name.Atlas, {this, [=, this](ResourceHandle atlas) { Show(slot, name, atlas.Resource()); }});
    }

    // True if the model names no sprite, which is allowed. A malformed name is an error.
    virtual bool IsBlank() const { return false; }

    Engine::UIImage* Image() const { return this->Object().template Get<Engine::UIImage>(); }

  private:
    void Show(Slot slot, const ImageName& name, const std::shared_ptr<const Engine::Asset>& asset) {
        const auto atlas = std::dynamic_pointer_cast<const Engine::SpriteAtlas>(asset);
        if (!atlas)
            return TallowLog::Error(LogCategory::Assets, "Unable to load resource as atlas: " + name.Atlas,
                                    this);
        Engine::UIImage* image = Image();
        if (!image) return TallowLog::Error(LogCategory::Ui, "ImageBinder was initialized but image is null");
        if (slot == kColorMap) return image->SetColorMap(atlas->Find(name.Image));
        image->SetSprite(atlas->Find(name.Image));
        image->SetEnabled(true);
    }

    std::optional<BinderSingleAssetLoader> _loaders[2];
};

}  // namespace Tallow
