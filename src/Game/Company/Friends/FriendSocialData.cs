using System.Collections;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Game.Company.Friends;

/// <summary>Who a friend is at a vendor.</summary>
/// <param name="Type">0: not known.</param>
public sealed record FriendVendor(VendorType Type = default, string UniqueId = "")
{
    /// <param name="typeName">As <see cref="VendorType"/> spells it; any other is no vendor.</param>
    public FriendVendor(string typeName, string uniqueId) : this(typeName.ToEnum(default(VendorType)), uniqueId) { }
}

/// <summary>What a vendor says about a friend.</summary>
public sealed class FriendSocialData(FriendVendor? vendor = null)
{
    public string Name { get; set; } = "";
    public string FirstName { get; set; } = "";

    /// <summary>Empty: they have none of their own.</summary>
    public string PictureURL { get; set; } = "";
    public FriendVendor Vendor { get; set; } = vendor ?? new();
    public Texture2D? Picture { get; set; }
    public bool IsActiveFriend => Name != "";

    /// <summary>Takes over whatever the newer record knows.</summary>
    public void import(FriendSocialData other)
    {
        if (other.Name != "") Name = other.Name;
        if (other.FirstName != "") FirstName = other.FirstName;
        if (other.PictureURL != "") PictureURL = other.PictureURL;
        Picture = other.Picture ?? Picture;
        Vendor = other.Vendor;
    }

    /// <summary>Fetches their picture. One that can't be had is blank, and the log says why.</summary>
    public IEnumerator LoadFriendPicture(Action? callback, int width, int height)
    {
        var call = Http.Send(new HttpRequest("GET", PictureURL), _ => { });
        yield return call;
        var texture = call is { End: HttpEnd.Finished, Status: < 400 } ? Texture2D.Decode(call.Body) : null;
        if (texture == null)
        {
            LogManager.sendLogErrorEvent(
                $"LoadFriendPicture: {call.Status} {call.Reason}", LogPriority.LOW, nameof(FriendInfo), nameof(LoadFriendPicture));
        }

        texture?.ResizeTexture(width, height);
        Picture = texture ?? new Texture2D(width, height);
        callback?.Invoke();
    }
}
