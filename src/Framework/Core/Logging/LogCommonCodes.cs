using System.Collections.Frozen;

namespace BrindleCove.Framework.Core.Logging;

public static class LogCommonCodes
{
    /// <summary>Reasons that aren't here are logged with id 0 and their name.</summary>
    public static readonly IReadOnlyDictionary<VelLogReason, int> VelReasonCodes = new Dictionary<VelLogReason, int>
    {
        [VelLogReason.USER_CREATE] = 300200,
        [VelLogReason.RETURNING_USER] = 300300,
        [VelLogReason.FRIEND_ADD] = 2000110,
        [VelLogReason.FRIEND_REMOVE_COMPLETE] = 2000125,
        [VelLogReason.GAME_PAUSE] = 10500,
        [VelLogReason.GAME_RESUME] = 10510,
        [VelLogReason.ACHIEVEMENT_COMPLETE_FIRST] = 4500110,
        [VelLogReason.ACHIEVEMENT_COMPLETE_SECOND] = 4500120,
        [VelLogReason.ACHIEVEMENT_COMPLETE_THIRD] = 4500130,
        [VelLogReason.ACHIEVEMENT_REMOVED] = 4500300,
        [VelLogReason.QUEST_ACTIVATED] = 135140,
        [VelLogReason.QUEST_COMPLETE] = 135110,
        [VelLogReason.QUEST_EXPIRED] = 135400,
        [VelLogReason.QUEST_EXPIRED_REMOVE] = 135410,
        [VelLogReason.QUEST_REMOVED] = 135420,
        [VelLogReason.QUEST_AUTO_ACCEPTED] = 135440,
        [VelLogReason.QUEST_TASK_COMPLETE] = 135180,
        [VelLogReason.QUEST_TASK_REMOVED] = 135430,
        [VelLogReason.CLAN_CREATE] = 27002,
        [VelLogReason.CLAN_JOIN] = 27005,
        [VelLogReason.CLAN_KICK] = 27006,
        [VelLogReason.CLAN_PROMOTE] = 27007,
        [VelLogReason.CLAN_LEAVE] = 27001,
        [VelLogReason.PACKAGE_BUY_COMPLETE] = 1610,
        [VelLogReason.PACKAGE_BUY_FAIL] = 1620,
        [VelLogReason.PACKAGE_BUY_INSUFFICIENT] = 1630,
        [VelLogReason.PACKAGE_BUY_START] = 1600,
        [VelLogReason.PAYMENT_BUY_COMPLETE] = 1170,
        [VelLogReason.PAYMENT_BUY_FIRSTTIME] = 1180,
        [VelLogReason.PAYMENT_SUPPORT_SUCCESS] = 300400,
        [VelLogReason.PAYMENT_SUPPORT_FAIL] = 300401,
        [VelLogReason.SESSION_PERIOD] = 300100,
        [VelLogReason.SESSION_END] = 300101,
        [VelLogReason.IDFA_REQUEST] = 200858,
        [VelLogReason.IDFA_RESPONSE] = 200859,
        [VelLogReason.PACKAGE_BUY_COMPLETE_FREE] = 1611,
        [VelLogReason.PACKAGE_BUY_COMPLETE_INGAME] = 1612,
    }.ToFrozenDictionary();
}
