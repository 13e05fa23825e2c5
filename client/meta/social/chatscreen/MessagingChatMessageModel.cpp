#include "client/meta/social/chatscreen/MessagingChatMessageModel.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/meta/social/models/ElapsedTime.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/social/records/TallowPlayerInfo.h"

namespace Tallow {

INJECT_FIELDS(MessagingChatMessageModel, TallowModelBase, _localization, _playerInfos, _personae)

MessagingChatMessageModel::MessagingChatMessageModel(MessagePtr message, bool isFromSelf)
    : TallowModelBase("GroupChatMessage"), _newest(std::move(message)) {
    const ChatRowKind kinds[] = {isFromSelf ? ChatRowKind::ChatFromSelf : ChatRowKind::ChatFromOther,
                                 ChatRowKind::Joined, ChatRowKind::Kicked, ChatRowKind::Left};
    AddModel(EnumModel<ChatRowKind>::Create("Kind", kinds[static_cast<size_t>(_newest->Kind)]));
    _text->SetValue(_newest->Text);
}

void MessagingChatMessageModel::PostConstruct() {
    RefreshAuthor();
    ShowTime();
}

bool MessagingChatMessageModel::TryAppend(const MessagePtr& message) {
    if (_newest->Kind != MessagingMessageKind::Chat || message->Kind != MessagingMessageKind::Chat)
        return false;
    // `message` may be older than the newest one. Then the difference of the unsigned timestamps is a huge
    // number, so the message is not appended.
    if (message->AuthorUserId != AuthorUserId() ||
        message->MessageTimeStamp - _newest->MessageTimeStamp >= COMBINE_CHAT_DELAY_SECONDS)
        return false;
    // Limit the length, because a row is drawn as one label, which could get many screens high.
    constexpr size_t kFullRow = 2000;
    if (_text->Value().size() >= kFullRow) return false;
    _newest = message;
    _text->SetValue(_text->Value() + "\n" + message->Text);
    ShowTime();
    return true;
}

void MessagingChatMessageModel::RefreshAuthor() {
    const PlayerInfoPtr author = _playerInfos->Find(AuthorUserId());
    _authorName->SetValue(AuthorName());
    _authorRole->SetValue(
        (author && author->TallowGroupUser() ? author->ClubRoleDefinition() : ClubRoles::Invalid).LocKey);
    _image->SetValue(PlayerAvatarUtils::SanitizeAvatar(
        author && author->PublicPlayerInfo ? author->PublicPlayerInfo->Avatar : ""));
    if (_newest->Kind != MessagingMessageKind::Chat) _text->SetValue(_authorName->Value());
}

std::string MessagingChatMessageModel::AuthorName() const {
    if (const PlayerInfoPtr author = _playerInfos->Find(AuthorUserId()); author && author->PublicPlayerInfo)
        return author->PublicPlayerInfo->GetAliasOrSafeName();
    if (const auto persona = _personae->Personae().find(AuthorUserId());
        persona != _personae->Personae().end() && !persona->second.NickName.empty())
        return persona->second.NickName;
    const std::string name = TallowPlayerInfo::StripPersonaIdFromDisplayName(_newest->AuthorDisplayName);
    return name.empty() ? NameForNow(AuthorUserId()) : name;
}

void MessagingChatMessageModel::ShowTime() {
    const DateTime now = DateTime::UtcNow();
    const uint64_t written =
        std::min<uint64_t>(_newest->MessageTimeStamp, TimeConversion::FromDateTimeToTimestamp(now));
    _timeStamp->SetValue(ElapsedTime::Format(*_localization, ElapsedTime::kChatLine,
                                             now - TimeConversion::FromTimestampToDateTime(written)));
}

}  // namespace Tallow
