/*
 * Offers buttons that call the services of the clan as soon as they are clicked. Only the checkbox
 * waits for ApplyCheat, which copies it to DebugForceOffline; Prepare fills it from the same
 * property, so it shows the present state. The two chat buttons go through Talk, which needs an
 * open ClanChatTab.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Company.Clans.Search;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>What otherwise takes hours or a second player: asking again, news, a long talk, and more clans than a day allows.</summary>
public sealed class CheatClan : BaseCheat
{
    private const string Offline = "News wait as if offline";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanJoinController _clanJoinController = null!;
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;
    [Inject] private readonly FriendClanInfoManager _friendClanInfoManager = null!;

    public override string Icon => "friends";

    public override void Prepare()
    {
        this.SetBoolArgument(Offline, _clanRewardableActionManager.DebugForceOffline);
        this.SetButtonArgument("Cancel my request for energy", CancelRequest);
        this.SetButtonArgument("Send news", _clanRewardableActionManager.DebugSendReward);
        this.SetButtonArgument("Say the time in the open chat", () => Talk(chat => chat.DebugSubmit()));
        this.SetButtonArgument("Fill the open chat", () => Talk(chat => chat.DebugFillChat()));
        this.SetButtonArgument("Join without a limit today", _clanJoinController.DebugDisable);
        this.SetButtonArgument("Count joined clans anew", _clanJoinController.Reset);
        this.SetButtonArgument("Ask for friends' clans", _friendClanInfoManager.DebugRefresh);
        this.SetButtonArgument("Log friends' clans", _friendClanInfoManager.PrintInfo);
    }

    /// <summary>
    /// Comparing with true turns an unreadable box, which gives null, into false.
    /// </summary>
    public override void ApplyCheat() => _clanRewardableActionManager.DebugForceOffline = this.GetBoolArgument(Offline) == true;

    /// <summary>
    /// Looks the tab up at each click, since it may have been opened or closed since Prepare.
    /// Without one, a warning is logged and nothing is said.
    /// </summary>
    private static void Talk(Action<ClanChatTab> say)
    {
        if (Scenes.First<ClanChatTab>() is { } chat) say(chat);
        else App.Log(LogKind.Warning, "The chat of the clan isn't open");
    }

    private void CancelRequest()
    {
        var me = _userManager.GetWispAppUID();
        // Takes only the player's own requests, and copies them first, so that cancelling can't
        // disturb the loop if it changes the counters. An error is logged for its request alone.
        foreach (var request in _clanHelpManager.GetActiveClanCounters().Where(request => request.CreatorId == me).ToList())
            _clanHelpManager.CancelRequest(request, error: e => App.Log(LogKind.Warning, e.ToString()));
    }
}
