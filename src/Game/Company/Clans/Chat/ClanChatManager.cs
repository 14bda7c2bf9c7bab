using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>
/// All that happens in the clan as one list by time: talk, requests for energy, help, and news. It is handed out page by page, and nothing
/// twice until <see cref="ResetCursors"/>.
/// </summary>
public sealed class ClanChatManager : ClanService
{
    private const string NewestReadKey = "ClanNewMessagesCursorNewest";
    private const int MostUnread = 100;

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly ClanMessageBox _clanMessageBox = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    private double _newestRead;

    private TimeCursor ClanMessageCursor { get; set; } = null!; // these four by OnCreate
    private TimeCursor HelpMessageCursor { get; set; } = null!;
    private TimeCursor RewardMessageCursor { get; set; } = null!;
    private TimeCursor CounterCursor { get; set; } = null!;
    private IEnumerable<TimeCursor> Cursors => [ClanMessageCursor, HelpMessageCursor, RewardMessageCursor, CounterCursor];

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_clanManager, _messageManager, _clanMessageManager, _clanHelpManager, _clanRewardableActionManager];

    /// <summary>All that belongs to it has been read.</summary>
    public bool IsChatReady() =>
        _clanMessageManager.IsMessagesReady() && _clanHelpManager.IsHelpReady() && _messageManager.IsMessagesFetched;

    /// <summary>Everything is handed out anew. For whoever builds their list anew.</summary>
    public void ResetCursors()
    {
        foreach (var cursor in Cursors) cursor.Reset();
    }

    /// <summary>The next older entries, the oldest first. What anybody has said in them counts as read.</summary>
    public IReadOnlyList<ClanChatItemData> GetChatContentsBefore(int limit)
    {
        List<ClanChatItemData> found = [.. Cursors.SelectMany(cursor => cursor.GetOlder()).Order()];
        if (found.FindLast(entry => !entry.IsCounter) is { } newest) NoteRead(newest.Timestamp);
        foreach (var entry in found) CursorOf(entry).NoteFound(entry);
        if (found.Count <= limit)
            foreach (var cursor in Cursors) cursor.NoteBeginning();
        return Note([.. found.TakeLast(limit)]);
    }

    /// <summary>What is newer than all that was handed out, the oldest first. What is left over comes with the next call.</summary>
    public IReadOnlyList<ClanChatItemData> GetChatContentsAfter(int limit) =>
        Note([.. Cursors.SelectMany(cursor => cursor.GetNewer()).Order().Take(limit)]);

    /// <summary>All older requests for energy, the oldest first.</summary>
    public IReadOnlyList<ClanChatItemData> GetAllCountersBefore() => Note([.. CounterCursor.GetOlder().Order()]);

    /// <summary>What was said since the player has last looked, the oldest first. It hands out nothing.</summary>
    public IReadOnlyList<ClanChatItemData> GetNewChatMessages(int limit) =>
        [.. _clanMessageBox.GetMessagesAfter(_newestRead, Math.Min(limit, MostUnread))
            .Select(line => new ClanChatItemData(line))];

    /// <summary>When the newest message came that is known here, in server seconds; 0 for none.</summary>
    public double GetNewestMessageTime() =>
        RewardMessageCursor.GetAll().Select(entry => entry.Timestamp).Append(_clanMessageBox.GetNewestMessageTime()).Max();

    /// <summary>The same for requests.</summary>
    public long GetNewestRequestTime() => (long)CounterCursor.GetAll().Select(entry => entry.Timestamp).DefaultIfEmpty().Max();

    /// <summary>The player has seen all that was said until now.</summary>
    public void NoteAllRead() => NoteRead(_clanMessageBox.GetNewestMessageTime());

    /// <summary>What the player may be able to answer: news, then requests, each the newest first. It hands out nothing.</summary>
    public IEnumerable<ClanChatItemData> GetLastActionableMessages() => RewardMessageCursor.GetAll().Concat(CounterCursor.GetAll());

    protected override void OnCreate()
    {
        ClanMessageCursor = new(
            (time, limit) => Read(_clanMessageBox.GetMessagesAfter(time, limit)),
            (time, limit) => Read(_clanMessageBox.GetMessagesBefore(time, limit)));
        HelpMessageCursor = new(
            (time, limit) => Read(_clanHelpManager.GetHelpsAfter(time, limit)),
            (time, limit) => Read(_clanHelpManager.GetHelpsBefore(time, limit)));
        RewardMessageCursor = new(
            (time, limit) => Read(_clanRewardableActionManager.GetRewardsAfter(time, limit)),
            (time, limit) => Read(_clanRewardableActionManager.GetRewardsBefore(time, limit)));
        CounterCursor = new(
            (time, limit) => _clanHelpManager.GetActiveClanCountersAfter(time, limit).Select(request => new ClanChatItemData(request)),
            (time, limit) => _clanHelpManager.GetActiveClanCountersBefore(time, limit).Select(request => new ClanChatItemData(request)));
    }

    protected override IEnumerator InitializeManager()
    {
        double now = Timestamp.GetServerTimeInSeconds();
        if (double.TryParse(_playerPreferences.GetText(NewestReadKey), CultureInfo.InvariantCulture, out var time))
            _newestRead = Math.Min(now, time);
        else NoteRead(now); // on the first run everything counts as read, and on the next one only that
        SetManagerReady();
        yield break;
    }

    private void NoteRead(double time)
    {
        if (time <= _newestRead) return;
        _newestRead = time;
        _playerPreferences.Set(NewestReadKey, _newestRead.ToString("G17", CultureInfo.InvariantCulture));
    }

    private static IEnumerable<ClanChatItemData> Read(IEnumerable<WispMessageInfo> messages) =>
        messages.Select(message => new ClanChatItemData(message));

    private List<ClanChatItemData> Note(List<ClanChatItemData> entries)
    {
        foreach (var entry in entries) CursorOf(entry).NoteGiven(entry);
        return entries;
    }

    private TimeCursor CursorOf(ClanChatItemData entry) =>
        entry.IsCounter ? CounterCursor
        : entry.IsInboxMessage ? HelpMessageCursor
        : entry.IsRewardMessage ? RewardMessageCursor
        : ClanMessageCursor;
}
