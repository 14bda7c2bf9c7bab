/*
 * Lets people into the player's clan, sends them away and changes their rank. Each of these first
 * checks here whether the player may do it, and a wish that fails the check goes to the error
 * callback without a request to the backend. Once the backend has agreed, the members are noted as
 * changed, a letter goes out and the caller is told.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans;

/// <summary>What those who run a clan do to its members. Whom it concerns gets a letter.</summary>
internal sealed class ClanStaff(ClanHome home, IMemberAccessController rights, IMessageManager messageManager)
{
    /// <summary>What the backend answers to somebody who has no right.</summary>
    public const int Refused = 403;

    private const int Missing = 404;

    /// <summary>
    /// False also while the player's own entry among the members is lacking: without a rank nothing
    /// is allowed.
    /// </summary>
    public bool MayAccept => home.Myself is { } myself && rights.CanIAcceptMember(myself.Type);
    public bool MayEditClan => home.Myself is { } myself && rights.CanIEditClanInfo(myself.Type);

    public void Add(string userId, string addMessage, Action<ClanMember?> callback, Action<ApiException> error)
    {
        if (!MayAccept) error(Forbid(nameof(ClanManager.AddMember)));
        else home.Helper.AddClanMember(home.ClanText, userId, member =>
        {
            home.NoteMembersChanged();
            Tell(userId, ClanSystemMessageType.RequestAccept, addMessage);
            callback(member.userId == null ? null : new(member));
        }, error);
    }

    public void Remove(string userId, string removeMessage, bool decreaseClanScore, Action callback, Action<ApiException> error)
    {
        if (WhyNot(nameof(ClanManager.RemoveMember), userId, rights.CanIKickMember) is { } obstacle) error(obstacle);
        else home.Helper.RemoveClanMember(home.ClanText, userId, decreaseClanScore, _ =>
        {
            home.NoteMembersChanged();
            Tell(userId, ClanSystemMessageType.Kick, removeMessage);
            callback();
            LogManager.LogAction(VelLogReason.CLAN_KICK, home.ClanId, new Dictionary<string, object?> { ["kickedUserId"] = userId });
        }, error);
    }

    public void SetRank(string userId, string updateMessage, ClanMemberType type, Action<ClanMember?> callback, Action<ApiException> error)
    {
        if (WhyNot(nameof(ClanManager.UpdateClanMemberType), userId, rights.CanIEditMember) is { } obstacle) error(obstacle);
        else home.Helper.UpdateClanMemberType(home.ClanText, userId, (int)type, member =>
        {
            home.NoteMembersChanged();
            // An answer without a user id brings no letter, and the caller gets null in place of a
            // member.
            if (member.userId != null) Tell(userId, ClanSystemMessageType.Promote, updateMessage);
            callback(member.userId == null ? null : new(member));
            LogManager.LogAction(VelLogReason.CLAN_PROMOTE, home.ClanId, new Dictionary<string, object?>
            {
                ["promotedUserId"] = userId,
                ["promotedType"] = (int)type,
            });
        }, error);
    }

    public static ApiException Forbid(string operation) => Refuse(Refused, operation, ClanApiResponses.Forbidden);

    private static ApiException Refuse(int status, string operation, string code) =>
        new(status, $"Error calling {operation}: {code}", code);

    /// <summary>
    /// Null means that nothing stands in the way. Somebody who isn't found gives 404 before any
    /// rank is compared. Nobody can act on themselves, not even the owner. With the rules of
    /// ClanMemberAccessController, a moderator who wants to remove another moderator gets 403, but
    /// a User they may remove.
    /// </summary>
    private ApiException? WhyNot(string operation, string userId, Func<ClanMemberType, ClanMemberType, bool> isAllowed) =>
        home.Find(userId) switch
        {
            null => Refuse(Missing, operation, ClanApiResponses.RouteNotFound),
            var member when userId == home.MyId || home.Myself is not { } myself || !isAllowed(myself.Type, member.Type) =>
                Forbid(operation),
            _ => null,
        };

    /// <summary>
    /// Runs after the backend has made the change, so a letter that fails is only logged: the
    /// change stands, and the caller's error callback isn't used for it.
    /// </summary>
    private void Tell(string userId, ClanSystemMessageType what, string text) => messageManager.Send(
        new WispClanSystemMessage(home.MyId, home.ClanId, text, what), userId, WispMessageType.ClanSystemMessage, _ => { },
        e => LogManager.sendLogWarningEvent("Cannot tell a member what has happened to them", LogPriority.HIGH, extra: e.GetExtra()));
}
