namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>One kind of entries, and how far they have been handed out in both directions of time.</summary>
/// <param name="after">Entries after a time, at most so many, the oldest first.</param>
/// <param name="before">Entries before a time, at most so many, the newest first.</param>
internal sealed class ChatSource(Func<double, int, IEnumerable<ClanChatItemData>> after, Func<double, int, IEnumerable<ClanChatItemData>> before)
{
    public const double EndOfTime = int.MaxValue;

    private const int PageSize = 100;

    /// <summary>The game may learn of something only after it knows of what came later, such as the player's own request.</summary>
    private const double LatenessSeconds = 120;

    private readonly HashSet<string> _given = [];
    private double _oldestTime = EndOfTime;
    private double _newestTime;

    public void Reset()
    {
        (_oldestTime, _newestTime) = (EndOfTime, 0);
        _given.Clear();
    }

    public IEnumerable<ClanChatItemData> GetOlder() => before(_oldestTime, PageSize);

    public IEnumerable<ClanChatItemData> GetNewer() => _given.Count == 0
        ? after(0, PageSize)
        : after(Math.Max(_oldestTime, _newestTime - LatenessSeconds), PageSize + _given.Count).Where(entry => !_given.Contains(entry.Id));

    /// <summary>Of all times.</summary>
    public IEnumerable<ClanChatItemData> GetAll() => before(EndOfTime, PageSize);

    /// <summary>It was handed out, and won't be again.</summary>
    public void Note(ClanChatItemData entry)
    {
        _oldestTime = Math.Min(_oldestTime, entry.Timestamp);
        _newestTime = Math.Max(_newestTime, entry.Timestamp);
        _given.Add(entry.Id);
    }
}
