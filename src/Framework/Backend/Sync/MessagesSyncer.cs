using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.MessageService;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>The letters of the present player and of their clan. Where no error callback is given, errors are logged.</summary>
public sealed class MessagesSyncer(WispCoreClient client)
{
    /// <summary>Reports know this class by an older name.</summary>
    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor("MessageSyncer");

    private string AppId => client.config.AppId;
    private GameApi Api => client.MessagesApi;

    /// <param name="recipient">The receiver's app user id.</param>
    /// <param name="payload">What it says.</param>
    /// <param name="type">The name of its type.</param>
    /// <param name="expiry">Seconds that it is kept, at the most.</param>
    public void sendMessageAsync(string recipient, object payload, string type, int expiry, Action<MIDResponse> callback,
        Action<ApiException>? error = null) =>
        Api.CreateUserMessageAsync(AppId, recipient, MakeRequest(payload, type, expiry), callback, error ?? ErrorHandling);

    /// <summary>The oldest messages after the cursor, which is the id of the last one seen.</summary>
    public void loadMessagesAsync(string cursor, int limit, Action<List<Message>> callback, Action<ApiException>? error = null)
    {
        var most = ToText(limit);
        Api.GetUserMessagesAsync(AppId, client.appuid, cursor, most, most, cursor, callback, error ?? ErrorHandling);
    }

    /// <summary>Without ids nothing is sent.</summary>
    public void deleteMessageByIdsAsync(IReadOnlyCollection<string>? ids, Action<MIDs> callback, Action<ApiException>? error = null)
    {
        if (ids is { Count: > 0 }) Api.DeleteUserMessagesAsync(AppId, client.appuid, ids, callback, error ?? ErrorHandling);
        else callback(new MIDs());
    }

    public static List<string> getMids(IEnumerable<Message> messages) => [.. messages.Select(message => message.mid!)];

    public void ReportClanMessageAsync(int clanId, string messageId, Action<JsonObject> callback, Action<ApiException> error) =>
        Api.ReportClanMessageAsync(AppId, ToText(clanId), messageId, callback, error);

    /// <summary>To the box of every member.</summary>
    public void sendClanBatchMessageAsync(
        int clanId, object payload, string type, int expiry, Action<List<ShortMessage>> callback, Action<ApiException>? error = null) =>
        Api.CreateClanUsersMessageAsync(AppId, ToText(clanId), MakeRequest(payload, type, expiry), null, callback,
            error ?? ErrorHandling);

    /// <summary>To what all members read.</summary>
    public void sendClanMessageAsync(
        int clanId, object payload, string type, int expiry, Action<Message> callback, Action<ApiException>? error = null) =>
        Api.CreateClanMessageAsync(AppId, ToText(clanId), MakeRequest(payload, type, expiry), callback, error ?? ErrorHandling);

    /// <summary>What was said after the cursor.</summary>
    public void loadClanMessagesAsync(int clanId, double cursor, int limit, Action<List<Message>> callback,
        Action<ApiException>? error = null)
    {
        var (from, most) = (cursor.ToString(CultureInfo.InvariantCulture), ToText(limit));
        Api.GetClanMessagesAsync(AppId, ToText(clanId), from, most, most, from, callback, error ?? ErrorHandling);
    }

    /// <summary>What was said before the cursor.</summary>
    public void loadPreviousClanMessagesAsync(
        int clanId, double cursor, int limit, Action<List<Message>> callback, Action<ApiException>? error = null) =>
        Api.GetClanMessagesAsync(
            AppId, ToText(clanId), cursor.ToString(CultureInfo.InvariantCulture), ToText(-limit), null, null, callback,
            error ?? ErrorHandling);

    /// <summary>Without ids nothing is sent.</summary>
    public void deleteClanMessageByIdsAsync(
        int clanId, IReadOnlyCollection<string>? ids, Action<MIDs> callback, Action<ApiException>? error = null)
    {
        if (ids is { Count: > 0 }) Api.DeleteClanMessageAsync(AppId, ToText(clanId), ids, callback, error ?? ErrorHandling);
        else callback(new MIDs());
    }

    public void deleteClanMessagesAsync(int clanId, IEnumerable<Message> messages, Action<MIDs>? callback = null) =>
        deleteClanMessageByIdsAsync(clanId, getMids(messages), callback ?? (_ => { }));

    private static MessageRequest MakeRequest(object payload, string type, int expiry) =>
        new() { message = payload, type = type, exp = expiry };

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
