using System.Globalization;
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>
/// Counts what waits for the player in their clan: what others have said, gifts, those who are tired, and energy that was lent to them.
/// It also knows how much of it they have seen.
/// </summary>
public sealed class ClanNews
{
    private const int MostLines = 100;

    /// <summary>See <see cref="LastVisit"/>.</summary>
    private const string LastVisitKey = "ClanLastMessageTimePlayerPrefKey";

    /// <summary>When the newest message came that they have seen. Each has a later time, even after the clock was set back.</summary>
    private const string SeenMessageKey = "Brc.SeenClanMessage";

    /// <summary>The same for requests, in whole seconds. Former games have kept there how much they saw, which is no time at all.</summary>
    private const string SeenRequestKey = "Brc.SeenClanNews";

    [Inject] private readonly ClanChatManager _clanChatManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;

    /// <summary>Those who know of it have started. Until then there is nothing to count.</summary>
    public bool IsReady => _clanChatManager.IsReady() && _clanHelpManager.IsReady();

    /// <summary>When they last went into their clan, in server seconds; 0 for never.</summary>
    public long LastVisit => _playerPreferences.GetLong(LastVisitKey);

    /// <summary>Something has come since they were last there, or energy lies there for them.</summary>
    public bool IsAnythingNew => Count(SeenMessage, SeenRequest) > 0;

    private long SeenRequest => Math.Max(_playerPreferences.GetLong(SeenRequestKey), LastVisit);

    /// <summary>Former games had one time for both, without the fraction.</summary>
    private double SeenMessage =>
        double.TryParse(_playerPreferences.GetText(SeenMessageKey), CultureInfo.InvariantCulture, out var time) ? time : SeenRequest + 1;

    /// <summary>They go into their clan now.</summary>
    public void NoteVisit()
    {
        _playerPreferences.Set(LastVisitKey, Timestamp.GetServerTimeInSeconds());
        NoteSeen();
    }

    /// <summary>They have seen all that is known. The backend may have more, which nobody has seen yet.</summary>
    public void NoteSeen()
    {
        if (!_clanChatManager.IsChatReady()) return;
        _playerPreferences.Set(SeenMessageKey, _clanChatManager.GetNewestMessageTime().ToString("G17", CultureInfo.InvariantCulture));
        _playerPreferences.Set(SeenRequestKey, _clanChatManager.GetNewestRequestTime());
    }

    /// <summary>After a clock that was ahead, new requests would count as seen until that time has come.</summary>
    public void ForgetFuture()
    {
        var now = Timestamp.GetServerTimeInSeconds();
        if (LastVisit > now) _playerPreferences.Set(LastVisitKey, now);
        if (SeenRequest > now) _playerPreferences.Set(SeenRequestKey, now);
    }

    /// <param name="message">Neither this one nor those before it count.</param>
    /// <param name="request">The same for requests. Energy that was lent to them counts until it is taken.</param>
    public int Count(double message, long request)
    {
        if (!IsReady) return 0;
        var me = _userManager.GetWispAppUID();
        return _clanChatManager.GetNewChatMessages(MostLines).Count(line => IsNew(line) && !line.IsSilenced(_userBlockManager))
            + _clanChatManager.GetLastActionableMessages().Take(MostLines).Count(entry => IsNew(entry) && CanAnswer(entry))
            + CountLent();

        bool IsNew(ClanChatItemData entry) => entry.WispId != me && entry.Timestamp > (entry.IsCounter ? request : message);
    }

    /// <summary>How much of it is energy that lies there for them.</summary>
    public int CountLent() => !IsReady ? 0 : _clanChatManager.GetLastActionableMessages().Take(MostLines)
        .Count(entry => entry.ActiveClanCounter is { } request && _clanHelpManager.CanCollect(request));

    private bool CanAnswer(ClanChatItemData entry) => entry.ActiveClanCounter is { } request
        ? !_clanHelpManager.IsFull(request) && !_clanHelpManager.IsSettled(request)
        : _clanRewardableActionManager.BringsGift(entry);
}
