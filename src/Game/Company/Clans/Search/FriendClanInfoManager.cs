using System.Collections;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Company.Clans.Search;

/// <summary>In which clans the player's friends are.</summary>
public sealed class FriendClanInfoManager : ClanService
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;

    private readonly Dictionary<FriendInfo, ClanData> _friendClanInfos = [];
    private ListsHelper? _listsHelper;

    public override IReadOnlyList<IService?> GetDependencies() => [_clanManager, _friendManager];

    /// <summary>Asks again. What was known stays if there is no answer.</summary>
    public void Refresh(Action? callback = null, Action<ApiException>? error = null) =>
        (_listsHelper ??= new(_userManager.client!)).GetFriendClanInfos(_userManager.GetWispAppUID(), clans =>
        {
            _friendClanInfos.Clear();
            foreach (var (id, clan) in clans)
                if (_friendManager.GetFriend(id) is { } friend) _friendClanInfos[friend] = new(clan);
            callback?.Invoke();
        }, e => error?.Invoke(e));

    /// <summary>Each clan once, with all friends who are in it.</summary>
    public Dictionary<ClanData, List<FriendInfo>> GetClans()
    {
        var clans = new Dictionary<ClanData, List<FriendInfo>>(new ClanData.IdEqualityComparer());
        foreach (var (friend, clan) in _friendClanInfos)
        {
            if (clans.TryGetValue(clan, out var friends)) friends.Add(friend);
            else clans.Add(clan, [friend]);
        }
        return clans;
    }

    /// <summary>For the staff, like <see cref="PrintInfo"/>.</summary>
    public void DebugRefresh() => Refresh(() => App.Log(LogKind.Info, "Refreshed"), e => App.Log(LogKind.Warning, e.ToString()));

    public void PrintInfo()
    {
        foreach (var (friend, clan) in _friendClanInfos) App.Log(LogKind.Info, $"MemberId:{friend.Id} - ClanId:{clan.Id}");
    }

    public override void Dispose() => _friendManager.FriendRemoved -= OnFriendRemoved;

    protected override IEnumerator InitializeManager()
    {
        _friendManager.FriendRemoved += OnFriendRemoved;

        // Without an answer it is Ready, too: whoever opens the search asks again.
        Refresh(SetManagerReady, _ => SetManagerReady());
        yield break;
    }

    private void OnFriendRemoved(FriendInfo friend) => _friendClanInfos.Remove(friend);
}
