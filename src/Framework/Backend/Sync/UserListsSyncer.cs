using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.UserService;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>A list of other players that the present one keeps on the backend, such as their friends.</summary>
public sealed class UserListsSyncer(string listId, WispCoreClient client)
{
    /// <summary>The list of friends.</summary>
    public const string Friends = "friends";

    private const string AppUserIds = "appuid";

    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(UserListsSyncer));

    private string AppId => client.config.AppId;
    private GameApi Api => client.UsersApi;

    /// <summary>App user ids by the members' ids at a vendor; a list that doesn't exist is empty.</summary>
    /// <param name="vid">Null for all members, by their numbers.</param>
    public void GetListAsync(string? vid, Action<Dictionary<string, string?>> callback, Action<ApiException> error) =>
        Api.GetUserListAsync(AppId, client.appuid, listId, vid, answer => callback(ByVendorId(answer, vid)), e =>
        {
            if (e.IsNotFound()) callback([]);
            else error(e);
        });

    /// <summary>App user ids in their order. Null if they can't be read.</summary>
    public void GetListAsync(Action<List<string?>?> callback) => Api.GetUserListAsync(
        AppId, client.appuid, listId, null, answer => callback([.. (answer.list ?? []).Select(member => member.appuid)]),
        e => callback(e.IsNotFound() ? [] : null));

    /// <summary>Null if that fails.</summary>
    public void DeleteListAsync(IEnumerable<string> appUserIds, Action<string?> callback) => Api.DeleteUserListAsync(
        AppId, client.appuid, listId, null, null, string.Join(',', appUserIds), callback, _ => callback(null));

    /// <summary>
    /// Adds members by their ids at a vendor; calls back with those that exist, with none if that fails, and with null if there were none
    /// to add.
    /// </summary>
    public void AddListAsync(string vid, List<string>? vendorUserIds, Action<List<string>?> callback)
    {
        if (vendorUserIds is not { Count: > 0 }) callback(null);
        else Api.UpdateUserListAsync(AppId, client.appuid, listId, new ListRequest { vid = vid, lst = vendorUserIds },
            answer => callback(answer.valid), e =>
            GiveUp("Cannot add list, returning empty list. Check Details!", e, callback));
    }

    /// <inheritdoc cref="AddListAsync(string, List{string}?, Action{List{string}?})"/>
    public void AddListAsync(string vid, string vendorUserId, Action<List<string>?> callback) =>
        AddListAsync(vid, [vendorUserId], callback);

    /// <summary>As <c>AddListAsync</c>, by the kind of the ids. Nobody is added by these: it names those who are there.</summary>
    public void AddListMemberAsync(Dictionary<string, List<string>>? idsByKind, Action<List<string>?> callback)
    {
        if (idsByKind is not { Count: > 0 }) callback(null);
        else Api.UpdateUserListMembersAsync(AppId, client.appuid, listId, new ListMembersRequest { list = idsByKind },
            answer => callback(answer.valid), e =>
            GiveUp("Cannot add member list, returning empty list. Check Details!", e, callback));
    }

    /// <summary>As <see cref="AddListMemberAsync"/>, by the numbers with which app user ids begin.</summary>
    public void AddListMemberByIdAsync(List<string> numbers, Action<List<string>?> callback) =>
        AddListMemberAsync(new() { [AppUserIds] = numbers }, callback);

    /// <inheritdoc cref="AddListMemberByIdAsync(List{string}, Action{List{string}?})"/>
    public void AddListMemberByIdAsync(string number, Action<List<string>?> callback) => AddListMemberByIdAsync([number], callback);

    /// <summary>Puts these members in the place of all others. Without an error callback, errors are logged.</summary>
    public void SetListAsync(string vid, List<string> vendorUserIds, Action<List<string>?> callback, Action<ApiException>? error = null) =>
        Api.CreateUserListAsync(
            AppId, client.appuid, listId, new ListRequest { vid = vid, lst = vendorUserIds }, answer => callback(answer.valid),
            error ?? ErrorHandling);

    /// <inheritdoc cref="SetListAsync(string, List{string}, Action{List{string}?}, Action{ApiException}?)"/>
    public void SetListAsync(string vid, string vendorUserId, Action<List<string>?> callback, Action<ApiException>? error = null) =>
        SetListAsync(vid, [vendorUserId], callback, error);

    private static void GiveUp(string message, ApiException e, Action<List<string>?> callback, [CallerMemberName] string method = "")
    {
        LogManager.sendLogWarningEvent(message, LogPriority.NORMAL, nameof(UserListsSyncer), method, e.GetExtra());
        callback([]);
    }

    private static Dictionary<string, string?> ByVendorId(ListsResponse answer, string? vid)
    {
        var members = new Dictionary<string, string?>();
        foreach (var member in (answer.list ?? []).Where(member => !string.IsNullOrEmpty(member.uvid)))
        {
            var isComplete = vid == null || member.uvid!.Contains(vid, StringComparison.Ordinal);
            members[isComplete ? member.uvid! : $"{member.uvid}.{vid}"] = member.appuid;
        }
        return members;
    }
}
