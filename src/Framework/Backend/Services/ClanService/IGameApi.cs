/*
 * Describes what can be asked of the clan service; GameApi implements it over HTTP. The methods
 * return void and report through callback or error, so work that depends on an answer belongs
 * inside the callback. Those named Head, and CheckClansByRankingsAsync, take the same arguments as
 * a Get or Search method but answer with a JsonObject. The members stand in alphabetical order, so
 * such pairs lie apart and have to be changed together, here and in GameApi.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Services.ClanService;

/// <summary>Clans, their members, and who asks to become one.</summary>
public interface IGameApi
{
    /// <summary>
    /// Works on the member list itself; a wish to join is made with CreateClanRequestAsync and
    /// decided with UpdateClanRequestStatusAsync.
    /// </summary>
    void AddClanMemberAsync(
        string appID, string clanID, ClanMemberJoin? clanMemberJoin, Action<ClanMember> callback, Action<ApiException> error);
    /// <summary>
    /// Belongs to GetClansByRankingsAsync, and its type is likewise required.
    /// </summary>
    void CheckClansByRankingsAsync(
        string appID, string type, int? seasonId, int? offset, int? limit, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// The new clan's id is found in the Clan given to the callback. It is a nullable int there,
    /// while the other methods want clanID as a string, so it must be converted first.
    /// </summary>
    void CreateClanAsync(string appID, ClanCreate? clanCreate, Action<Clan> callback, Action<ApiException> error);
    void CreateClanInvitationAsync(
        string appID, string clanID, ClanInvitation? clanInvitation, Action<ClanInvitation> callback, Action<ApiException> error);
    /// <summary>
    /// The four arguments from fields to limit go into the query, the last one into the body.
    /// </summary>
    void CreateClanRequestAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit, ClanRequestCreate? clanRequestCreate,
        Action<ClanRequest> callback, Action<ApiException> error);
    void GetClanAsync(string appID, string clanID, Action<Clan> callback, Action<ApiException> error);
    void GetClanCustomDataAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error);
    void GetClanInvitationsAsync(string appID, string clanID, Action<List<ClanInvitation>> callback, Action<ApiException> error);
    /// <summary>
    /// The second and third numbers are cursor and limit, in this order.
    /// </summary>
    void GetClanLeagueDistributionAsync(
        string appID, int? seasonID, int? cursor, int? limit, Action<ClanLeagueDistributionResponse> callback, Action<ApiException> error);
    /// <summary>
    /// The order is limit, then cursor. Naming the arguments in a call keeps the two apart.
    /// </summary>
    void GetClanLeagueHistoryAsync(
        string appID, string clanID, int? limit, int? cursor, Action<ClanLeaguesResponse> callback, Action<ApiException> error);
    void GetClanMemberAsync(string appID, string clanID, string userID, Action<ClanMember> callback, Action<ApiException> error);
    /// <summary>
    /// The order is schema, then fields, and there is no paging.
    /// </summary>
    void GetClanMembersAsync(
        string appID, string clanID, string? schema, string? fields, Action<ClanMembersResponse> callback, Action<ApiException> error);
    /// <summary>
    /// The order is fields, then schema, followed by the paging with offset and limit.
    /// </summary>
    void GetClanRequestsAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit,
        Action<ClanRequestsResponse> callback, Action<ApiException> error);
    /// <summary>
    /// Filters here apply to one search; for several searches with an amount for each, there is
    /// SearchClansMultiAsync.
    /// </summary>
    void GetClansAsync(
        string appID, List<ClanFilterItem>? filter, Dictionary<string, object?>? info, int? groupid, int? random, string? orderBy,
        int? offset, int? limit,
        Action<ClansResponse> callback, Action<ApiException> error);
    /// <summary>
    /// The type can't be null; seasonId, offset and limit can.
    /// </summary>
    void GetClansByRankingsAsync(
        string appID, string type, int? seasonId, int? offset, int? limit, Action<ClansResponse> callback, Action<ApiException> error);
    void GetUserClanAsync(string appID, string userID, Action<Clan> callback, Action<ApiException> error);
    /// <summary>
    /// Lists the requests of one player, where GetClanRequestsAsync lists those made to one clan.
    /// </summary>
    void GetUserClanRequestsAsync(
        string appID, string userID, string? extend, Action<ClanRequestsResponse> callback, Action<ApiException> error);
    void GetUserClansAsync(string appID, string userID, Action<Clan> callback, Action<ApiException> error);
    /// <summary>
    /// Needs the id of one of the player's lists; the result is a dictionary and may be looked up
    /// by key.
    /// </summary>
    void GetUserListClansAsync(
        string appID, string userID, string listID, Action<Dictionary<string, Clan>> callback, Action<ApiException> error);
    void HeadClanAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanCustomDataAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanInvitationsAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanLeagueDistributionAsync(
        string appID, int? seasonID, int? cursor, int? limit, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanLeagueHistoryAsync(
        string appID, string clanID, int? limit, int? cursor, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanMemberAsync(string appID, string clanID, string userID, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanMembersAsync(
        string appID, string clanID, string? schema, string? fields, Action<JsonObject> callback, Action<ApiException> error);
    void HeadClanRequestsAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit,
        Action<JsonObject> callback, Action<ApiException> error);
    void HeadClansAsync(
        string appID, List<ClanFilterItem>? filter, Dictionary<string, object?>? info, int? groupid, int? random, string? orderBy,
        int? offset, int? limit,
        Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the same filter list as SearchClansMultiAsync, which is the one that gives the clans.
    /// </summary>
    void HeadSearchClansMultiAsync(
        string appID, List<ClanFilterListItem>? filterlist, Dictionary<string, object?>? info, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error);
    void HeadUserClanAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error);
    void HeadUserClanRequestsAsync(string appID, string userID, string? extend, Action<JsonObject> callback, Action<ApiException> error);
    void HeadUserClansAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Sent as PATCH, in contrast to UpdateClanAsync, which is sent as PUT to the same address.
    /// </summary>
    void PatchClanAsync(
        string appID, string clanID, ClanPartialUpdate? clanPartialUpdate, Action<Clan> callback, Action<ApiException> error);
    /// <summary>
    /// The flag has no default, so each call must say whether the clan's score is to be lowered.
    /// </summary>
    void RemoveClanMemberAsync(
        string appID, string clanID, string userID, bool decreaseClanScore,
        Action<ClanMemberDeleteResponse> callback, Action<ApiException> error);
    /// <summary>
    /// Each item of the list has its own count and filters, which is why there is no limit beside
    /// it.
    /// </summary>
    void SearchClansMultiAsync(
        string appID, List<ClanFilterListItem>? filterlist, Dictionary<string, object?>? info, string? orderBy,
        Action<ClansResponse> callback, Action<ApiException> error);
    void TouchClanAsync(
        string appID, string clanID, TouchInputRequest? touchInputRequest, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// A null body is allowed, as in the other methods that create or change something.
    /// </summary>
    void UpdateClanAsync(string appID, string clanID, ClanUpdate? clanUpdate, Action<Clan> callback, Action<ApiException> error);
    /// <summary>
    /// One operation on one path within the custom data; the rest of the clan is changed with
    /// UpdateClanAsync or PatchClanAsync.
    /// </summary>
    void UpdateClanCustomDataAsync(
        string appID, string clanID, ClanDataPatch? clanDataPatch, Action<JsonObject> callback, Action<ApiException> error);
    void UpdateClanMemberAsync(
        string appID, string clanID, string userID, ClanMemberUpdate? clanMemberUpdate,
        Action<ClanMember> callback, Action<ApiException> error);
    /// <summary>
    /// Phase, score and type take the same arguments, so a call to the wrong one of the three would
    /// compile.
    /// </summary>
    void UpdateClanMemberPhaseAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error);
    void UpdateClanMemberScoreAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error);
    void UpdateClanMemberTypeAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error);
    /// <summary>
    /// Needs the clan's id besides the request's, as requests are addressed below their clan.
    /// </summary>
    void UpdateClanRequestStatusAsync(
        string appID, string clanID, string requestID, ClanRequestPatchRequest? clanRequestPatchRequest,
        Action<ClanRequest> callback, Action<ApiException> error);
}
