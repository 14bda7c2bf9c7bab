using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.ScoreService;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Backend.Boards;

/// <summary>The boards on which players compete. Where no error callback is given, errors are logged.</summary>
public sealed class LeaderboardsHelper(WispCoreClient client)
{
    private const int MissingList = 499;

    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(LeaderboardsHelper));

    private string AppId => client.config.AppId;
    private IGameApi Api => client.ScoresApi;

    /// <param name="appUserIds">Null for all members.</param>
    /// <param name="fields">What of their documents is wanted; null for all.</param>
    public void GetLeaderboardsMembersAsync(
        string leaderboardId, string? schemaId, List<string>? appUserIds, List<string>? fields,
        Action<List<UserLeaderboard>> callback, Action<ApiException>? error = null) =>
        Api.GetLeaderboardMembersAsync(AppId, leaderboardId, schemaId, Joined(appUserIds), Joined(fields), callback,
            error ?? ErrorHandling);

    /// <summary>Adds points to the player's own.</summary>
    /// <param name="tag">What others see of them.</param>
    /// <param name="total">All that they have with these. Sent again after a lost answer, they don't count twice.</param>
    public void UpdateLeaderboardsMemberAsync(
        string leaderboardId, int points, string? tag, Action<UserLeaderboard> callback, Action<ApiException>? error = null,
        int? total = null) =>
        Api.VoteLeaderboardMemberAsync(
            AppId, leaderboardId, client.appuid, new VoteLeaderboardMemberRequest { points = points, total = total, tag = tag }, callback,
            error ?? ErrorHandling);

    public void JoinToLeaderboardAsync(
        string leaderboardId, int points, string? tag, Action<string> callback, Action<ApiException>? error = null) =>
        Api.JoinUserLeaderboardMemberAsync(
            AppId, client.appuid, leaderboardId, new JoinUserLeaderboardMemberRequest { points = points, tag = tag },
            callback, error ?? ErrorHandling);

    public void GetLeaderboardsAsync(string? name, string? status, Action<LeaderboardsResponse> callback,
        Action<ApiException>? error = null)
    {
        error ??= ErrorHandling;
        Api.GetUserLeaderboardsAsync(AppId, client.appuid, name, status, answer =>
        {
            if (answer.leaderboards != null) callback(answer);
            else error(new ApiException(MissingList, "leaderboardList is null", null));
        }, error);
    }

    /// <summary>Members, each under their id. What is null isn't sent. The local backend always gives the whole board.</summary>
    public void GetFromLeaderboardAsync(
        string leaderboardId, LeaderboardPickAlgorithm algorithm, int? count, int? high, int? low, int? timeSpan, string? order,
        string? ignoreStatus,
        Action<Dictionary<string, UserLeaderboardMembersResponseData>> callback, Action<ApiException>? error = null) =>
        Api.GetUserLeaderboardMembersAsync(
            AppId, client.appuid, leaderboardId, algorithm.ToString(), high, low, timeSpan, count, order, ignoreStatus,
            callback, error ?? ErrorHandling);

    /// <summary>The first members of the board and the player themselves, each under their id. The local backend gives all.</summary>
    /// <param name="ignoreStatus">Also when the board is closed.</param>
    public void GetTopNUserAndMeFromLeaderboardAsync(
        string leaderboardId, int count, bool ignoreStatus,
        Action<Dictionary<string, UserLeaderboardMembersResponseData>> callback, Action<ApiException>? error = null) =>
        GetFromLeaderboardAsync(
            leaderboardId, LeaderboardPickAlgorithm.rangeWithMe, count, null, null, null, null,
            ignoreStatus ? "true" : "false", callback, error);

    public void GetFromLeaderboardAsync(
        string leaderboardId, string memberId, Action<UserLeaderboard> callback, Action<ApiException>? error = null) =>
        Api.GetUserLeaderboardMemberAsync(AppId, client.appuid, leaderboardId, memberId, callback, error ?? ErrorHandling);

    /// <summary>Gives points to another member.</summary>
    public void VoteLeaderboardMemberAsync(
        string leaderboardId, string memberId, int points, object? tag, Action<UserLeaderboard> callback,
        Action<ApiException>? error = null) =>
        Api.VoteUserLeaderboardMemberAsync(
            AppId, client.appuid, leaderboardId, memberId, new VoteLeaderboardMemberRequest { points = points, tag = Json.toJson(tag) },
            callback, error ?? ErrorHandling);

    public void LeaveLeaderboardAsync(string leaderboardId, Action<string> callback) =>
        Api.LeaveUserLeaderboardMemberAsync(AppId, client.appuid, leaderboardId, callback, ErrorHandling);

    private static string? Joined(List<string>? texts) => texts == null ? null : string.Join(',', texts);
}
