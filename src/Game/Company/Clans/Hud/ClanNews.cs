using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>
/// Counts what waits for the player in their clan: what others have said, gifts, those who are tired, and energy that was lent to them.
/// </summary>
public sealed class ClanNews
{
    private const int MostLines = 100;

    [Inject] private readonly ClanChatManager _clanChatManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;

    /// <summary>Those who know of it have started. Until then there is nothing to count.</summary>
    public bool IsReady => _clanChatManager.IsReady() && _clanHelpManager.IsReady();

    /// <summary>When the newest of what is known came. The backend may have more, which nobody has seen yet.</summary>
    public long NewestTime => IsReady ? _clanChatManager.GetNewestTime() : 0;

    /// <param name="since">What came until this server second doesn't count, but for energy, which waits until it is taken.</param>
    public int Count(long since)
    {
        if (!IsReady) return 0;
        var me = _userManager.GetWispAppUID();
        return _clanChatManager.GetNewChatMessages(MostLines).Count(line => IsNew(line) && !line.IsSilenced(_userBlockManager))
            + _clanChatManager.GetLastActionableMessages().Take(MostLines).Count(entry => IsNew(entry) && CanAnswer(entry))
            + CountLent();

        bool IsNew(ClanChatItemData entry) => entry.WispId != me && (long)entry.Timestamp > since;
    }

    /// <summary>How much of it is energy that lies there for them.</summary>
    public int CountLent() => !IsReady ? 0 : _clanChatManager.GetLastActionableMessages().Take(MostLines)
        .Count(entry => entry.WispId == _userManager.GetWispAppUID() && CanCollect(entry));

    private bool CanCollect(ClanChatItemData entry) => entry.ActiveClanCounter is { Phase: QuestStateType.New } request
        && _clanHelpManager.IsFull(request) && !_clanHelpManager.IsSettled(request);

    private bool CanAnswer(ClanChatItemData entry) => entry.ActiveClanCounter is { } request
        ? !_clanHelpManager.IsFull(request) && !_clanHelpManager.IsSettled(request)
        : _clanRewardableActionManager.BringsGift(entry);
}
