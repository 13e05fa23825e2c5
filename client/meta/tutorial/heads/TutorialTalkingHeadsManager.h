#pragma once

#include <map>

#include "client/meta/tutorial/heads/TalkingHead.h"

namespace Tallow {

// Keeps at most one head for each character: the one that an action leaves on the screen is the one that a
// later action finds.
class TutorialTalkingHeadsManager final : public Larkhill::Object {
  public:
    // One that is there already keeps its look and its side. A new one may still be loading.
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
