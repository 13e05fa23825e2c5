/*
 * Passes the requests about groups on to the SDK's functions in `sdk`. Each function turns its
 * arguments into native ones and hands over the callback in two parts, Receive for the callback's
 * type and Keep for the callback itself, so both must name the same type. Answers therefore arrive
 * through the callback and not as return values. Texts are lent to the SDK as pointers into
 * existing strings, while the maps and arrays from MarshalUtility are created for the call.
 */
#include "client/sdkbridge/social/KestrelBridge_GroupService.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

void KestrelBridge_GroupService::FetchGroupById(const std::string& groupId, GroupDetailsCallback callback) {
    sdk.GroupService_fetchGroupById(groupId.c_str(), Receive<GroupDetailsCallback>, Keep(callback));
}

void KestrelBridge_GroupService::FetchUserGroups(const std::string& typeId, int32_t startIndex, int32_t count,
                                                 GroupListCallback callback) {
    sdk.GroupService_fetchUserGroups(typeId.c_str(), startIndex, count, Receive<GroupListCallback>,
                                     Keep(callback));
}

void KestrelBridge_GroupService::FetchUserInvitations(int32_t startIndex, int32_t count,
                                                      DetailedGroupListCallback callback) {
    sdk.GroupService_fetchUserInvitations(startIndex, count, Receive<DetailedGroupListCallback>,
                                          Keep(callback));
}

void KestrelBridge_GroupService::FetchUserJoinRequests(int32_t startIndex, int32_t count,
                                                       DetailedGroupListCallback callback) {
    sdk.GroupService_fetchUserJoinRequests(startIndex, count, Receive<DetailedGroupListCallback>,
                                           Keep(callback));
}

// Sends neither join options nor attributes. To set these, use the version that takes
// KestrelBridge_GroupCreateParams.
void KestrelBridge_GroupService::CreateGroup(const std::string& name, const std::string& shortName,
                                             const std::string& typeId, const std::string& password,
                                             GroupCreationCallback callback) {
    sdk.GroupService_createGroup(name.c_str(), shortName.c_str(), typeId.c_str(), password.c_str(),
                                 Receive<GroupCreationCallback>, Keep(callback));
}

void KestrelBridge_GroupService::HideGroupRecommendation(const std::string& groupId,
                                                         GroupRecommendationsCallback callback) {
    sdk.GroupService_hideGroupRecommendation(groupId.c_str(), Receive<GroupRecommendationsCallback>,
                                             Keep(callback));
}

void KestrelBridge_GroupService::FetchUserGroups(int32_t startIndex, int32_t count,
                                                 GroupListCallback callback) {
    FetchUserGroups("", startIndex, count, std::move(callback));
}

void KestrelBridge_GroupService::CreateGroup(const KestrelBridge_GroupCreateParams& parameters,
                                             GroupCreationCallback callback) {
    // Without JoinOptions, the four flags below come from a default object and are false.
    // joinOptionsProvided lets the SDK tell this case from options that the caller has set to
    // false on purpose.
    const auto options = parameters.JoinOptions.value_or(KestrelBridge_GroupJoinOptions());
    // The text fields point into `parameters`, so this struct must not outlive the call.
    const NativeGroupCreateParams native{
        .name = parameters.name.c_str(),
        .shortName = parameters.shortName.c_str(),
        .groupType = parameters.groupType.c_str(),
        .password = parameters.password.c_str(),
        .joinOptionsProvided = parameters.JoinOptions.has_value(),
        .isFreeJoin = options.isFreeJoin,
        .canInviteToJoin = options.canInviteToJoin,
        .isPasswordProtected = options.isPasswordProtected,
        .canUserRequestMembership = options.canUserRequestMembership,
        .attributes = MarshalUtility::ConvertDictionaryToMap(parameters.Attributes),
    };
    sdk.GroupService_createGroupWithParams(native, Receive<GroupCreationCallback>, Keep(callback));
}

// startIndex and count are separate from the request, so a caller can fetch further results with
// the same request.
void KestrelBridge_GroupService::SearchGroup(const KestrelBridge_GroupSearchRequest& request,
                                             int32_t startIndex, int32_t count,
                                             DetailedGroupListCallback callback) {
    // The enums travel as their numbers, for example INTERACTABLE as 2 and OR as 1, so a new order
    // of the enumerators would change the search. The flags of the member count go along with the
    // values, because a value of 0 alone would not show whether a bound was set.
    const NativeGroupSearchRequest native{
        .mode = static_cast<int32_t>(request.mode),
        .searchCondition = static_cast<int32_t>(request.searchCondition),
        .typeId = request.typeId.c_str(),
        .name = request.partialName.c_str(),
        .includeReasons = request.includeReasons,
        .excludeFull = request.excludeFull,
        .sortByAttributeName = request.sortByAttributeName.c_str(),
        .sortAscending = request.sortAscending,
        .attributeFilters = MarshalUtility::ConvertArrayToPtr(request.attributeFilters.QueryParamValues),
        .hasMinMemberCount = request.hasMinMemberCount,
        .minMemberCount = request.minMemberCount,
        .hasMaxMemberCount = request.hasMaxMemberCount,
        .maxMemberCount = request.maxMemberCount,
    };
    sdk.GroupService_searchGroup(native, startIndex, count, Receive<DetailedGroupListCallback>,
                                 Keep(callback));
}

void KestrelBridge_GroupService::FetchGroupRecommendations(
    const KestrelBridge_GroupRecommendationsRequest& request, GroupRecommendationsCallback callback) {
    // A node that is null is sent as an empty JSON object. The text has a variable of its own,
    // because the pointer taken from it must stay valid until the SDK's function returns.
    const std::string attributes = request.attributes.IsNull() ? "{}" : request.attributes.ToString();
    // The inner list fills the native struct by position. The neighbouring texts have the same
    // type, so the compiler would not notice if two of them changed places.
    sdk.GroupService_fetchGroupRecommendations(
        {request.groupTypeId.c_str(), request.mode.c_str(), request.orderBy.c_str(), request.orderDir.c_str(),
         request.recommendationModel.c_str(), attributes.c_str(), request.minScore},
        Receive<GroupRecommendationsCallback>, Keep(callback));
}

void KestrelBridge_GroupService::FetchGroupMemberRecommendations(
    const KestrelBridge_GroupMemberRecommendationsRequest& request,
    GroupMemberRecommendationsCallback callback) {
    sdk.GroupService_fetchGroupMemberRecommendations(
        {request.groupId.c_str(), request.groupTypeId.c_str(), request.recommendationModel.c_str()},
        Receive<GroupMemberRecommendationsCallback>, Keep(callback));
}

void KestrelBridge_GroupService::ValidateGroupName(const KestrelBridge_ValidateGroupNameRequest& request,
                                                   ValidateGroupNameCallback callback) {
    // Without a callback nobody could receive the verdict, so no request is sent.
    if (!callback) return;
    sdk.GroupService_validateGroupName({request.groupTypeId.c_str(), request.validationString.c_str(),
                                        static_cast<int32_t>(request.validationChoice)},
                                       Receive<ValidateGroupNameCallback>, Keep(callback));
}

}  // namespace Tallow
