using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Company.Friends;

public enum FriendState
{
    NoRelation = 1,
    ActiveFriend = 2,
    Deleted = 3,
}

/// <summary>A friend, with what each vendor says about them and with their public profile.</summary>
public sealed class FriendInfo
{
    private int _cachedIntId = -1;

    /// <param name="id">Their app user id.</param>
    public FriendInfo(string id, WispCommonData? commonData = null, FriendSocialData? social = null)
    {
        Id = id;
        IsCommonLoaded = commonData != null;
        CommonData = commonData ?? new();
        if (social != null) AddSocialData(social);
    }

    public string Id { get; }
    public FriendState State { get; set; } = FriendState.NoRelation;

    /// <summary>When they came into the list of this run of the game.</summary>
    public DateTime BeginingTime { get; } = Timestamp.GetServerDateTime();

    /// <summary>Through whom they are known: the first who isn't just the game's own list.</summary>
    public VendorType FriendshipSource { get; private set; } = VendorType.anon;

    /// <summary>False: <see cref="CommonData"/> is still empty.</summary>
    public bool IsCommonLoaded { get; private set; }
    public WispCommonData CommonData { get; private set; }

    /// <summary>One for each vendor at most.</summary>
    public List<FriendSocialData> SocialDataList { get; } = [];
    public Texture2D? Picture { get; private set; }
    public Sprite? PictureSprite { get; private set; }

    public void SetCommonData(WispCommonData commonData) => (CommonData, IsCommonLoaded) = (commonData, true);

    public void AddSocialData(FriendSocialData socialData)
    {
        var vendor = socialData.Vendor.Type;
        if (FriendshipSource == VendorType.anon) FriendshipSource = vendor;
        if (GetFriendSocialData(vendor) is { } known) known.import(socialData);
        else SocialDataList.Add(socialData);
    }

    public FriendSocialData? GetFriendSocialData(VendorType vType) => SocialDataList.Find(data => data.Vendor.Type == vType);
    public FriendSocialData? GetActiveFriendSocialData() => SocialDataList.Find(data => data.IsActiveFriend);
    public FriendVendor? GetFriendVendor(VendorType vType) => GetFriendSocialData(vType)?.Vendor;
    public FriendVendor? GetFriendVendor(string uniqueId) => SocialDataList.Find(data => data.Vendor.UniqueId == uniqueId)?.Vendor;

    /// <summary>Only the game's own list knows them.</summary>
    public bool IsCommunityFriend() => SocialDataList is [{ Vendor.Type: VendorType.anon }];

    /// <summary>The number in their id; 0 if it is none.</summary>
    public int GetIntId()
    {
        if (_cachedIntId < 0) _cachedIntId = Id.Split('.')[0].ParseOrDefault();
        return _cachedIntId;
    }

    /// <summary>Their own picture, or a blank one.</summary>
    public IEnumerator LoadFriendPicture(Action? callback, int width, int height)
    {
        if (GetFriendSocialData(VendorType.fb) is { } data)
        {
            yield return data.LoadFriendPicture(null, width, height);
            Picture = data.Picture;
        }
        else Picture = new Texture2D(width, height);
        PictureSprite = Sprite.Of(Picture!, Id);
        callback?.Invoke();
    }

    public void UnloadFriendPicture() => (Picture, PictureSprite) = (null, null);
}
