using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Company.Friends;

public delegate void FriendAddEvent(FriendInfo friend);

public delegate void FriendRemoveEvent(FriendInfo friend);

/// <summary>The player's friends.</summary>
public interface IFriendManager : IService
{
    event FriendAddEvent FriendAdded;
    event FriendRemoveEvent FriendRemoved;

    /// <summary>The friends whom this vendor knows have been read.</summary>
    event Action<VendorType> FriendVendorAdded;

    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<FriendInfo> GetAllFriends();

    /// <summary>None if they are no friend.</summary>
    /// <param name="id">Their app user id.</param>
    FriendInfo? GetFriend(string? id);
    bool IsFriend(string? id);
}
