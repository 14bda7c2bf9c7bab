/*
 * Describes read access to an app's seasons, leagues and groups, with results and ApiExceptions
 * handed to callbacks instead of being returned. Get methods deliver typed data, Check methods a
 * JsonObject for the same target, and the count a plain int. A group can be asked for with its
 * season or by its id alone.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Services.LeagueService;

/// <summary>Seasons, their leagues and the groups in which players compete.</summary>
public interface IGameApi
{
    /// <summary>
    /// Needs no season id, because the choice of the current season is left to the backend.
    /// </summary>
    void CheckCurrentSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Names the group within a season; CheckLeagueGroupAsync does without the season.
    /// </summary>
    void CheckGroupAsync(string appID, int? seasonID, string groupID, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the paging of GetGroupsAsync, so the two can be asked about the same slice.
    /// </summary>
    void CheckGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error);
    void CheckLeagueAsync(string appID, string leagueID, Action<JsonObject> callback, Action<ApiException> error);
    void CheckLeagueGroupAsync(string appID, string groupID, Action<JsonObject> callback, Action<ApiException> error);
    void CheckLeaguesAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error);
    void CheckNextSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error);
    void CheckPreviousSeasonAsync(string appID, Action<JsonObject> callback, Action<ApiException> error);
    void CheckSeasonAsync(string appID, int? seasonID, Action<JsonObject> callback, Action<ApiException> error);
    void CheckSeasonsAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes paging as well, although the callback gets one number and not a list.
    /// </summary>
    void CountLeagueGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy, Action<int> callback, Action<ApiException> error);
    void GetCurrentSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error);
    void GetGroupAsync(string appID, int? seasonID, string groupID, Action<Group> callback, Action<ApiException> error);
    void GetGroupsAsync(
        string appID, int? seasonID, long? limit, long? offset, string? orderBy, Action<List<Group>> callback, Action<ApiException> error);
    void GetLeagueAsync(string appID, string leagueID, Action<League> callback, Action<ApiException> error);
    /// <summary>
    /// Delivers the same Group type as GetGroupAsync, so code handling one answer fits the other.
    /// </summary>
    void GetLeagueGroupAsync(string appID, string groupID, Action<Group> callback, Action<ApiException> error);
    void GetLeaguesAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<List<League>> callback, Action<ApiException> error);
    void GetNextSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error);
    void GetPreviousSeasonAsync(string appID, Action<Season> callback, Action<ApiException> error);
    /// <summary>
    /// Takes an int?, narrower than the long? of Season.id.
    /// </summary>
    void GetSeasonAsync(string appID, int? seasonID, Action<Season> callback, Action<ApiException> error);
    /// <summary>
    /// All three paging values may be null.
    /// </summary>
    void GetSeasonsAsync(
        string appID, long? limit, long? offset, string? orderBy, Action<List<Season>> callback, Action<ApiException> error);
}
