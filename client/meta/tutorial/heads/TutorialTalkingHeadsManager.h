#pragma once

#include <map>

#include "client/meta/tutorial/heads/TalkingHead.h"

namespace Tallow {

// Keeps at most one TalkingHead for each character. So a later action finds the head that an earlier action
// has left on the screen.
class TutorialTalkingHeadsManager final : public Larkhill::Object {
  public:
    // If the character already has a TalkingHead, returns it, and ignores the other arguments. Otherwise
    // creates a TalkingHead, which may still be loading.
    std::shared_ptr<TalkingHead> ObtainTalkingHead(const std::string& unitAlias,
                                                   TalkingHeadVisualType visualType,
                                                   TalkingHeadPosition position);
    std::shared_ptr<TalkingHead> TryGetTalkingHeadByAlias(const std::string& alias) const;
    size_t Count() const { return _talkingHeads.size(); }
    void RemoveTalkingHead(TalkingHead& talkingHead);
    void RemoveAllTalkingHeads();

  private:
    std::map<std::string, std::shared_ptr<TalkingHead>> _talkingHeads;
};

}  // namespace Tallow
