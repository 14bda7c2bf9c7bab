/*
 * Carries out the clan operations of IGameApi as HTTP calls. Each method starts a ServiceCall with
 * Operation, giving a name, an HTTP method, a path template and the values for its placeholders,
 * then adds query parameters or a body where needed and ends with Send. Nothing is returned: the
 * answer goes to callback in the type that its parameter names, a failure to error as an
 * ApiException. The paths grow out of shared constants, and ClanCalls holds the query parts that
 * several calls have in common.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.ClanService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    /// <summary>
    /// The root of the clan paths. The constants below, except User, are built on it, so a change
    /// here moves them too: Requests, for one, becomes /apps/{appID}/clans/{clanID}/requests.
    /// </summary>
    private const string Clans = "/apps/{appID}/clans";
    private const string OneClan = Clans + "/{clanID}";
    private const string Members = OneClan + "/members";
    /// <summary>
    /// Three placeholders: calls on this path list appID, clanID and userID in that order. They are
    /// all strings, so the compiler wouldn't notice a swap.
    /// </summary>
    private const string OneMember = Members + "/{userID}";
    private const string Requests = OneClan + "/requests";
    private const string Invitations = OneClan + "/invitations";
    private const string CustomData = OneClan + "/data";
    /// <summary>
    /// Starts from the player and not from a clan, so calls below it need no clanID, and userID is
    /// the second value here, not the third.
    /// </summary>
    private const string User = "/apps/{appID}/users/{userID}";

    /// <summary>
    /// Both the filters and the paging travel in the query, which Search adds; a GET has no body
    /// here.
    /// </summary>
    public void GetClansAsync(
        string appID, List<ClanFilterItem>? filter, Dictionary<string, object?>? info, int? groupid, int? random, string? orderBy,
        int? offset, int? limit,
        Action<ClansResponse> callback, Action<ApiException> error) =>
        Operation("GetClans", Method.GET, Clans, appID)
            .Search(filter, info, groupid, random, orderBy, offset, limit).Send(callback, error);

    /// <summary>
    /// Takes the same path and query as GetClansAsync. An HTTP answer to HEAD has no body, and the
    /// callback is typed JsonObject instead of ClansResponse. The other Head methods are paired
    /// with their Get or Search methods in the same way, so a change to the path or query of one
    /// belongs in the other.
    /// </summary>
    public void HeadClansAsync(
        string appID, List<ClanFilterItem>? filter, Dictionary<string, object?>? info, int? groupid, int? random, string? orderBy,
        int? offset, int? limit,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClans", Method.HEAD, Clans, appID)
            .Search(filter, info, groupid, random, orderBy, offset, limit).Send(callback, error);

    /// <summary>
    /// Posts to the path that GetClansAsync reads. The body may be null, hence OptionalBody;
    /// ClanCreate adds createdBy and customData to what ClanUpdate holds.
    /// </summary>
    public void CreateClanAsync(string appID, ClanCreate? clanCreate, Action<Clan> callback, Action<ApiException> error) =>
        Operation("CreateClan", Method.POST, Clans, appID).OptionalBody(clanCreate).Send(callback, error);

    /// <summary>
    /// Several searches in one request: a list with one item of count 10 and another of count 5
    /// asks for 10 clans by the first filters and 5 by the second. There is no offset or limit, as
    /// the amounts stand in the items.
    /// </summary>
    public void SearchClansMultiAsync(
        string appID, List<ClanFilterListItem>? filterlist, Dictionary<string, object?>? info, string? orderBy,
        Action<ClansResponse> callback, Action<ApiException> error) =>
        Operation("SearchClansMulti", Method.GET, Clans + "/multisearch", appID)
            .Query("filterlist", filterlist).Query("info", info).Query("_orderBy", orderBy).Send(callback, error);

    /// <summary>
    /// The filter list goes into the query here as well, under the same three names as in
    /// SearchClansMultiAsync.
    /// </summary>
    public void HeadSearchClansMultiAsync(
        string appID, List<ClanFilterListItem>? filterlist, Dictionary<string, object?>? info, string? orderBy,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadSearchClansMulti", Method.HEAD, Clans + "/multisearch", appID)
            .Query("filterlist", filterlist).Query("info", info).Query("_orderBy", orderBy).Send(callback, error);

    /// <summary>
    /// The ranking's type goes through RequiredQuery, as it can't be left out; the season and the
    /// paging are nullable and go through Query.
    /// </summary>
    public void GetClansByRankingsAsync(
        string appID, string type, int? seasonId, int? offset, int? limit, Action<ClansResponse> callback, Action<ApiException> error) =>
        Operation("GetClansByRankings", Method.GET, Clans + "/byrankings", appID)
            .RequiredQuery("type", type).Query("seasonId", seasonId).Query("_offset", offset).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// The HEAD counterpart of GetClansByRankingsAsync, although its name begins with Check and not
    /// with Head.
    /// </summary>
    public void CheckClansByRankingsAsync(
        string appID, string type, int? seasonId, int? offset, int? limit, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckClansByRankings", Method.HEAD, Clans + "/byrankings", appID)
            .RequiredQuery("type", type).Query("seasonId", seasonId).Query("_offset", offset).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// Pages with _cursor and not with _offset. The season is sent as seasonID, whereas the
    /// rankings send seasonId; the spelling is part of the request, so the two can't be unified on
    /// this side alone.
    /// </summary>
    public void GetClanLeagueDistributionAsync(
        string appID, int? seasonID, int? cursor, int? limit,
        Action<ClanLeagueDistributionResponse> callback, Action<ApiException> error) =>
        Operation("GetClanLeagueDistribution", Method.GET, Clans + "/league-distribution", appID)
            .Query("seasonID", seasonID).Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// Keeps the spelling seasonID and the cursor of its GET counterpart.
    /// </summary>
    public void HeadClanLeagueDistributionAsync(
        string appID, int? seasonID, int? cursor, int? limit, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanLeagueDistribution", Method.HEAD, Clans + "/league-distribution", appID)
            .Query("seasonID", seasonID).Query("_cursor", cursor).Query("_limit", limit).Send(callback, error);

    /// <summary>
    /// With appID "a" and clanID "7" the path becomes /apps/a/clans/7.
    /// </summary>
    public void GetClanAsync(string appID, string clanID, Action<Clan> callback, Action<ApiException> error) =>
        Operation("GetClan", Method.GET, OneClan, appID, clanID).Send(callback, error);

    public void HeadClanAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClan", Method.HEAD, OneClan, appID, clanID).Send(callback, error);

    /// <summary>
    /// PUT and PATCH share one path and differ in the HTTP method. By HTTP's rules PUT replaces
    /// what is there and PATCH changes a part of it.
    /// </summary>
    public void UpdateClanAsync(string appID, string clanID, ClanUpdate? clanUpdate, Action<Clan> callback, Action<ApiException> error) =>
        Operation("UpdateClan", Method.PUT, OneClan, appID, clanID).OptionalBody(clanUpdate).Send(callback, error);

    /// <summary>
    /// ClanPartialUpdate declares nothing beyond ClanUpdate, so the body has the same fields as for
    /// UpdateClanAsync and the HTTP method makes the difference.
    /// </summary>
    public void PatchClanAsync(
        string appID, string clanID, ClanPartialUpdate? clanPartialUpdate, Action<Clan> callback, Action<ApiException> error) =>
        Operation("PatchClan", Method.PATCH, OneClan, appID, clanID).OptionalBody(clanPartialUpdate).Send(callback, error);

    /// <summary>
    /// Sends the kind of activity in the body. The answer comes as a JsonObject, so whoever needs
    /// the clan's new state must ask for it separately.
    /// </summary>
    public void TouchClanAsync(
        string appID, string clanID, TouchInputRequest? touchInputRequest, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("TouchClan", Method.POST, OneClan + "/touch", appID, clanID).OptionalBody(touchInputRequest).Send(callback, error);

    /// <summary>
    /// Gives the custom data as a JSON tree of its own, without the rest of the clan.
    /// </summary>
    public void GetClanCustomDataAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("GetClanCustomData", Method.GET, CustomData, appID, clanID).Send(callback, error);

    public void HeadClanCustomDataAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanCustomData", Method.HEAD, CustomData, appID, clanID).Send(callback, error);

    /// <summary>
    /// The body is a single ClanDataPatch with op, path and value, so one call carries one change,
    /// and several changes need several calls.
    /// </summary>
    public void UpdateClanCustomDataAsync(
        string appID, string clanID, ClanDataPatch? clanDataPatch, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("UpdateClanCustomData", Method.PATCH, CustomData, appID, clanID).OptionalBody(clanDataPatch).Send(callback, error);

    /// <summary>
    /// Here limit comes before cursor, while GetClanLeagueDistributionAsync has cursor before
    /// limit. Both are int?, so swapped arguments would still compile.
    /// </summary>
    public void GetClanLeagueHistoryAsync(
        string appID, string clanID, int? limit, int? cursor, Action<ClanLeaguesResponse> callback, Action<ApiException> error) =>
        Operation("GetClanLeagueHistory", Method.GET, OneClan + "/leagues/history", appID, clanID)
            .Query("_limit", limit).Query("_cursor", cursor).Send(callback, error);

    public void HeadClanLeagueHistoryAsync(
        string appID, string clanID, int? limit, int? cursor, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanLeagueHistory", Method.HEAD, OneClan + "/leagues/history", appID, clanID)
            .Query("_limit", limit).Query("_cursor", cursor).Send(callback, error);

    /// <summary>
    /// The answer is a bare JSON list and not an object with items like ClansResponse; there are no
    /// paging parameters either.
    /// </summary>
    public void GetClanInvitationsAsync(string appID, string clanID, Action<List<ClanInvitation>> callback, Action<ApiException> error) =>
        Operation("GetClanInvitations", Method.GET, Invitations, appID, clanID).Send(callback, error);

    public void HeadClanInvitationsAsync(string appID, string clanID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanInvitations", Method.HEAD, Invitations, appID, clanID).Send(callback, error);

    /// <summary>
    /// The same type goes out as the body and comes back as the answer, so the invitation to read
    /// afterwards is the one given to the callback.
    /// </summary>
    public void CreateClanInvitationAsync(
        string appID, string clanID, ClanInvitation? clanInvitation, Action<ClanInvitation> callback, Action<ApiException> error) =>
        Operation("CreateClanInvitation", Method.POST, Invitations, appID, clanID).OptionalBody(clanInvitation).Send(callback, error);

    /// <summary>
    /// Here schema comes before fields; the calls for requests have fields before schema. Both are
    /// strings, so a swap would compile and send each under the other's name.
    /// </summary>
    public void GetClanMembersAsync(
        string appID, string clanID, string? schema, string? fields, Action<ClanMembersResponse> callback, Action<ApiException> error) =>
        Operation("GetClanMembers", Method.GET, Members, appID, clanID)
            .Query("schema", schema).Query("fields", fields).Send(callback, error);

    public void HeadClanMembersAsync(
        string appID, string clanID, string? schema, string? fields, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanMembers", Method.HEAD, Members, appID, clanID)
            .Query("schema", schema).Query("fields", fields).Send(callback, error);

    /// <summary>
    /// The path ends at the clan's members, so who is added doesn't stand in it as it does in the
    /// other calls on a single member.
    /// </summary>
    public void AddClanMemberAsync(
        string appID, string clanID, ClanMemberJoin? clanMemberJoin, Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("AddClanMember", Method.POST, Members, appID, clanID).OptionalBody(clanMemberJoin).Send(callback, error);

    public void GetClanMemberAsync(string appID, string clanID, string userID, Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("GetClanMember", Method.GET, OneMember, appID, clanID, userID).Send(callback, error);

    public void HeadClanMemberAsync(string appID, string clanID, string userID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanMember", Method.HEAD, OneMember, appID, clanID, userID).Send(callback, error);

    /// <summary>
    /// Changes a member through the general body; phase, score and type also have paths of their
    /// own further down.
    /// </summary>
    public void UpdateClanMemberAsync(
        string appID, string clanID, string userID, ClanMemberUpdate? clanMemberUpdate,
        Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("UpdateClanMember", Method.PATCH, OneMember, appID, clanID, userID).OptionalBody(clanMemberUpdate).Send(callback, error);

    /// <summary>
    /// A plain bool and not a nullable one, so the caller has to decide whether the clan's score
    /// goes down with the member. The answer has its own type, not ClanMember.
    /// </summary>
    public void RemoveClanMemberAsync(
        string appID, string clanID, string userID, bool decreaseClanScore,
        Action<ClanMemberDeleteResponse> callback, Action<ApiException> error) =>
        Operation("RemoveClanMember", Method.DELETE, OneMember, appID, clanID, userID)
            .Query("decreaseClanScore", decreaseClanScore).Send(callback, error);

    /// <summary>
    /// This and the next two share the ValueInt body and the ClanMember answer. The last part of
    /// the path alone tells the backend which number is meant, so it must match the method.
    /// </summary>
    public void UpdateClanMemberPhaseAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("UpdateClanMemberPhase", Method.PUT, OneMember + "/phase", appID, clanID, userID)
            .OptionalBody(valueInt).Send(callback, error);

    /// <summary>
    /// Sets the score of one member; the clan's own score isn't addressed by this path.
    /// </summary>
    public void UpdateClanMemberScoreAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("UpdateClanMemberScore", Method.PUT, OneMember + "/score", appID, clanID, userID)
            .OptionalBody(valueInt).Send(callback, error);

    public void UpdateClanMemberTypeAsync(
        string appID, string clanID, string userID, ValueInt? valueInt, Action<ClanMember> callback, Action<ApiException> error) =>
        Operation("UpdateClanMemberType", Method.PUT, OneMember + "/type", appID, clanID, userID)
            .OptionalBody(valueInt).Send(callback, error);

    /// <summary>
    /// WithDocuments adds the same four query parameters for reading, checking and creating
    /// requests.
    /// </summary>
    public void GetClanRequestsAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit,
        Action<ClanRequestsResponse> callback, Action<ApiException> error) =>
        Operation("GetClanRequests", Method.GET, Requests, appID, clanID)
            .WithDocuments(fields, schema, offset, limit).Send(callback, error);

    public void HeadClanRequestsAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadClanRequests", Method.HEAD, Requests, appID, clanID)
            .WithDocuments(fields, schema, offset, limit).Send(callback, error);

    /// <summary>
    /// Unusual for a POST here: it carries the query of the list as well as a body, though it
    /// answers with one ClanRequest.
    /// </summary>
    public void CreateClanRequestAsync(
        string appID, string clanID, string? fields, string? schema, int? offset, int? limit, ClanRequestCreate? clanRequestCreate,
        Action<ClanRequest> callback, Action<ApiException> error) =>
        Operation("CreateClanRequest", Method.POST, Requests, appID, clanID)
            .WithDocuments(fields, schema, offset, limit).OptionalBody(clanRequestCreate).Send(callback, error);

    /// <summary>
    /// The request's id is appended to the list's path and is the third value, after the clan's;
    /// the change itself goes in the body.
    /// </summary>
    public void UpdateClanRequestStatusAsync(
        string appID, string clanID, string requestID, ClanRequestPatchRequest? clanRequestPatchRequest,
        Action<ClanRequest> callback, Action<ApiException> error) =>
        Operation("UpdateClanRequestStatus", Method.PATCH, Requests + "/{requestID}", appID, clanID, requestID)
            .OptionalBody(clanRequestPatchRequest).Send(callback, error);

    /// <summary>
    /// Finds the clan by its player, for callers that know a userID but no clanID.
    /// </summary>
    public void GetUserClanAsync(string appID, string userID, Action<Clan> callback, Action<ApiException> error) =>
        Operation("GetUserClan", Method.GET, User + "/clan", appID, userID).Send(callback, error);

    public void HeadUserClanAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadUserClan", Method.HEAD, User + "/clan", appID, userID).Send(callback, error);

    public void GetUserClansAsync(string appID, string userID, Action<Clan> callback, Action<ApiException> error) =>
        Operation("GetUserClans", Method.GET, User + "/clans", appID, userID).Send(callback, error);

    public void HeadUserClansAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadUserClans", Method.HEAD, User + "/clans", appID, userID).Send(callback, error);

    /// <summary>
    /// Asks from the player's side, across clans, and answers in the same type as
    /// GetClanRequestsAsync does for one clan.
    /// </summary>
    public void GetUserClanRequestsAsync(
        string appID, string userID, string? extend, Action<ClanRequestsResponse> callback, Action<ApiException> error) =>
        Operation("GetUserClanRequests", Method.GET, User + "/clans/requests", appID, userID).Query("extend", extend).Send(callback, error);

    public void HeadUserClanRequestsAsync(
        string appID, string userID, string? extend, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("HeadUserClanRequests", Method.HEAD, User + "/clans/requests", appID, userID)
            .Query("extend", extend).Send(callback, error);

    /// <summary>
    /// The clans come under string keys and not as a list, and listID fills the third placeholder.
    /// </summary>
    public void GetUserListClansAsync(
        string appID, string userID, string listID, Action<Dictionary<string, Clan>> callback, Action<ApiException> error) =>
        Operation("GetUserListClans", Method.GET, User + "/lists/{listID}/clans", appID, userID, listID).Send(callback, error);
}

/// <summary>
/// Query parts shared by paired calls, kept in one place so that both send the same names. Each
/// method hands the call back, so the chain can go on with a body or with Send.
/// </summary>
internal static class ClanCalls
{
    /// <summary>Which clans are asked for.</summary>
    public static ServiceCall Search(
        this ServiceCall call, List<ClanFilterItem>? filter, Dictionary<string, object?>? info, int? groupid, int? random, string? orderBy,
        int? offset, int? limit) =>
        call.Query("filter", filter).Query("info", info).Query("groupid", groupid).Query("random", random).Query("_orderBy", orderBy)
            .Query("_offset", offset).Query("_limit", limit);

    /// <summary>Which requests to join are asked for, and what of the documents of those who made them.</summary>
    public static ServiceCall WithDocuments(this ServiceCall call, string? fields, string? schema, int? offset, int? limit) =>
        call.Query("fields", fields).Query("schema", schema).Query("_offset", offset).Query("_limit", limit);
}
