#pragma once

#include "client/meta/social/chat/MessagingMessages.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

class ILocalizationManager;
class PersonaDataManager;
class TallowPlayerInfoDataManager;

enum class ChatRowKind { ChatFromSelf, ChatFromOther, Joined, Kicked, Left };
ENUM_NAMES(ChatRowKind, ChatFromSelf, ChatFromOther, Joined, Kicked, Left)

// The model of one row of the chat. A row shows either messages that one player has written shortly after
// each other, or a notice that a player has joined, left or been kicked. The "Text" of a notice is that
// player's name. The list reuses a row for models of every "Kind", so all kinds have the same children.
class MessagingChatMessageModel final : public TallowModelBase {
    INJECTABLE();

  public:
    static constexpr uint64_t COMBINE_CHAT_DELAY_SECONDS = 300;

    MessagingChatMessageModel(MessagePtr message, bool isFromSelf);

    const std::string& AuthorUserId() const { return _newest->AuthorUserId; }
    const std::string& AuthorDisplayName() const { return _newest->AuthorDisplayName; }
    bool TryAppend(const MessagePtr& message);  // false if the message needs a row of its own
    void RefreshAuthor();

  private:
    void PostConstruct() override;
    void ShowTime();
    std::string AuthorName() const;

    const ILocalizationManager* _localization = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const PersonaDataManager* _personae = nullptr;

    MessagePtr _newest;
    ModelRef<StringModel> _authorName = AddModel(StringModel::Create("AuthorName"));
    ModelRef<StringModel> _authorRole = AddModel(StringModel::Create("AuthorRole"));  // the id of a text
    ModelRef<StringModel> _text = AddModel(StringModel::Create("Text"));
    ModelRef<SimpleImageModel> _image = AddModel(SimpleImageModel::Create("Image"));
    ModelRef<StringModel> _timeStamp = AddModel(StringModel::Create("TimeStamp"));
};

}  // namespace Tallow
