namespace BrindleCove.Backend.Clans.Life;

/// <summary>Which lines a clan has heard and when, so that jokes stay fresh.</summary>
internal sealed class LineMemory(Database database)
{
    /// <summary>What was said to somebody in danger. It is forgotten when the backend ends.</summary>
    private readonly Dictionary<(int Clan, string Line), long> _unwritten = [];

    public Dictionary<string, long> HeardBy(int clan)
    {
        var heard = database
            .Rows($"SELECT line, at FROM clan_lines WHERE clan_id={clan}", row => (Line: row.GetString(0), At: row.GetInt64(1)))
            .ToDictionary(heard => heard.Line, heard => heard.At);
        foreach (var (said, at) in _unwritten)
            if (said.Clan == clan) heard[said.Line] = Math.Max(at, heard.GetValueOrDefault(said.Line));
        return heard;
    }

    /// <param name="message">In which it was said.</param>
    public void Note(int clan, string line, long message, long now)
    {
        database.Run($"INSERT INTO clan_lines(clan_id, line, at) VALUES({clan}, {line}, {now}) ON CONFLICT DO UPDATE SET at=excluded.at");
        database.Run($"INSERT INTO clan_message_lines(mid, line) VALUES({message}, {line})");
    }

    public void NoteUnwritten(int clan, string line, long now) => _unwritten[(clan, line)] = now;

    /// <summary>
    /// A player didn't like it. If it was a neighbour's line, nobody says it again anywhere, unless somebody in need would get no answer.
    /// Who has reported what is kept for a week, for whoever looks after the backend; but not of a line that isn't written down: that would
    /// tell who was in danger.
    /// </summary>
    public void Report(long message, long player, long now)
    {
        database.Run(
            $"INSERT OR IGNORE INTO clan_reports(mid, num, at) SELECT mid, {player}, {now} FROM clan_messages WHERE mid={message}");
        database.Run($"INSERT OR IGNORE INTO unsaid_lines(line) SELECT line FROM clan_message_lines WHERE mid={message}");
    }

    /// <summary>
    /// What was reported within a week, the first one first, if players have said it. Neighbours are only told to be silent.
    /// </summary>
    public List<ReportedLine> ReportedLines(string appId, long now) => database.Rows(
        $"""
        SELECT m.from_num, r.num, r.at, m.body->>'m'
        FROM clan_reports r JOIN clan_messages m ON m.mid=r.mid JOIN users u ON u.num=m.from_num
        WHERE r.at>{now - Moment.Week} ORDER BY r.at, r.mid
        """,
        row => new ReportedLine(
            AppUserId.Format(row.GetInt64(0), appId),
            row.GetInt64(1) == MemberStore.Gone ? "somebody who is gone" : AppUserId.Format(row.GetInt64(1), appId),
            DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(2)), row.GetString(3)));

    public HashSet<string> Unsaid() => [.. database.Rows($"SELECT line FROM unsaid_lines", row => row.GetString(0))];

    /// <summary>After a clock was set back, lines from the future count as heard just now.</summary>
    public void TurnBack(long now)
    {
        database.Run($"UPDATE clan_lines SET at={now} WHERE at>{now}");
        _unwritten.Clear();
    }

    /// <summary>What they have reported can still be read, but nothing tells any more by whom.</summary>
    public void ForgetPlayer(long player) =>
        database.Run($"UPDATE OR REPLACE clan_reports SET num={MemberStore.Gone} WHERE num={player}");

    public void Sweep(long until) => database.Run($"DELETE FROM clan_reports WHERE at<={until - Moment.Week}");
    public void DropOf(int clan) => database.Run($"DELETE FROM clan_lines WHERE clan_id={clan}");
}
