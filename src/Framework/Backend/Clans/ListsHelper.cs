using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Backend.Clans;

/// <summary>Where the friends of a player are members.</summary>
public sealed class ListsHelper(WispCoreClient client)
{
    /// <summary>Clans by the friends' app user ids; those without a clan are missing.</summary>
    public void GetFriendClanInfos(string userId, Action<Dictionary<string, Clan>> callback, Action<ApiException> error) =>
        client.ClanApi.GetUserListClansAsync(client.config.AppId, userId, UserListsSyncer.Friends, callback, error);
}
