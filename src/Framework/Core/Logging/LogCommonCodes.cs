/*
 * Translates log reasons into the numeric ids under which they are logged. The table is filled
 * once, when the class is initialised, and then frozen, so it can be read from several threads
 * without a lock and can't be extended at run time. Each entry pairs a reason with the constant of
 * the same name in VelLogConstants, which holds the number itself.
 */
using System.Collections.Frozen;

namespace BrindleCove.Framework.Core.Logging;

/// <summary>
/// A new reason gets its own id only once it has a line here as well as its constant. Look reasons
/// up with TryGetValue, because the indexer throws KeyNotFoundException for one that isn't listed.
/// Take care when copying a line: the initialiser assigns by key, so a reason listed twice raises
/// no error and the later line wins. If QUEST_COMPLETE stood there again with the constant of
/// QUEST_EXPIRED, completed quests would be logged as expired ones.
/// </summary>
public static class LogCommonCodes
{
    /// <summary>Reasons that aren't here are logged with id 0 and their name.</summary>
    public static readonly IReadOnlyDictionary<VelLogReason, int> VelReasonCodes = new Dictionary<VelLogReason, int>
    {
        [VelLogReason.USER_CREATE] = VelLogConstants.USER_CREATE,
        [VelLogReason.RETURNING_USER] = VelLogConstants.RETURNING_USER,
        [VelLogReason.FRIEND_ADD] = VelLogConstants.FRIEND_ADD,
        [VelLogReason.FRIEND_REMOVE_COMPLETE] = VelLogConstants.FRIEND_REMOVE_COMPLETE,
        [VelLogReason.GAME_PAUSE] = VelLogConstants.GAME_PAUSE,
        [VelLogReason.GAME_RESUME] = VelLogConstants.GAME_RESUME,
        [VelLogReason.ACHIEVEMENT_COMPLETE_FIRST] = VelLogConstants.ACHIEVEMENT_COMPLETE_FIRST,
        [VelLogReason.ACHIEVEMENT_COMPLETE_SECOND] = VelLogConstants.ACHIEVEMENT_COMPLETE_SECOND,
        [VelLogReason.ACHIEVEMENT_COMPLETE_THIRD] = VelLogConstants.ACHIEVEMENT_COMPLETE_THIRD,
        [VelLogReason.ACHIEVEMENT_REMOVED] = VelLogConstants.ACHIEVEMENT_REMOVED,
        [VelLogReason.QUEST_ACTIVATED] = VelLogConstants.QUEST_ACTIVATED,
        [VelLogReason.QUEST_COMPLETE] = VelLogConstants.QUEST_COMPLETE,
        [VelLogReason.QUEST_EXPIRED] = VelLogConstants.QUEST_EXPIRED,
        [VelLogReason.QUEST_EXPIRED_REMOVE] = VelLogConstants.QUEST_EXPIRED_REMOVE,
        [VelLogReason.QUEST_REMOVED] = VelLogConstants.QUEST_REMOVED,
        [VelLogReason.QUEST_AUTO_ACCEPTED] = VelLogConstants.QUEST_AUTO_ACCEPTED,
        [VelLogReason.QUEST_TASK_COMPLETE] = VelLogConstants.QUEST_TASK_COMPLETE,
        [VelLogReason.QUEST_TASK_REMOVED] = VelLogConstants.QUEST_TASK_REMOVED,
        [VelLogReason.CLAN_CREATE] = VelLogConstants.CLAN_CREATE,
        [VelLogReason.CLAN_JOIN] = VelLogConstants.CLAN_JOIN,
        [VelLogReason.CLAN_KICK] = VelLogConstants.CLAN_KICK,
        [VelLogReason.CLAN_PROMOTE] = VelLogConstants.CLAN_PROMOTE,
        [VelLogReason.CLAN_LEAVE] = VelLogConstants.CLAN_LEAVE,
        [VelLogReason.PACKAGE_BUY_COMPLETE] = VelLogConstants.PACKAGE_BUY_COMPLETE,
        [VelLogReason.PACKAGE_BUY_FAIL] = VelLogConstants.PACKAGE_BUY_FAIL,
        [VelLogReason.PACKAGE_BUY_INSUFFICIENT] = VelLogConstants.PACKAGE_BUY_INSUFFICIENT,
        [VelLogReason.PACKAGE_BUY_START] = VelLogConstants.PACKAGE_BUY_START,
        [VelLogReason.PAYMENT_BUY_COMPLETE] = VelLogConstants.PAYMENT_BUY_COMPLETE,
        [VelLogReason.PAYMENT_BUY_FIRSTTIME] = VelLogConstants.PAYMENT_BUY_FIRSTTIME,
        [VelLogReason.PAYMENT_SUPPORT_SUCCESS] = VelLogConstants.PAYMENT_SUPPORT_SUCCESS,
        [VelLogReason.PAYMENT_SUPPORT_FAIL] = VelLogConstants.PAYMENT_SUPPORT_FAIL,
        [VelLogReason.SESSION_PERIOD] = VelLogConstants.SESSION_PERIOD,
        [VelLogReason.SESSION_END] = VelLogConstants.SESSION_END,
        [VelLogReason.IDFA_REQUEST] = VelLogConstants.IDFA_REQUEST,
        [VelLogReason.IDFA_RESPONSE] = VelLogConstants.IDFA_RESPONSE,
        [VelLogReason.PACKAGE_BUY_COMPLETE_FREE] = VelLogConstants.PACKAGE_BUY_COMPLETE_FREE,
        [VelLogReason.PACKAGE_BUY_COMPLETE_INGAME] = VelLogConstants.PACKAGE_BUY_COMPLETE_INGAME,
    }.ToFrozenDictionary();
}
