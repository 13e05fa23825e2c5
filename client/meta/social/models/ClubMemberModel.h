#pragma once

#include <functional>

#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"

namespace Tallow {

class CurrentGroupsDataManager;
class ILocalizationManager;
class IServerClock;

enum class ClubMemberSortMode : int32_t { Role, WeeklyBrindles, TowerLevel, LastLoginTime, PvPTrophies };
ENUM_NAMES(ClubMemberSortMode, Role, WeeklyBrindles, TowerLevel, LastLoginTime, PvPTrophies)

// A row in the list of a club's members. It updates itself when the member's TallowPlayerInfo changes.
class ClubMemberModel final : public TallowModelBase {
    INJECTABLE();

  public:
    explicit ClubMemberModel(std::string memberId)
        : TallowModelBase(memberId), MemberId(std::move(memberId)) {}

    const std::string MemberId;

    // Until the player's data has arrived, these return null or an empty text, and ShownName "No_Name".
    const Tallow::PublicPlayerInfo* PublicPlayerInfo() const {
        return _playerInfo ? _playerInfo->PublicPlayerInfo.get() : nullptr;
    }
    std::string DisplayName() const { return _playerInfo ? _playerInfo->DisplayName() : ""; }
    std::string GameName() const { return _playerInfo ? _playerInfo->GameName() : ""; }
    const std::string& ShownName() const { return _memberName->Value(); }
    DetailedGroupHandle Group() const;

    const ClubRoles::ClubRoleDefinition& ClubRoleDefinition() const;
    ClubRole Role() const { return ClubRoleDefinition().Role; }
    ClubRole WouldPromoteTo() const { return ClubRoleDefinition().PromotesTo; }
    ClubRole WouldDemoteTo() const { return ClubRoleDefinition().DemotesTo; }

    bool ValidForClubActions() const;  // true for another member of the player's own club
    bool CanLocalPlayerPromote() const { return Allows(&ClubRoles::ClubRoleDefinition::CanPromote); }
    bool CanLocalPlayerDemote() const { return Allows(&ClubRoles::ClubRoleDefinition::CanDemote); }
    bool CanLocalPlayerKick() const { return Allows(&ClubRoles::ClubRoleDefinition::CanKick); }

    ClubMemberSortMode SortMode() const { return _sortMode->Get(); }
    void SetSortMode(ClubMemberSortMode mode) { _sortMode->SetValue(mode); }
    bool MemberActionsListReady() const { return _showMemberActions->AsBool(); }
    void SetMemberActionsListReady(bool isReady);
    void SetPlayerInfo(const PlayerInfoPtr& playerInfo);  // null: changes nothing

  private:
    using Right = bool (ClubRoles::ClubRoleDefinition::*)(const ClubRoles::ClubRoleDefinition&) const;

    void PostConstruct() override;
    void OnPlayersUpdated(const std::vector<std::string>& personaIds);
    std::string LastLoginText() const;
    void RefreshRights();
    bool Allows(Right right) const;

    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const CurrentGroupsDataManager* _currentGroups = nullptr;
    const ILocalizationManager* _localization = nullptr;
    const IServerClock* _serverClock = nullptr;

    PlayerInfoPtr _playerInfo;
    ModelRef<StringModel> _memberName = AddModel(StringModel::Create("MemberName", "No_Name"));
    ModelRef<StringModel> _clubRole = AddModel(StringModel::Create("ClubRole", "No_Role", true));
    ModelRef<EnumModel<ClubRole>> _clubRoleEnum =
        AddModel(EnumModel<ClubRole>::Create("ClubRoleEnum", ClubRole::Member));
    ModelRef<SimpleImageModel> _image = AddModel(SimpleImageModel::Create("Image"));
    ModelRef<BoolModel> _showMemberActions = AddModel(BoolModel::Create("ShowMemberActions"));
    ModelRef<EnumModel<ClubMemberSortMode>> _sortMode =
        AddModel(EnumModel<ClubMemberSortMode>::Create("SortMode", ClubMemberSortMode::Role));
    ModelRef<BoolModel> _isLocalPlayer = AddModel(BoolModel::Create("IsLocalPlayer"));
    ModelRef<IntModel> _weeklyBrindles = AddModel(IntModel::Create("WeeklyBrindles"));
    ModelRef<IntModel> _towerLevel = AddModel(IntModel::Create("TowerLevel"));
    ModelRef<StringModel> _lastLogin = AddModel(StringModel::Create("LastLogin", "99d23h"));
    ModelRef<IntModel> _trophies = AddModel(IntModel::Create("PvPTrophyCount"));
    ModelRef<BoolModel> _canPromote = AddModel(BoolModel::Create("CanPromote"));
    ModelRef<BoolModel> _canDemote = AddModel(BoolModel::Create("CanDemote"));
    ModelRef<BoolModel> _canKick = AddModel(BoolModel::Create("CanKick"));
};

// Orders the rows of members. Members whose profiles have not arrived come first.
class ClubMemberComparer {
  public:
    using Comparison = std::function<int(const ClubMemberModel&, const ClubMemberModel&)>;

    explicit ClubMemberComparer(Comparison comparison) : _comparison(std::move(comparison)) {}
    explicit ClubMemberComparer(ClubMemberSortMode mode);  // the highest value comes first

    int Compare(const ModelBase& x, const ModelBase& y) const;
    bool operator()(const ModelBase& x, const ModelBase& y) const { return Compare(x, y) < 0; }

  private:
    Comparison _comparison;
};

struct GroupMemberInfo {
    std::string PlayerName, Icon;
};

// The model of a member that has only "Name" and "Icon", for example in the list of join requests.
class GroupMemberModel final : public TallowModelBase {
  public:
    GroupMemberModel(std::string_view name, const GroupMemberInfo& info) : TallowModelBase(name) {
        SetValue(info);
    }

    void SetValue(const GroupMemberInfo& info);

  private:
    ModelRef<StringModel> _playerName = AddModel(StringModel::Create("Name"));
    ModelRef<SimpleImageModel> _icon = AddModel(SimpleImageModel::Create("Icon"));
};

}  // namespace Tallow
