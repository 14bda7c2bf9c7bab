using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans;

/// <summary>
/// Letters that say what others have done to the player: sent them away, let them in, given them another rank. What they say isn't
/// believed; they only make the game ask the clan.
/// </summary>
internal sealed class ClanNotices(ClanManager clanManager, ClanHome home, SignalBus signalBus)
{
    public void Read(IReadOnlyList<WispMessageInfo> letters)
    {
        foreach (var letter in letters.Where(letter => letter.MessageType == WispMessageType.ClanSystemMessage)) Ask(letter, new());
    }

    /// <summary>
    /// The game has just asked the clan itself, so older letters have nothing more to say. Only who was sent away is still to be told.
    /// </summary>
    /// <param name="before">They had come before it asked.</param>
    /// <param name="now">All that are there.</param>
    public void Begin(List<WispMessageInfo> before, IEnumerable<WispMessageInfo> now)
    {
        foreach (var letter in now)
        {
            if (IsKick(letter) && !clanManager.HasClan) continue; // whoever tells the player puts it away
            if (before.Contains(letter)) letter.State = MessageState.Deleted;
            else Ask(letter, new());
        }
    }

    /// <summary>It says that the player was sent away.</summary>
    public static bool IsKick(WispMessageInfo letter) =>
        letter.Message is WispClanSystemMessage { SubType: (int)ClanSystemMessageType.Kick };

    /// <summary>The letter stays until the clan has answered: nobody writes it twice.</summary>
    private void Ask(WispMessageInfo letter, GrowingPause pause) =>
        clanManager.GetActiveClanInfo(_ => React(letter), _ => clanManager.AfterPause(pause, () => Ask(letter, pause)));

    private void React(WispMessageInfo letter)
    {
        var isSentAway = IsKick(letter) && !clanManager.HasClan;
        if (!isSentAway) letter.State = MessageState.Deleted; // or whoever tells the player puts it away
        var notice = (WispClanSystemMessage)letter.Message;
        signalBus.Fire(new ClanMemberUpdateSignal(notice));
        switch ((ClanSystemMessageType)notice.SubType)
        {
            case ClanSystemMessageType.RequestAccept when clanManager.HasClan && !home.IsTold:
                clanManager.MoveIn(VelLogReason.CLAN_JOIN);
                break;
            case ClanSystemMessageType.Promote:
                home.NoteMembersChanged();
                clanManager.UpdateMyMemberInfo(_ => clanManager.GetClanJoinRequests(_ => TellOfRank(), useCachedData: false), _ => { });
                break;
            case ClanSystemMessageType.Kick when isSentAway:
                signalBus.Fire(new ClanLeaveSignal(letter));
                break;
        }
    }

    /// <summary>Whoever looks at the clan now sees what else they may do there.</summary>
    private void TellOfRank()
    {
        if (home.Clan is { } clan) signalBus.Fire(new ClanUpdateSignal(clan));
    }
}
