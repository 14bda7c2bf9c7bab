using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Company.Friends;

/// <summary>The player's friends.</summary>
public interface IFriendManager : IService
{
    event Action<FriendInfo> FriendAdded;
    event Action<FriendInfo> FriendRemoved;

    /// <summary>The friends whom this vendor knows have been read.</summary>
    event Action<VendorType> FriendVendorAdded;

    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<FriendInfo> GetAllFriends();

    /// <summary>None if they are no friend.</summary>
    /// <param name="id">Their app user id.</param>
    FriendInfo? GetFriend(string? id);
    bool IsFriend(string? id);
}
