#pragma once

#include <memory>
#include <vector>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/meta/tutorial/heads/TalkingHeadInitData.h"

namespace Tallow {

class BaseTalkingHeadView;

// One character who talks to the player, with all the assets that it holds.
class TalkingHead : public Larkhill::Object, public std::enable_shared_from_this<TalkingHead> {
  public:
    static std::shared_ptr<TalkingHead> Create(std::string alias, TalkingHeadVisualType visualType);

    const std::string& Alias() const { return _alias; }
    BaseTalkingHeadView* View() const;  // none before it has loaded, if that failed, and once it is unloaded
    bool IsShown() const { return _wasShown && View(); }

    void Initialize(TalkingHeadPosition position);
    // Calls back when its load has ended, well or not; never once it is unloaded.
    void WhenLoaded(Larkhill::Callback<> callback);
    // One that is there already only changes its text and its mood.
    void Show(const std::string& message, HostMood mood, Larkhill::Callback<> listenForTap);
    void UnloadAll();

  protected:
    explicit TalkingHead(std::string alias);

    virtual void LoadAsset(TalkingHeadPosition position) = 0;  // ends in Finish
    virtual void Unload() = 0;
    void Finish(BaseTalkingHeadView* view);
    Larkhill::Callback<> Failure();

    IAssetManager& _assetManager;

  private:
    const std::string _alias;
    Engine::Ref<BaseTalkingHeadView> _view;
    std::vector<Larkhill::Callback<>> _waiting;
    bool _isLoading = false;
    bool _wasShown = false;
};

}  // namespace Tallow
