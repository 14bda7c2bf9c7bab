/*
 * Sends, lists, changes, deletes and reports messages of clans and users over HTTP. Operation gets
 * the verb, the path and its values, Body or Query adds the rest, and Send takes the callbacks for
 * the result and for an ApiException. A clan's own messages and those of its users lie on separate
 * paths, and the type of the answer differs between the calls, so check the callback's type before
 * swapping one for another.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.MessageService;

/// <inheritdoc cref="IGameApi"/>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled), IGameApi
{
    /// <summary>
    /// Shared by creating, listing, deleting and reporting; the verb tells the first three apart,
    /// and reporting appends the message's id and /report.
    /// </summary>
    private const string ClanMessages = "/apps/{appID}/clans/{clanID}/messages";
    /// <summary>
    /// Values go appID first, then userID. Updating appends /{messageID} as a third.
    /// </summary>
    private const string UserMessages = "/apps/{appID}/users/{userID}/messages";

    /// <summary>
    /// Posts one message to the clan's own list and delivers a Message, while
    /// CreateClanUsersMessageAsync delivers a list of ShortMessage.
    /// </summary>
    public void CreateClanMessageAsync(
        string appID, string clanID, MessageRequest messageRequest, Action<Message> callback, Action<ApiException> error) =>
        Operation("CreateClanMessage", Method.POST, ClanMessages, appID, clanID).Body(messageRequest).Send(callback, error);

    /// <summary>To the box of every member.</summary>
    public void CreateClanUsersMessageAsync(
        string appID, string clanID, MessageRequest messageRequest, string? expand,
        Action<List<ShortMessage>> callback, Action<ApiException> error) =>
        Operation("CreateClanUsersMessage", Method.POST, "/apps/{appID}/clans/{clanID}/users/messages", appID, clanID)
            .Body(messageRequest).Query("_expand", expand).Send(callback, error);

    /// <summary>
    /// Takes the same MessageRequest as the clan calls, but the answer is an MIDResponse and not a
    /// Message.
    /// </summary>
    public void CreateUserMessageAsync(
        string appID, string userID, MessageRequest messageRequest, Action<MIDResponse> callback, Action<ApiException> error) =>
        Operation("CreateUserMessage", Method.POST, UserMessages, appID, userID).Body(messageRequest).Send(callback, error);

    /// <summary>
    /// The ids go in the query and not in the path, so one request can name several messages. A
    /// null list is passed on to Query as it is.
    /// </summary>
    public void DeleteClanMessageAsync(
        string appID, string clanID, IEnumerable<string>? mids, Action<MIDs> callback, Action<ApiException> error) =>
        Operation("DeleteClanMessage", Method.DELETE, ClanMessages, appID, clanID).Query("mids", mids).Send(callback, error);

    /// <summary>
    /// Same form as deletion for a clan, on the user's path; the callback gets MIDs here too.
    /// </summary>
    public void DeleteUserMessagesAsync(
        string appID, string userID, IEnumerable<string>? mids, Action<MIDs> callback, Action<ApiException> error) =>
        Operation("DeleteUserMessages", Method.DELETE, UserMessages, appID, userID).Query("mids", mids).Send(callback, error);

    /// <inheritdoc cref="GetUserMessagesAsync"/>
    public void GetClanMessagesAsync(
        string appID, string clanID, string? cursor, string? limit, string? limit2, string? after,
        Action<List<Message>> callback, Action<ApiException> error) =>
        Operation("GetClanMessages", Method.GET, ClanMessages, appID, clanID)
            .Query("_cursor", cursor).Query("_limit", limit).Query("limit", limit2).Query("after", after).Send(callback, error);

    /// <param name="cursor">The id of the last message seen.</param>
    /// <param name="limit">How many after it; below 0, how many before it.</param>
    /// <param name="limit2">The limit under its other name. The local backend doesn't read it.</param>
    /// <param name="after">The same for the cursor.</param>
    public void GetUserMessagesAsync(
        string appID, string userID, string? cursor, string? limit, string? limit2, string? after,
        Action<List<Message>> callback, Action<ApiException> error) =>
        Operation("GetUserMessages", Method.GET, UserMessages, appID, userID)
            .Query("_cursor", cursor).Query("_limit", limit).Query("limit", limit2).Query("after", after).Send(callback, error);

    /// <summary>
    /// Sends a POST without a body: the path alone, with app, clan and message, says what is
    /// reported.
    /// </summary>
    public void ReportClanMessageAsync(
        string appID, string clanID, string messageID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("ReportClanMessage", Method.POST, ClanMessages + "/{messageID}/report", appID, clanID, messageID).Send(callback, error);

    /// <summary>
    /// Changes one message, named in the path, with the new content in the body. The callback gets
    /// MIDs, so a caller wanting the changed message must read it again.
    /// </summary>
    public void UpdateUserMessageAsync(
        string appID, string userID, string messageID, UpdateMessageRequest updateMessageRequest,
        Action<MIDs> callback, Action<ApiException> error) =>
        Operation("UpdateUserMessage", Method.PUT, UserMessages + "/{messageID}", appID, userID, messageID)
            .Body(updateMessageRequest).Send(callback, error);
}
