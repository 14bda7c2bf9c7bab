using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans;

/// <summary>
/// Letters that say what others have done to the player: sent them away, let them in, given them another rank. What they say isn't
/// believed; they only make the game ask the clan.
/// </summary>
internal sealed class ClanNotices(ClanManager clanManager, SignalBus signalBus)
{
    public void Read(IReadOnlyList<WispMessageInfo> letters)
    {
        foreach (var letter in letters.Where(letter => letter.MessageType == WispMessageType.ClanSystemMessage))
        {
            letter.State = MessageState.Deleted;
            var before = clanManager.ActiveClanID;
            clanManager.GetActiveClanInfo(_ => React(letter, before));
        }
    }

    private void React(WispMessageInfo letter, int clanBefore)
    {
        var notice = (WispClanSystemMessage)letter.Message;
        signalBus.Fire(new ClanMemberUpdateSignal(notice));
        switch ((ClanSystemMessageType)notice.SubType)
        {
            case ClanSystemMessageType.RequestAccept when clanManager.ActiveClanID != clanBefore:
                clanManager.MoveIn(VelLogReason.CLAN_JOIN);
                break;
            case ClanSystemMessageType.Promote:
                clanManager.UpdateMyMemberInfo(_ => clanManager.GetClanJoinRequests(_ => { }, useCachedData: false), _ => { });
                break;
            case ClanSystemMessageType.Kick when !clanManager.HasClan:
                signalBus.Fire(new ClanLeaveSignal(letter));
                break;
        }
    }
}
