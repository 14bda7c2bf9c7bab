namespace BrindleCove.Game.Company.Friends;

/// <summary>The player's friends.</summary>
public interface IFriendManager : IService
{
    event Action<FriendInfo> FriendAdded;
    event Action<FriendInfo> FriendRemoved;

    /// <summary>None if he is no friend.</summary>
    /// <param name="id">His app user id.</param>
    FriendInfo? GetFriend(string id);
}
