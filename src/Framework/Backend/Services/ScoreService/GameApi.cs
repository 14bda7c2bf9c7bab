using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.ScoreService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    private const string BoardMembers = "/apps/{appID}/leaderboards/{leaderboardID}/members";
    private const string JoinedBoards = "/apps/{appID}/users/{userID}/joinedleaderboards";
    private const string Boards = "/apps/{appID}/users/{userID}/leaderboards";
    private const string Members = Boards + "/{leaderboardID}/members";
    private const string LightMembers = Boards + "/{leaderboardID}/membersLight";
    private const string Scores = Boards + "/{leaderboardID}/scores";
    private const string UserScores = "/apps/{appID}/users/{userID}/scores";
    private const string ListScores = "/apps/{appID}/users/{userID}/lists/{3:listID}/leaderboards/{2:leaderboardID}/scores";

    public void GetLeaderboardMembersAsync(
        string appID, string leaderboardID, string? schemaID, string? appuids, string? fields,
        Action<List<UserLeaderboard>> callback, Action<ApiException> error) =>
        Operation("GetLeaderboardMembers", Method.GET, BoardMembers, appID, leaderboardID)
            .Query("schemaID", schemaID).Query("appuids", appuids).Query("fields", fields).Send(callback, error);

    public void CheckLeaderboardMembersAsync(
        string appID, string leaderboardID, string? schemaID, string? appuids, string? fields,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckLeaderboardMembers", Method.HEAD, BoardMembers, appID, leaderboardID)
            .Query("schemaID", schemaID).Query("appuids", appuids).Query("fields", fields).Send(callback, error);

    public void VoteLeaderboardMemberAsync(
        string appID, string leaderboardID, string memberID, VoteLeaderboardMemberRequest voteLeaderboardMemberRequest,
        Action<UserLeaderboard> callback, Action<ApiException> error) =>
        Operation("VoteLeaderboardMember", Method.PUT, BoardMembers + "/{memberID}", appID, leaderboardID, memberID)
            .Body(voteLeaderboardMemberRequest).Send(callback, error);

    public void GetUserJoinedLeaderboardsAsync(
        string appID, string userID, string? name, string? status, string? lastEvaluatedKey,
        Action<List<UserLeaderboard>> callback, Action<ApiException> error) =>
        Operation("GetUserJoinedLeaderboards", Method.GET, JoinedBoards, appID, userID)
            .Query("name", name).Query("status", status).Query("lastEvaluatedKey", lastEvaluatedKey).Send(callback, error);

    public void CheckUserJoinedLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserJoinedLeaderboards", Method.HEAD, JoinedBoards, appID, userID)
            .Query("name", name).Query("status", status).Send(callback, error);

    public void GetUserLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<LeaderboardsResponse> callback, Action<ApiException> error) =>
        Operation("GetUserLeaderboards", Method.GET, Boards, appID, userID)
            .Query("name", name).Query("status", status).Send(callback, error);

    public void CheckUserLeaderboardsAsync(
        string appID, string userID, string? name, string? status, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserLeaderboards", Method.HEAD, Boards, appID, userID)
            .Query("name", name).Query("status", status).Send(callback, error);

    public void GetUserLeaderboardMembersAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count, string? order,
        string? ignoreStatus,
        Action<Dictionary<string, UserLeaderboardMembersResponseData>> callback, Action<ApiException> error) =>
        Operation("GetUserLeaderboardMembers", Method.GET, Members, appID, userID, leaderboardID)
            .Pick(algorithm, high, low, timeSpan, count, order, ignoreStatus).Send(callback, error);

    public void CheckUserLeaderboardMembersAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count, string? order,
        string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserLeaderboardMembers", Method.HEAD, Members, appID, userID, leaderboardID)
            .Pick(algorithm, high, low, timeSpan, count, order, ignoreStatus).Send(callback, error);

    public void JoinUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, JoinUserLeaderboardMemberRequest joinUserLeaderboardMemberRequest,
        Action<string> callback, Action<ApiException> error) =>
        Operation("JoinUserLeaderboardMember", Method.POST, Members, appID, userID, leaderboardID)
            .Body(joinUserLeaderboardMemberRequest).Send(callback, error);

    public void LeaveUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, Action<string> callback, Action<ApiException> error) =>
        Operation("LeaveUserLeaderboardMember", Method.DELETE, Members, appID, userID, leaderboardID).Send(callback, error);

    public void GetUserLeaderboardMembersLightAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count, string? order,
        string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("GetUserLeaderboardMembersLight", Method.GET, LightMembers, appID, userID, leaderboardID)
            .Pick(algorithm, high, low, timeSpan, count, order, ignoreStatus).Send(callback, error);

    public void CheckUserLeaderboardMemberScoresAsync(
        string appID, string userID, string leaderboardID, string? algorithm, int? high, int? low, int? timeSpan, int? count, string? order,
        string? ignoreStatus,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserLeaderboardMemberScores", Method.HEAD, LightMembers, appID, userID, leaderboardID)
            .Pick(algorithm, high, low, timeSpan, count, order, ignoreStatus).Send(callback, error);

    public void GetUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, Action<UserLeaderboard> callback, Action<ApiException> error) =>
        Operation("GetUserLeaderboardMember", Method.GET, Members + "/{memberID}", appID, userID, leaderboardID, memberID)
            .Send(callback, error);

    public void CheckUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserLeaderboardMember", Method.HEAD, Members + "/{memberID}", appID, userID, leaderboardID, memberID)
            .Send(callback, error);

    public void VoteUserLeaderboardMemberAsync(
        string appID, string userID, string leaderboardID, string memberID, VoteLeaderboardMemberRequest voteLeaderboardMemberRequest,
        Action<UserLeaderboard> callback, Action<ApiException> error) =>
        Operation("VoteUserLeaderboardMember", Method.POST, Members + "/{memberID}", appID, userID, leaderboardID, memberID)
            .Body(voteLeaderboardMemberRequest).Send(callback, error);

    public void AddUserLeaderboardScoreAsync(
        string appID, string userID, string leaderboardID, LeaderboardScoreRequest? leaderboardScoreRequest,
        Action<ScoreUpdateResponse> callback, Action<ApiException> error) =>
        Operation("AddUserLeaderboardScore", Method.POST, Scores, appID, userID, leaderboardID)
            .OptionalBody(leaderboardScoreRequest).Send(callback, error);

    public void GetUserLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string uids, Action<ScoresResponse> callback, Action<ApiException> error) =>
        Operation("GetUserLeaderboardScores", Method.GET, Scores, appID, userID, leaderboardID)
            .RequiredQuery("uids", uids).Send(callback, error);

    public void CheckUserLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string uids, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserLeaderboardScores", Method.HEAD, Scores, appID, userID, leaderboardID)
            .RequiredQuery("uids", uids).Send(callback, error);

    public void GetUserListLeaderboardScoresAsync(
        string appID, string userID, string leaderboardID, string listID, Action<ScoresResponse> callback, Action<ApiException> error) =>
        Operation("GetUserListLeaderboardScores", Method.GET, ListScores, appID, userID, leaderboardID, listID).Send(callback, error);

    public void GetUserScoresAsync(string appID, string userID, Action<ScoresResponse> callback, Action<ApiException> error) =>
        Operation("GetUserScores", Method.GET, UserScores, appID, userID).Send(callback, error);

    public void CheckUserScoresAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("CheckUserScores", Method.HEAD, UserScores, appID, userID).Send(callback, error);
}

internal static class BoardCalls
{
    /// <summary>Which members of a board are asked for.</summary>
    public static ServiceCall Pick(
        this ServiceCall call, string? algorithm, int? high, int? low, int? timeSpan, int? count, string? order,
        string? ignoreStatus) =>
        call.Query("algorithm", algorithm).Query("high", high).Query("low", low).Query("timeSpan", timeSpan).Query("count", count)
            .Query("order", order).Query("ignoreStatus", ignoreStatus);
}
