#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"

namespace Tallow {

std::shared_ptr<TalkingHead> TutorialTalkingHeadsManager::ObtainTalkingHead(const std::string& unitAlias,
                                                                            TalkingHeadVisualType visualType,
                                                                            TalkingHeadPosition position) {
    if (auto head = TryGetTalkingHeadByAlias(unitAlias)) return head;
    const auto head = _talkingHeads[unitAlias] = TalkingHead::Create(unitAlias, visualType);
    head->Initialize(position);
    return head;
}

std::shared_ptr<TalkingHead> TutorialTalkingHeadsManager::TryGetTalkingHeadByAlias(
    const std::string& alias) const {
    const auto found = _talkingHeads.find(alias);
    return found == _talkingHeads.end() ? nullptr : found->second;
}

void TutorialTalkingHeadsManager::RemoveTalkingHead(TalkingHead& talkingHead) {
    talkingHead.UnloadAll();
    std::erase_if(_talkingHeads, [&](const auto& entry) { return entry.second.get() == &talkingHead; });
}

void TutorialTalkingHeadsManager::RemoveAllTalkingHeads() {
    for (const auto& [alias, head] : std::exchange(_talkingHeads, {}))
        head->UnloadAll();
}

}  // namespace Tallow
