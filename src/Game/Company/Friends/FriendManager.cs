using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Friends;

/// <summary>
/// The list lies on the backend and is read anew whenever the player is signed in to an account. What can't be read is asked for again
/// after a while; the service is Ready all the same.
/// </summary>
public sealed class FriendManager : Service, IFriendManager
{
    private const int MostAskedFor = 100;

    /// <summary>So many friends can be had of each vendor. Others have no limit either.</summary>
    private static readonly Dictionary<VendorType, int> friendLimits = new()
    {
        [VendorType.anon] = int.MaxValue,
        [VendorType.fb] = int.MaxValue,
    };

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SocialApiManager _socialApiManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private readonly FriendInfoCollection friendCollection = new();
    private readonly GrowingPause _pause = new();
    private bool _isWaiting;

    public event FriendAddEvent? FriendAdded;
    public event FriendRemoveEvent? FriendRemoved;
    public event Action<VendorType>? FriendVendorAdded;

    /// <summary>The public profile of a friend is known now.</summary>
    public event Action<FriendInfo>? FriendDataLoaded;

    private UserListsSyncer FriendsSyncer => new(UserListsSyncer.Friends, _userManager.client!);

    public override bool MayWaitForConnection => true;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _socialApiManager];

    public IReadOnlyList<FriendInfo> GetAllFriends() => friendCollection.Friends;
    public FriendInfo? GetFriend(string? id) => id != null && friendCollection.TryGet(id, out var friend) ? friend : null;
    public bool IsFriend(string? id) => GetFriend(id) != null;

    /// <param name="excludeList">Ids of friends who don't count.</param>
    public int Count(IReadOnlyCollection<string>? excludeList = null) =>
        friendCollection.Friends.Count - (excludeList?.Count(IsFriend) ?? 0);

    /// <summary>The player can't have more friends of that vendor.</summary>
    /// <inheritdoc cref="Count"/>
    public bool IsFriendLimitReached(VendorType vType, IReadOnlyCollection<string>? excludeList = null) =>
        friendLimits.TryGetValue(vType, out var limit) && friendCollection.Friends.Count(friend => excludeList?.Contains(friend.Id) != true
            && (vType == VendorType.anon ? friend.FriendshipSource == vType : friend.GetFriendSocialData(vType) != null)) >= limit;

    /// <param name="subscriber">An <see cref="IFriendSubscriber"/>, an <see cref="IFriendVendorSubscriber"/> or both.</param>
    public void AddDelegate(object subscriber)
    {
        if (subscriber is IFriendSubscriber friends)
        {
            FriendAdded += friends.FriendAdded;
            FriendRemoved += friends.FriendRemoved;
        }
        if (subscriber is IFriendVendorSubscriber vendors) FriendVendorAdded += vendors.FriendVendorAdded;
    }

    public void RemoveDelegate(object subscriber)
    {
        if (subscriber is IFriendSubscriber friends)
        {
            FriendAdded -= friends.FriendAdded;
            FriendRemoved -= friends.FriendRemoved;
        }
        if (subscriber is IFriendVendorSubscriber vendors) FriendVendorAdded -= vendors.FriendVendorAdded;
    }

    /// <summary>Whoever is a friend already stays the same one, and only more is known of them.</summary>
    public void AddFriend(FriendInfo info)
    {
        if (GetFriend(info.Id) is { } friend) info.SocialDataList.ForEach(friend.AddSocialData);
        else if (friendCollection.Add(info)) FriendAdded?.Invoke(info);
    }

    /// <summary>Ends the friendship on the backend, too. Where that fails, they are back as soon as the list is read anew.</summary>
    public void RemoveFriend(IReadOnlyList<string> ids, Action? callback = null) => FriendsSyncer.DeleteListAsync(ids, _ =>
    {
        foreach (var id in ids) RemoveFriendInfo(id);
        callback?.Invoke();
    });

    public override void Dispose() => _socialApiManager.OnVendorLoggedIn -= NewVendorLoggedIn;

    protected override IEnumerator InitializeManager()
    {
        _socialApiManager.OnVendorLoggedIn += NewVendorLoggedIn;
        Listen<UserAvatarChangedSignal>(signal =>
        {
            if (signal.UserId != _userManager.GetWispAppUID()) return;
            _pause.Reset();
            AvoidLikeness();
        });
        UpdateAllFriends();
        SetManagerReady();
        yield break;
    }

    private void UpdateAllFriends()
    {
        foreach (var api in _socialApiManager.GetSocialApis().Where(api => api.IsActive)) UpdateFriends(api);
    }

    /// <summary>Nobody signs in once more while the game runs, so nothing else would bring those who are missing.</summary>
    private void LookAgain()
    {
        if (_isWaiting) return;
        _isWaiting = true;
        StartRoutine(LookLater());
    }

    private IEnumerator LookLater()
    {
        yield return Wait.RealSeconds(_pause.Next());
        _isWaiting = false;
        UpdateAllFriends();
        AvoidLikeness();
    }

    /// <summary>Neighbours take another face when the player chooses theirs, as soon as the backend knows of it.</summary>
    private void AvoidLikeness()
    {
        var alike = friendCollection.Friends.Where(friend => friend.IsCommonLoaded
            && friend.CommonData.AvatarId == _profileManager.GetAvatarType()).ToList();
        if (alike.Count == 0) return;
        _dataManager.SyncData(true, cloudSaveCallback: isStored =>
        {
            if (isStored) ReadDetails(alike);
            else LookAgain(); // also if another save was under way
        });
    }

    private void NewVendorLoggedIn(VendorType vendor)
    {
        if (_socialApiManager.GetSocialApi(vendor) is { } api) UpdateFriends(api);
    }

    /// <summary>Befriends whom the player knows there, and reads the list.</summary>
    private void UpdateFriends(SocialApi socialApi) => socialApi.GetSocialFriends(friendList =>
    {
        friendList ??= [];
        FriendsSyncer.AddListAsync(socialApi.VendorType.ToCachedString(), [.. friendList.Select(friend => friend.Vendor.UniqueId)],
            _ => AddSocialFriendDetails(socialApi.VendorType, friendList));
    }, SocialFriendType.Playing);

    private void AddSocialFriendDetails(VendorType vendor, IReadOnlyList<FriendSocialData> friendList)
    {
        var client = _userManager.client!;
        client.startBatch();
        GetSocialFriendDetails(vendor, key => friendList.FirstOrDefault(friend => friend.Vendor == key));
        GetSocialFriendDetails(VendorType.anon, key => new FriendSocialData(key));
        client.sendBatchAsync(GetMissingFriendWispDetails, _ => { }); // each list has told of its own error
    }

    private void GetSocialFriendDetails(VendorType vendor, Func<FriendVendor, FriendSocialData?> describe) => FriendsSyncer.GetListAsync(
        vendor.ToCachedString(), list =>
        {
            AddFriendSocialData(list, describe);
            FriendVendorAdded?.Invoke(vendor);
        }, MissList);

    private void MissList(ApiException e)
    {
        Log("Cannot load social friend details", LogPriority.LOW, e, nameof(GetSocialFriendDetails));
        if (e.MayPass()) LookAgain();
    }

    private void AddFriendSocialData(Dictionary<string, string?> list, Func<FriendVendor, FriendSocialData?> describe)
    {
        foreach (var (key, id) in list)
        {
            if (key.Split('.') is not [var uniqueId, var vendor] || string.IsNullOrEmpty(id)) continue;
            if (describe(new FriendVendor(vendor, uniqueId)) is not { } social) continue;
            AddFriend(new FriendInfo(id, social: social) { State = FriendState.ActiveFriend });
        }
    }

    private void GetMissingFriendWispDetails() => ReadDetails(friendCollection.Friends.Where(friend => !friend.IsCommonLoaded));

    private void ReadDetails(IEnumerable<FriendInfo> friends)
    {
        var chunks = friends.Select(friend => friend.Id).Chunk(MostAskedFor).ToList();
        if (chunks.Count > 1) _userManager.client!.startBatch();
        foreach (var ids in chunks)
        {
            _userManager.DataProvider!.getBatchDataByIdAsync(
                [.. ids], WispDataConstants.WISPDATA_KEYWORD_COMMON, null, TakeDetails, MissDetails);
        }
        if (chunks.Count > 1) _userManager.client!.sendBatchAsync(() => { }, _ => { }); // each part has told of its own error

        void MissDetails(ApiException e)
        {
            Log("GetFriendWispDetails error. Check Details!", LogPriority.HIGH, e, nameof(AddSocialFriendDetails));
            if (e.MayPass()) LookAgain();
        }
    }

    private void TakeDetails(Dictionary<string, JsonObject> details)
    {
        foreach (var (id, document) in details)
        {
            if (GetFriend(id) is not { } friend) continue;
            friend.SetCommonData(PlayerLook.Read(document));
            _profileManager.NoteLook(id, friend.CommonData);
            FriendDataLoaded?.Invoke(friend);
        }
        CleanUpOptOutUsers(details.Keys);
    }

    /// <summary>They don't want to be anybody's friend any more.</summary>
    private void CleanUpOptOutUsers(IEnumerable<string> ids)
    {
        var gone = ids.Where(id => GetFriend(id) is { CommonData.OptOut: not 0 }).ToList();
        if (gone.Count > 0) RemoveFriend(gone);
    }

    private void RemoveFriendInfo(string id)
    {
        if (GetFriend(id) is not { } friend)
        {
            LogManager.sendLogErrorEvent("Friend not found", LogPriority.HIGH, nameof(FriendManager), nameof(RemoveFriendInfo),
                new Dictionary<string, object?> { ["friendPlayerId"] = id });
            return;
        }
        friendCollection.Remove(id);
        LogManager.LogAction(VelLogReason.FRIEND_REMOVE_COMPLETE, friend.GetIntId());
        FriendRemoved?.Invoke(friend);
    }

    private static void Log(string message, LogPriority priority, ApiException e, string method)
    {
        if (!e.IsUnanswered()) LogManager.sendLogErrorEvent(message, priority, nameof(FriendManager), method, e.GetExtra());
    }
}
