using BrindleCove.Framework.Backend.Identity;

namespace BrindleCove.Game.Company.Friends;

/// <summary>Follows who becomes a friend and who no longer is one.</summary>
public interface IFriendSubscriber
{
    void FriendAdded(FriendInfo friend);
    void FriendRemoved(FriendInfo friend);
}

/// <summary>Hears when the friends of a vendor have been read.</summary>
public interface IFriendVendorSubscriber
{
    void FriendVendorAdded(VendorType vendor);
}
