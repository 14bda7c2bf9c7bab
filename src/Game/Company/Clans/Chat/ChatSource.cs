namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>One kind of entries, and how far they have been handed out in both directions of time.</summary>
/// <param name="after">Entries after a time, at most so many, the oldest first.</param>
/// <param name="before">Entries before a time, at most so many, the newest first.</param>
internal sealed class ChatSource(Func<double, int, IEnumerable<ClanChatItemData>> after, Func<double, int, IEnumerable<ClanChatItemData>> before)
{
    public const double EndOfTime = int.MaxValue;

    private const int PageSize = 100;

    private double _oldestTime = EndOfTime;
    private double _newestTime;

    public void Reset() => (_oldestTime, _newestTime) = (EndOfTime, 0);

    public IEnumerable<ClanChatItemData> GetOlder() => before(_oldestTime, PageSize);
    public IEnumerable<ClanChatItemData> GetNewer() => after(_newestTime, PageSize);

    /// <summary>Of all times.</summary>
    public IEnumerable<ClanChatItemData> GetAll() => before(EndOfTime, PageSize);

    /// <summary>It was handed out, and won't be again.</summary>
    public void Note(ClanChatItemData entry)
    {
        _oldestTime = Math.Min(_oldestTime, entry.Timestamp);
        _newestTime = Math.Max(_newestTime, entry.Timestamp);
    }
}
