using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>One kind of entries, and how far they have been handed out in both directions of time.</summary>
/// <param name="after">Entries after a time, at most so many, the oldest first.</param>
/// <param name="before">Entries before a time, at most so many, the newest first.</param>
internal sealed class TimeCursor(Func<double, int, IEnumerable<ClanChatItemData>> after,
    Func<double, int, IEnumerable<ClanChatItemData>> before)
{
    private const double EndOfTime = TimeUtils.Never;

    private const int PageSize = 100;

    /// <summary>The game may learn of something only after it knows of what came later, such as the player's own request.</summary>
    private const double LatenessSeconds = 120;

    private readonly HashSet<string> _given = [];
    private bool _hasNothingOlder;

    /// <summary>How far it has come, in seconds of the server.</summary>
    public double OldestTime { get; private set; } = EndOfTime;
    public double NewestTime { get; private set; }

    // What was found may still wait for its page, but is no news.
    private double NewsBegin => _hasNothingOlder ? NewestTime - LatenessSeconds
        : _given.Count == 0 ? NewestTime : Math.Max(OldestTime, NewestTime - LatenessSeconds);

    public void Reset()
    {
        (OldestTime, NewestTime, _hasNothingOlder) = (EndOfTime, 0, false);
        _given.Clear();
    }

    /// <summary>Also what is as old as the oldest one: a page may have ended between two of the same second.</summary>
    public IEnumerable<ClanChatItemData> GetOlder() =>
        before(Math.BitIncrement(OldestTime), PageSize).Where(entry => !_given.Contains(entry.Id));

    public IEnumerable<ClanChatItemData> GetNewer() => after(NewsBegin, PageSize + _given.Count).Where(entry => !_given.Contains(entry.Id));

    /// <summary>The newest ones, whether they were handed out or not.</summary>
    public IEnumerable<ClanChatItemData> GetAll() => before(EndOfTime, PageSize);

    /// <summary>It was found among the older ones.</summary>
    public void NoteFound(ClanChatItemData entry) => NewestTime = Math.Max(NewestTime, entry.Timestamp);

    /// <summary>It was handed out, and won't be again.</summary>
    public void NoteGiven(ClanChatItemData entry)
    {
        NoteFound(entry);
        OldestTime = Math.Min(OldestTime, entry.Timestamp);
        _given.Add(entry.Id);
    }

    /// <summary>The list has reached its beginning.</summary>
    public void NoteBeginning() => _hasNothingOlder = true;
}
