/*
 * Reads seasons, leagues and groups of an app over HTTP; nothing here writes. A method picks a
 * path template, gives Operation the values for its placeholders in order, adds paging for lists
 * and counts, and ends with Send, which takes the callbacks for the result and for an
 * ApiException. Most reads have a GET form with typed data and a HEAD form with a JsonObject on
 * the same path. Groups can be reached through their season or directly by their id, and both ways
 * deliver the same Group type.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.LeagueService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    /// <summary>
    /// Root for the season paths, from which OneSeason and Groups are built in turn. A change here
    /// therefore reaches the group calls as well.
    /// </summary>
    private const string Seasons = "/apps/{appID}/seasons";
    private const string OneSeason = Seasons + "/{seasonID}";
    /// <summary>
    /// Carries two placeholders from the constants it is built on, so its users pass appID and then
    /// seasonID: app "a" and season 3 stand for /apps/a/seasons/3/groups.
    /// </summary>
    private const string Groups = OneSeason + "/groups";
    private const string Leagues = "/apps/{appID}/leagues";
    /// <summary>
    /// Leads to a group without naming its season, unlike Groups, and already ends in the group's
    /// id, so nothing is appended to it.
    /// </summary>
    private const string LeagueGroup = "/apps/{appID}/league-groups/{groupID}";

    /// <summary>
    /// Limit and offset are long? here, while the event calls use int?. Null is passed on as it is.
    /// </summary>
    public void GetSeasonsAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<List<Season>> callback, Action<ApiException> error) =>
        Operation("GetSeasons", Method.GET, Seasons, appID).Limit(limit, offset, orderBy).Send(callback, error);

    public void CheckSeasonsAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckSeasons", Method.HEAD, Seasons, appID).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// The season's id is an int? here but a long? in Season, so passing on an id that was read
    /// needs an explicit conversion.
    /// </summary>
    public void GetSeasonAsync(string appID, int? seasonID, Action<Season> callback, Action<ApiException> error) =>
        Operation("GetSeason", Method.GET, OneSeason, appID, seasonID).Send(callback, error);

    public void CheckSeasonAsync(string appID, int? seasonID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckSeason", Method.HEAD, OneSeason, appID, seasonID).Send(callback, error);

    /// <summary>
    /// The word "current" takes the place of the season's id. No time is sent, so the backend picks
    /// the season.
    /// </summary>
    public void GetCurrentSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error) =>
        Operation("GetCurrentSeason", Method.GET, Seasons + "/current", appID).Send(callback, error);

    public void CheckCurrentSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckCurrentSeason", Method.HEAD, Seasons + "/current", appID).Send(callback, error);

    /// <summary>
    /// Relative to the backend's own view, not to a season the caller holds.
    /// </summary>
    public void GetNextSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error) =>
        Operation("GetNextSeason", Method.GET, Seasons + "/next", appID).Send(callback, error);

    public void CheckNextSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckNextSeason", Method.HEAD, Seasons + "/next", appID).Send(callback, error);

    public void GetPreviousSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error) =>
        Operation("GetPreviousSeason", Method.GET, Seasons + "/previous", appID).Send(callback, error);

    public void CheckPreviousSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckPreviousSeason", Method.HEAD, Seasons + "/previous", appID).Send(callback, error);

    /// <summary>
    /// Pages through the groups of one season; the scores of a group come inside each Group and may
    /// be null.
    /// </summary>
    public void GetGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy,
        Action<List<Group>> callback, Action<ApiException> error) =>
        Operation("GetGroups", Method.GET, Groups, appID, seasonID).Limit(limit, offset, orderBy).Send(callback, error);

    public void CheckGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckGroups", Method.HEAD, Groups, appID, seasonID).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// Delivers a bare int instead of a list, from a path below the groups. It still passes on
    /// paging and order like GetGroupsAsync, and is the one GET here without a HEAD form.
    /// </summary>
    public void CountLeagueGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy, Action<int> callback, Action<ApiException> error) =>
        Operation("CountLeagueGroups", Method.GET, Groups + "/count", appID, seasonID).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// Adds the group's id as a third value after app and season. It is a string here although
    /// Group.id is a long?.
    /// </summary>
    public void GetGroupAsync(string appID, int? seasonID, string groupID, Action<Group> callback, Action<ApiException> error) =>
        Operation("GetGroup", Method.GET, Groups + "/{groupID}", appID, seasonID, groupID).Send(callback, error);

    public void CheckGroupAsync(string appID, int? seasonID, string groupID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckGroup", Method.HEAD, Groups + "/{groupID}", appID, seasonID, groupID).Send(callback, error);

    /// <summary>
    /// Lists leagues straight below the app, with no season in the path; Season.leagues is the
    /// other place where they appear.
    /// </summary>
    public void GetLeaguesAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<List<League>> callback, Action<ApiException> error) =>
        Operation("GetLeagues", Method.GET, Leagues, appID).Limit(limit, offset, orderBy).Send(callback, error);

    public void CheckLeaguesAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckLeagues", Method.HEAD, Leagues, appID).Limit(limit, offset, orderBy).Send(callback, error);

    /// <summary>
    /// Takes the league's id as text. Group.leagueId is a long?, so it must be converted before it
    /// can be used here.
    /// </summary>
    public void GetLeagueAsync(string appID, string leagueID, Action<League> callback, Action<ApiException> error) =>
        Operation("GetLeague", Method.GET, Leagues + "/{leagueID}", appID, leagueID).Send(callback, error);

    public void CheckLeagueAsync(string appID, string leagueID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckLeague", Method.HEAD, Leagues + "/{leagueID}", appID, leagueID).Send(callback, error);

    /// <summary>
    /// For callers that know a group's id but not its season. The answer is the same type as from
    /// GetGroupAsync, and its seasonId can tell the season.
    /// </summary>
    public void GetLeagueGroupAsync(string appID, string groupID, Action<Group> callback, Action<ApiException> error) =>
        Operation("GetLeagueGroup", Method.GET, LeagueGroup, appID, groupID).Send(callback, error);

    /// <summary>
    /// HEAD form of the direct path, so it needs no season either.
    /// </summary>
    public void CheckLeagueGroupAsync(string appID, string groupID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckLeagueGroup", Method.HEAD, LeagueGroup, appID, groupID).Send(callback, error);
}
