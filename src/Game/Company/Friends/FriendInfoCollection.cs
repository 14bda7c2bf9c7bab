/*
 * Keeps a list for the order and a dictionary for lookup by id, which must hold the same friends;
 * Add and Remove therefore change both.
 */
using System.Diagnostics.CodeAnalysis;

namespace BrindleCove.Game.Company.Friends;

/// <summary>Friends in the order in which they came, each once.</summary>
public sealed class FriendInfoCollection
{
    private readonly List<FriendInfo> _friends = [];
    private readonly Dictionary<string, FriendInfo> _friendInfoLookup = new(StringComparer.Ordinal);

    public IReadOnlyList<FriendInfo> Friends => _friends;

    public bool TryGet(string id, [NotNullWhen(true)] out FriendInfo? friend) => _friendInfoLookup.TryGetValue(id, out friend);

    /// <summary>False if they are there already.</summary>
    public bool Add(FriendInfo friend)
    {
        // The dictionary decides first, so a second friend with the same id leaves the list
        // untouched and the first one stays.
        if (!_friendInfoLookup.TryAdd(friend.Id, friend)) return false;
        _friends.Add(friend);
        return true;
    }

    public bool Remove(string id) => _friendInfoLookup.Remove(id, out var friend) && _friends.Remove(friend);
}
