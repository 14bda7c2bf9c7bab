/*
 * Puts together the menu of deeds for a clan member and carries them out. For checks the player's
 * rank against the member's and returns only what is allowed at that moment; a deed that changes
 * rank or membership asks for confirmation before it runs. Promote, Demote and Kick then wait for
 * the service through an AwaitedAnswer and bring the given member list up to date, if it is still
 * alive.
 */
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Members;

/// <summary>What the player can do to a member of their clan. Both ranks decide; only silencing somebody is everybody's right.</summary>
public sealed class MemberDeeds
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly IMemberAccessController _memberAccessController = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;
    [Inject] private readonly ClanQuestions _clanQuestions = null!;
    [Inject] private readonly ClanWait _clanWait = null!;
    [Inject] private readonly MemberNames _memberNames = null!;

    /// <summary>
    /// The rights are checked here, not again when a deed is confirmed. A menu kept open may
    /// therefore be outdated, and the service has the last word through the error callbacks.
    /// </summary>
    public IReadOnlyList<Deed> For(ClanMember member, ClanMyClubTabMembers list)
    {
        var name = _memberNames.Show(member.CommonData.Name);
        List<Deed> deeds = [SilenceOrHear(member.UserId, name)];
        if (CanIPromote(member, list))
            deeds.Add(new("star", "clan.menu.promote", () => _clanQuestions.PromoteConfirmation(name, () => Promote(member, list))));
        if (CanIDemote(member))
            deeds.Add(new("down", "clan.menu.demote", () => _clanQuestions.DemoteConfirmation(name, () => Demote(member, list))));
        if (_memberAccessController.CanIKickMember(GetMyMemberType(), member.Type))
            deeds.Add(new("arrow-right", "clan.menu.kick", () => _clanQuestions.KickConfirmation(name, () => Kick(member, list))));
        return deeds;
    }

    /// <summary>Also for who lives there no more, but can still be read.</summary>
    public Deed SilenceOrHear(string userId, string name) => _userBlockManager.IsBlocked(userId)
        ? new("sound-on", "clan.menu.unmute", () => _userBlockManager.UnblockUser(userId))
        : new("sound-off", "clan.menu.mute", () => _clanQuestions.MuteConfirmation(userId, name));

    /// <summary>
    /// If the player's own entry isn't known, they count as a plain user, the lowest rank used
    /// here.
    /// </summary>
    private ClanMemberType GetMyMemberType() => _clanManager.GetActiveClanMemberInfo()?.Type ?? ClanMemberType.User;
    private bool CanIEdit(ClanMember member) => _memberAccessController.CanIEditMember(GetMyMemberType(), member.Type);

    /// <summary>
    /// Moderators are counted in the list as it is shown. One below ModeratorLimit the deed is
    /// still offered; at the limit it isn't.
    /// </summary>
    private bool CanIPromote(ClanMember member, ClanMyClubTabMembers list) =>
        CanIEdit(member) && member.Type == ClanMemberType.User && list.ModCount < ClanConstants.ModeratorLimit;

    private bool CanIDemote(ClanMember member) => CanIEdit(member) && member.Type == ClanMemberType.Moderator;

    private void Promote(ClanMember member, ClanMyClubTabMembers list) => SetRank(member, ClanMemberType.Moderator, list);
    private void Demote(ClanMember member, ClanMyClubTabMembers list) => SetRank(member, ClanMemberType.User, list);

    private void SetRank(ClanMember member, ClanMemberType type, ClanMyClubTabMembers list)
    {
        var answer = _clanWait.Begin();
        _clanManager.UpdateClanMemberType(member.UserId, "", type, changed =>
        {
            answer.End();
            if (type == ClanMemberType.User) LogManager.LogAction(VelLogConstants.CLAN_DEMOTE);
            if (!list.IsAlive()) return;
            // Without the changed member there is nothing to put into the list, so it is read
            // afresh.
            if (changed == null)
            {
                list.Refresh(useCache: false);
                return;
            }
            (changed.CommonData, changed.LocalHelpPoint) = (member.CommonData, member.LocalHelpPoint);
            // Name, level and help points were taken over from the old entry, so the row keeps
            // them and only the rank differs. The place in the order stays too, as Replace doesn't
            // sort.
            list.Replace(changed);
        }, error => Fail(error, answer, list));
    }

    private void Kick(ClanMember member, ClanMyClubTabMembers list)
    {
        var answer = _clanWait.Begin();
        _clanManager.RemoveMember(member.UserId, "", () =>
        {
            // Uses the name held by the old entry, and comes before the list is read again. It is
            // announced even if the list has been closed.
            _clanMessageManager.Announce(ClanChatMessageTypes.Kick, member.UserId, member.CommonData.Name);
            EndAndLookAgain(answer, list);
        }, error => Fail(error, answer, list));
    }

    /// <summary>Whoever has left meanwhile only vanishes from the list.</summary>
    private static void Fail(ApiException error, AwaitedAnswer answer, ClanMyClubTabMembers list)
    {
        // Not found means the member is gone already: no error is shown, and the fresh list leaves
        // them out.
        if (error.IsNotFound()) EndAndLookAgain(answer, list);
        else answer.Fail(error);
    }

    private static void EndAndLookAgain(AwaitedAnswer answer, ClanMyClubTabMembers list)
    {
        answer.End();
        // The cache could still hold the member who has just gone.
        if (list.IsAlive()) list.Refresh(useCache: false);
    }
}
