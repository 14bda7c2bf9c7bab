using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Emblems;

namespace BrindleCove.Game.Company.Clans;

/// <summary>The player is in a clan now.</summary>
/// <param name="Reason">CLAN_CREATE if they have just founded it, else CLAN_JOIN.</param>
public sealed record ClanJoinSignal(ClanData ClanData, VelLogReason Reason);

/// <summary>The player's clan has another name, emblem or rule, has answered all who waited, or has given them another rank.</summary>
public sealed record ClanUpdateSignal(ClanData ClanData);

/// <summary>News of what a member looks like.</summary>
public sealed record ClanMemberDataUpdateSignal(string UserId, WispCommonData CommonData);

/// <summary>The player is in no clan any more.</summary>
/// <param name="kickMessage">The letter that says so, if they were sent away.</param>
public sealed record ClanLeaveSignal(WispMessageInfo? kickMessage = null)
{
    public bool IsKick() => kickMessage != null;
}

/// <summary>A member has done something to the player. Which clan is theirs was asked anew, but not yet which rank they have.</summary>
public sealed record ClanMemberUpdateSignal(WispClanSystemMessage Message);

/// <summary>The player has tapped the way into the clan.</summary>
public sealed record ClanAreaClickedSignal;

/// <summary>The player has tried another frame or picture for an emblem.</summary>
public sealed record ClanEmblemChangedSignal(ClanEmblemData ClanEmblemData);

/// <summary>The player sees only those of the clan who ask for energy, or all that is said again.</summary>
public sealed record ClanHelpFilterSignal(bool HelpOnly);

/// <summary>There may be more or less to do in the clan than its button says.</summary>
public sealed record ClanAreaRefreshNotificationTriggerSignal;

/// <summary>Somebody of the clan asks for energy.</summary>
public sealed record ClanHelpCreateSignal(ActiveClanCounter ActiveClanCounter);

/// <summary>What is known of a request is new again.</summary>
public sealed record ClanHelpUpdateSignal(ActiveClanCounter ActiveClanCounter);

/// <summary>A request is gone.</summary>
public sealed record ClanHelpDeletedSignal(ActiveClanCounter ActiveClanCounter);

/// <summary>The player has asked for energy.</summary>
public sealed record ClanHelpTriggeredSignal;
