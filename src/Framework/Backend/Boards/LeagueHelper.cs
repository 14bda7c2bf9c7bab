/*
 * Puts questions about seasons, leagues and groups to the league service and adds the app id to
 * each. Answers go straight to the caller's callback. Errors first pass through the shared
 * ServiceHealth, which notes a server error and then calls the caller's error callback if there is
 * one. IsServiceOk only reports that; no method here looks at it, so requests still go out after a
 * failure and callers must ask first if they want to stop.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.LeagueService;

namespace BrindleCove.Framework.Backend.Boards;

/// <summary>Seasons, leagues and their groups. Error callbacks may be missing.</summary>
public sealed class LeagueHelper(WispCoreClient client)
{
    /// <summary>
    /// One per helper, so trouble in the league service doesn't mark other services as failed. It
    /// starts as good, and nothing sets it back after a server error; only a new LeagueHelper
    /// starts afresh.
    /// </summary>
    private readonly ServiceHealth _health = new();

    /// <summary>False for good once the service has failed.</summary>
    public bool IsServiceOk => _health.IsOk;

    private string AppId => client.config.AppId;
    private IGameApi Api => client.LeagueApi;

    public void GetLeagues(long? limit, long? offset, string? orderBy, Action<List<League>> callback, Action<ApiException>? error = null) =>
        Api.GetLeaguesAsync(AppId, limit, offset, orderBy, callback, _health.errorHandle(error));

    public void GetLeague(string leagueId, Action<League> callback, Action<ApiException>? error = null) =>
        Api.GetLeagueAsync(AppId, leagueId, callback, _health.errorHandle(error));

    public void GetSeasons(int? limit, int? offset, string? orderBy, Action<List<Season>> callback, Action<ApiException>? error = null) =>
        Api.GetSeasonsAsync(AppId, limit, offset, orderBy, callback, _health.errorHandle(error));

    public void GetPreviousSeason(Action<Season> callback, Action<ApiException>? error = null) =>
        Api.GetPreviousSeasonAsync(AppId, callback, _health.errorHandle(error));

    public void GetCurrentSeason(Action<Season> callback, Action<ApiException>? error = null) =>
        Api.GetCurrentSeasonAsync(AppId, callback, _health.errorHandle(error));

    public void GetNextSeason(Action<Season> callback, Action<ApiException>? error = null) =>
        Api.GetNextSeasonAsync(AppId, callback, _health.errorHandle(error));

    public void GetSeason(int seasonId, Action<Season> callback, Action<ApiException>? error = null) =>
        Api.GetSeasonAsync(AppId, seasonId, callback, _health.errorHandle(error));

    public void GetGroup(string groupId, Action<Group> callback, Action<ApiException>? error = null) =>
        Api.GetLeagueGroupAsync(AppId, groupId, callback, _health.errorHandle(error));
}
