/*
 * Declares the backend's calls for leaderboards and scores. A method returns nothing itself: its
 * outcome comes through callback or, as an ApiException, through error. Many reads come in pairs,
 * where a Check method hands over the bare JsonObject and the Get method with the same ids and
 * filters hands over typed data. The others add points, join, leave or vote. Ids are plain strings
 * in the order app, user, board, member, so the compiler doesn't notice two that are swapped.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;

namespace BrindleCove.Framework.Backend.Services.ScoreService;

/// <summary>Boards of players with their points, and plain scores.</summary>
public interface IGameApi
{
    /// <summary>
    /// The request may be null here, unlike the bodies for joining and voting. Its score is a
    /// difference, not a total: with 100 points on the board, a score of 5 asks for 105.
    /// </summary>
    void AddUserLeaderboardScoreAsync(
        string appID, string userID, string leaderboardID, LeaderboardScoreRequest? leaderboardScoreRequest,
        Action<ScoreUpdateResponse> callback, Action<ApiException> error);
    void CheckLeaderboardMembersAsync(
        string appID, string leaderboardID, string? schemaID, string? appuids, string? fields,
        Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// The typed twin, GetUserJoinedLeaderboardsAsync, takes lastEvaluatedKey as well; this one has
    /// no way to pass it.
    /// </summary>
    void CheckUserJoinedLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<JsonObject> callback, Action<ApiException> error);
    void CheckUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the same seven filters as CheckUserLeaderboardMembersAsync. The numbers are nullable,
    /// so that a filter left out (null) differs from a filter of 0.
    /// </summary>
    void CheckUserLeaderboardMemberScoresAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count,
        string? order, string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error);
    void CheckUserLeaderboardMembersAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count,
        string? order, string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error);
    void CheckUserLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string uids, Action<JsonObject> callback, Action<ApiException> error);
    void CheckUserLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<JsonObject> callback, Action<ApiException> error);
    void CheckUserScoresAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error);
    void GetLeaderboardMembersAsync(
        string appID, string leaderboardID, string? schemaID, string? appuids, string? fields,
        Action<List<UserLeaderboard>> callback, Action<ApiException> error);
    /// <summary>
    /// The callback gets a bare list without a key beside it, so a value for lastEvaluatedKey has
    /// to come from elsewhere.
    /// </summary>
    void GetUserJoinedLeaderboardsAsync(
        string appID, string userID, string? name, string? status, string? lastEvaluatedKey,
        Action<List<UserLeaderboard>> callback, Action<ApiException> error);
    void GetUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, Action<UserLeaderboard> callback, Action<ApiException> error);
    /// <summary>
    /// The answer is a dictionary, not a list: don't rely on the order of its entries for ranks.
    /// </summary>
    void GetUserLeaderboardMembersAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count,
        string? order, string? ignoreStatus,
        Action<Dictionary<string, UserLeaderboardMembersResponseData>> callback, Action<ApiException> error);
    /// <summary>
    /// Same arguments as GetUserLeaderboardMembersAsync, but the answer stays untyped, so a caller
    /// has to read the JsonObject by itself.
    /// </summary>
    void GetUserLeaderboardMembersLightAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count,
        string? order, string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error);
    /// <summary>
    /// Takes the ids as one string, uids, where GetUserListLeaderboardScoresAsync takes the id of a
    /// list instead. Both answer with a ScoresResponse.
    /// </summary>
    void GetUserLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string uids, Action<ScoresResponse> callback, Action<ApiException> error);
    void GetUserLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<LeaderboardsResponse> callback, Action<ApiException> error);
    void GetUserListLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string listID, Action<ScoresResponse> callback, Action<ApiException> error);
    void GetUserScoresAsync(string appID, string userID, Action<ScoresResponse> callback, Action<ApiException> error);
    /// <summary>
    /// Success brings a plain string rather than the member; GetUserLeaderboardMemberAsync reads
    /// that.
    /// </summary>
    void JoinUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, JoinUserLeaderboardMemberRequest joinUserLeaderboardMemberRequest,
        Action<string> callback, Action<ApiException> error);
    void LeaveUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, Action<string> callback, Action<ApiException> error);
    void VoteLeaderboardMemberAsync(
        string appID, string leaderboardID, string memberID, VoteLeaderboardMemberRequest voteLeaderboardMemberRequest,
        Action<UserLeaderboard> callback, Action<ApiException> error);
    /// <summary>
    /// Has the user's id in addition to that of the member voted for; VoteLeaderboardMemberAsync
    /// does without it.
    /// </summary>
    void VoteUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, VoteLeaderboardMemberRequest voteLeaderboardMemberRequest,
        Action<UserLeaderboard> callback, Action<ApiException> error);
}
