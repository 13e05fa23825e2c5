#pragma once

#include <memory>
#include <vector>

#include "client/content/gameassets/AssetLoaders.h"
#include "client/meta/tutorial/heads/TalkingHeadInitData.h"

namespace Tallow {

class BaseTalkingHeadView;

// A character that talks to the player. It holds all assets that the character needs.
class TalkingHead : public Larkhill::Object, public std::enable_shared_from_this<TalkingHead> {
  public:
    static std::shared_ptr<TalkingHead> Create(std::string alias, TalkingHeadVisualType visualType);

    const std::string& Alias() const { return _alias; }
    BaseTalkingHeadView* View() const;  // null unless the head is loaded
    bool IsShown() const { return _wasShown && View(); }

    void Initialize(TalkingHeadPosition position);
    // Calls back when loading has ended, even if it has failed. Doesn't call back after UnloadAll.
    void WhenLoaded(Larkhill::Callback<> callback);
    // Shows the head with this message. If the head is on the screen already, only its text and its mood
    // change.
    void Show(const std::string& message, HostMood mood, Larkhill::Callback<> listenForTap);
    void UnloadAll();

  protected:
    explicit TalkingHead(std::string alias);

    virtual void LoadAsset(TalkingHeadPosition position) = 0;  // must end by calling Finish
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
