namespace BrindleCove.Backend.Boards;

/// <summary>Who takes part in which contest, and their points. Rivals aren't stored.</summary>
internal sealed class BoardStore(Database database, TimeProvider clock)
{
    /// <summary>The game counts in 32 bits.</summary>
    private const long MostPoints = 1_000_000_000;

    private long Now => clock.Seconds();

    public BoardEntry? Find(BoardId board) => database.Rows(
        $"SELECT joined, score, tag FROM event_members WHERE event_id={board.Contest} AND num={board.Player}",
        row => new BoardEntry(row.GetInt64(0), row.GetInt64(1), row.IsDBNull(2) ? null : row.GetString(2)))
        .FirstOrDefault();

    public BoardEntry Join(LiveEvent contest, long player, string? tag)
    {
        database.Run($"""
            INSERT OR IGNORE INTO event_members(event_id, num, joined, ends, score, tag)
            VALUES({contest.Id}, {player}, {Now}, {contest.Turn.End}, 0, {tag})
            """);
        return Find(new BoardId(contest.Id, player))!;
    }

    /// <param name="board">Theirs.</param>
    /// <param name="points">What they have earned.</param>
    /// <param name="total">
    /// What their game makes of it: one that got no answer, or has lost its last seconds, says the same again. None for games that don't
    /// tell.
    /// </param>
    /// <param name="tag">What their game writes about them; none keeps what it wrote last.</param>
    public void Add(BoardId board, long points, long? total, string? tag) => database.Run($"""
        UPDATE event_members SET score=max(score, min(score+{points}, {total ?? MostPoints}, {MostPoints})), tag=coalesce({tag}, tag)
        WHERE event_id={board.Contest} AND num={board.Player}
        """);

    public void Sweep(long until) => database.Run($"DELETE FROM event_members WHERE ends<={LiveEvent.OldestEnd(until)}");
}

/// <param name="Tag">What the player's game wrote about them, for itself.</param>
internal sealed record BoardEntry(long Joined, long Score, string? Tag);
