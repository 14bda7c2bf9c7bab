/*
 * Reads and writes scores through the score service, with the app id and the present player's id
 * added to each request. The reading methods unwrap the answer and hand on only its list, which
 * may be null, so callbacks must check for that. The shorter methods build on the longer ones: a
 * single id becomes a list of one, the player's own score is asked for by their id, and friends
 * are a list under a fixed name.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.ScoreService;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Backend.Boards;

/// <summary>Plain scores of players on boards. Where no error callback is given, errors are logged.</summary>
public sealed class ScoreSyncer(WispCoreClient client)
{
    /// <summary>
    /// Takes the place of a null error callback in each request, so the service is never handed
    /// null for it.
    /// </summary>
    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(ScoreSyncer));

    private string AppId => client.config.AppId;
    private IGameApi Api => client.ScoresApi;

    /// <summary>All scores of the player.</summary>
    public void GetScoresAsync(Action<List<Score>?> callback, Action<ApiException>? error = null) =>
        Api.GetUserScoresAsync(AppId, client.appuid, answer => callback(answer.scores), error ?? ErrorHandling);

    /// <summary>
    /// The ids travel as one text, so "a" and "b" become "a,b". An id must not hold a comma itself,
    /// or it would look like two.
    /// </summary>
    public void GetScoresByIdAsync(
        string leaderboardId, IEnumerable<string> appUserIds, Action<List<Score>?> callback, Action<ApiException>? error = null) =>
        Api.GetUserLeaderboardScoresAsync(
            AppId, client.appuid, leaderboardId, string.Join(',', appUserIds), answer => callback(answer.scores), error ?? ErrorHandling);

    /// <summary>
    /// Takes no error callback, so a failure is only logged and the callback isn't run for it.
    /// Callers who must react to errors need the overload with a sequence of ids.
    /// </summary>
    public void GetScoresByIdAsync(string leaderboardId, string appUserId, Action<List<Score>?> callback) =>
        GetScoresByIdAsync(leaderboardId, [appUserId], callback);

    /// <summary>The player's own.</summary>
    public void GetScoreByLeaderboardAsync(string leaderboardId, Action<List<Score>?> callback) =>
        GetScoresByIdAsync(leaderboardId, client.appuid, callback);

    /// <summary>Those of the players on a list that the present one keeps.</summary>
    public void GetScoresByListAsync(
        string leaderboardId, string listId, Action<List<Score>?> callback, Action<ApiException>? error = null) =>
        Api.GetUserListLeaderboardScoresAsync(
            AppId, client.appuid, leaderboardId, listId, answer => callback(answer.scores), error ?? ErrorHandling);

    public void GetFriendsScoresAsync(string leaderboardId, Action<List<Score>?> callback, Action<ApiException>? error = null) =>
        GetScoresByListAsync(leaderboardId, UserListsSyncer.Friends, callback, error);

    /// <summary>Calls back with whether the score counts.</summary>
    public void SetScoreAsync(string leaderboardId, int score, string? tag, Action<bool> callback, Action<ApiException>? error = null) =>
        Api.AddUserLeaderboardScoreAsync(
            AppId, client.appuid, leaderboardId, new LeaderboardScoreRequest { score = score, tag = tag },
            answer => callback(answer.updated), error ?? ErrorHandling);
}
