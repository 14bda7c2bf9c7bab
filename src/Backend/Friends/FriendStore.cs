/*
 * Keeps friendships as rows with a direction: num is whose list it is, friend who stands on it.
 * Join and Part deal with both directions, Add with one, and Of and Are look only at the first
 * player's side.
 */
namespace BrindleCove.Backend.Friends;

/// <summary>Who is whose friend. Players are each other's; neighbours are only friends of players.</summary>
internal sealed class FriendStore(Database database, TimeProvider clock)
{
    private long Now => clock.Seconds();

    public List<long> Of(long player) =>
        database.Rows($"SELECT friend FROM friends WHERE num={player} ORDER BY since, friend", row => row.GetInt64(0));

    public bool Are(long player, long other) =>
        database.Value<long>($"SELECT count(*) FROM friends WHERE num={player} AND friend={other}") > 0;

    /// <summary>
    /// Add ignores a pair that is already there, so joining again keeps the old since and the
    /// friend's place in the list.
    /// </summary>
    public void Join(long player, long other)
    {
        Add(player, other);
        Add(other, player);
    }

    /// <summary>Neighbours keep no list.</summary>
    public void Add(long player, long friend) =>
        database.Run($"INSERT OR IGNORE INTO friends(num, friend, since) VALUES({player}, {friend}, {Now})");

    public void Part(long player, long other) =>
        database.Run($"DELETE FROM friends WHERE (num={player} AND friend={other}) OR (num={other} AND friend={player})");
}
