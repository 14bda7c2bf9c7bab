/*
 * Forwards everything about clans to the clan service, adding the app id and, where the present
 * player is meant, their id. Along the way it puts arguments into the form the service takes:
 * enums become words, flags become numbers or texts, and an order becomes a text such as
 * "name:ASC". Results and errors go straight to the caller's callbacks, with no logging or retry
 * here. Only TouchClan lets both callbacks be missing and puts empty ones in their place, so its
 * errors then go unnoticed. Joining has two ways, directly through JoinAClan or by a request that
 * is later given a status.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.ClanService;

namespace BrindleCove.Framework.Backend.Clans;

/// <summary>Clans, their members, and the requests to join, all for the present player.</summary>
public sealed class ClanHelper(WispCoreClient client)
{
    private string AppId => client.config.AppId;
    private IGameApi Api => client.ClanApi;

    /// <summary>
    /// The way to join is sent as the backend's word, so ByRequest becomes "by_request". A value
    /// outside the enum throws KeyNotFoundException here, before anything is sent, and doesn't
    /// reach the error callback.
    /// </summary>
    public void CreateClan(
        string name, string description, ClanJoinMethods howToJoin, string country, string language, string emblem,
        Dictionary<string, int> requirements, Action<Clan> callback, Action<ApiException> error) =>
        Api.CreateClanAsync(AppId, new ClanCreate
        {
            name = name,
            description = description,
            howToJoin = howToJoin.ToClanJoinString(),
            country = country,
            language = language,
            emblem = emblem,
            requirements = requirements,
        }, callback, error);

    /// <param name="isRandom">Any that fit, instead of always the same.</param>
    /// <param name="info">What is known of who asks, such as their level.</param>
    public void GetClans(
        List<ClanFilterItem>? filter, OrderMethod? order, bool isRandom, Dictionary<string, object?>? info, int offset, int? limit,
        Action<ClansResponse> callback, Action<ApiException> error) =>
        Api.GetClansAsync(AppId, filter, info, null, isRandom ? 1 : 0, order?.ToRequestParam(), offset, limit, callback, error);

    /// <summary>Several searches at once. Each says how many clans it may bring, or that it makes up for what others lack.</summary>
    public void GetClansWithMultiSearch(
        List<ClanFilterListItem> filters, OrderMethod? order, Dictionary<string, object?>? info,
        Action<ClansResponse> callback, Action<ApiException> error) =>
        Api.SearchClansMultiAsync(AppId, filters, info, order?.ToRequestParam(), callback, error);

    /// <summary>The clans that compete in a group of a league.</summary>
    public void GetGroupClans(int groupId, Action<ClansResponse> callback, Action<ApiException> error, OrderMethod? order = null) =>
        Api.GetClansAsync(AppId, null, null, groupId, null, order?.ToRequestParam(), null, null, callback, error);

    /// <summary>
    /// Unlike the other searches this takes no order, filter or info; the type of ranking, the
    /// season and the page are all that is sent. Null values are passed on as null.
    /// </summary>
    public void GetClansByRankings(
        string type, int? seasonId, int? offset, int? limit, Action<ClansResponse> callback, Action<ApiException> error) =>
        Api.GetClansByRankingsAsync(AppId, type, seasonId, offset, limit, callback, error);

    /// <summary>The player's own clan; the error 404 if they have none.</summary>
    public void GetActiveClan(Action<Clan> callback, Action<ApiException> error) =>
        Api.GetUserClanAsync(AppId, client.appuid, callback, error);

    /// <summary>
    /// Takes any clan's id. When only the player is known, GetActiveClan finds the clan by their id
    /// instead.
    /// </summary>
    public void GetClan(string clanId, Action<Clan> callback, Action<ApiException> error) =>
        Api.GetClanAsync(AppId, clanId, callback, error);

    /// <summary>
    /// The service takes the limit before the cursor, the reverse of the order here. Both are int?,
    /// so the compiler wouldn't notice if they were swapped.
    /// </summary>
    public void GetClanLeagueHistory(
        string clanId, int? cursor, int? limit, Action<ClanLeaguesResponse> callback, Action<ApiException> error) =>
        Api.GetClanLeagueHistoryAsync(AppId, clanId, limit, cursor, callback, error);

    /// <param name="schema">The document of each member that is wanted beside.</param>
    public void GetClanMembers(string clanId, string? schema, Action<ClanMembersResponse> callback, Action<ApiException> error) =>
        Api.GetClanMembersAsync(AppId, clanId, schema, null, callback, error);

    /// <summary>
    /// Passes the update on as it is. The way to join isn't translated here as it is in CreateClan,
    /// so any text in it must already be in the backend's words.
    /// </summary>
    public void UpdateClan(string clanId, ClanUpdate clanUpdate, Action<Clan> callback, Action<ApiException> error) =>
        Api.UpdateClanAsync(AppId, clanId, clanUpdate, callback, error);

    public void GetClanMember(string clanId, string userId, Action<ClanMember> callback, Action<ApiException> error) =>
        Api.GetClanMemberAsync(AppId, clanId, userId, callback, error);

    /// <summary>
    /// Works for any member, the present player included if their own id is given; there is no
    /// separate method for leaving a clan.
    /// </summary>
    public void RemoveClanMember(
        string clanId, string userId, bool decreaseClanScore, Action<ClanMemberDeleteResponse> callback, Action<ApiException> error) =>
        Api.RemoveClanMemberAsync(AppId, clanId, userId, decreaseClanScore, callback, error);

    /// <summary>
    /// The user's id travels in the body, not as an argument of its own as in the other calls about
    /// a member.
    /// </summary>
    public void AddClanMember(string clanId, string userId, Action<ClanMember> callback, Action<ApiException> error) =>
        Api.AddClanMemberAsync(AppId, clanId, new ClanMemberJoin { userId = userId }, callback, error);

    /// <summary>
    /// Adds the player at once, without a request to join. For a clan that wants to be asked first
    /// there is SendClanJoinRequest.
    /// </summary>
    public void JoinAClan(string clanId, Action<ClanMember> callback, Action<ApiException> error) =>
        AddClanMember(clanId, client.appuid, callback, error);

    /// <param name="type">2 a member, 3 a moderator. The local backend makes nobody an owner.</param>
    public void UpdateClanMemberType(string clanId, string userId, int type, Action<ClanMember> callback, Action<ApiException> error) =>
        Api.UpdateClanMemberTypeAsync(AppId, clanId, userId, new ValueInt { value = type }, callback, error);

    /// <summary>
    /// The number is wrapped in a ValueInt just as the member's type is, so only the service call
    /// tells the two apart. Mixing them up would still compile.
    /// </summary>
    public void UpdateClanMemberPhase(string clanId, string userId, int phase, Action<ClanMember> callback, Action<ApiException> error) =>
        Api.UpdateClanMemberPhaseAsync(AppId, clanId, userId, new ValueInt { value = phase }, callback, error);

    /// <summary>
    /// The service takes the fields before the schema, while callers give the schema first. Both
    /// are string?, so a swap would compile and ask for the wrong things.
    /// </summary>
    public void GetClanJoinRequests(
        string clanId, string? schema, string? fields, int? offset, int? limit,
        Action<ClanRequestsResponse> callback, Action<ApiException> error) =>
        Api.GetClanRequestsAsync(AppId, clanId, fields, schema, offset, limit, callback, error);

    /// <summary>Where the player has asked to join.</summary>
    /// <param name="isExtended">With the clans themselves.</param>
    public void GetUserClanJoinRequests(bool isExtended, Action<ClanRequestsResponse> callback, Action<ApiException> error) =>
        Api.GetUserClanRequestsAsync(AppId, client.appuid, isExtended ? "1" : null, callback, error);

    /// <summary>
    /// The player is named in the body alone. The four nulls are optional arguments of the service
    /// call that aren't used here.
    /// </summary>
    public void SendClanJoinRequest(string clanId, Action<ClanRequest> callback, Action<ApiException> error) =>
        Api.CreateClanRequestAsync(
            AppId, clanId, null, null, null, null, new ClanRequestCreate { userId = client.appuid }, callback, error);

    /// <summary>
    /// The enum member's own name is what is sent, accepted as "accepted", so renaming a member
    /// would change the request.
    /// </summary>
    public void UpdateClanJoinRequest(
        string clanId, string requestId, ClanJoinRequestResponseStatus status, Action<ClanRequest> callback, Action<ApiException> error) =>
        Api.UpdateClanRequestStatusAsync(
            AppId, clanId, requestId, new ClanRequestPatchRequest { status = status.ToString() }, callback, error);

    /// <summary>Tells the clan that something happens in it.</summary>
    /// <param name="isSocial">Between members.</param>
    public void TouchClan(string clanId, bool isSocial, Action<JsonObject>? callback = null, Action<ApiException>? error = null) =>
        Api.TouchClanAsync(
            AppId, clanId, isSocial ? new TouchInputRequest { activityType = "social" } : null,
            callback ?? (_ => { }), error ?? (_ => { }));
}
