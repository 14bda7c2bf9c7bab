/*
 * Gives fixed numbers from 320000 to 320024 as compile-time constants. LogNameHelper doesn't read
 * this class, so an id known only here is shown as its number.
 */
namespace BrindleCove.Framework.Core.Logging;

/// <summary>Ids of what the merge game logs.</summary>
public static class MiniGameLogConstants
{
    public const int MINI_GAME_START = 320000;
    public const int MINI_GAME_ITEM_CREATE = 320001;
    public const int MINI_GAME_QUEST_CREATE = 320002;
    public const int MINI_GAME_QUEST_COMPLETE = 320003;
    public const int MINI_GAME_MERGE_COMPLETE = 320004;
    public const int MINI_GAME_BONUS_REWARD = 320005;
    public const int MINI_GAME_QUIT = 320006;
    public const int MINI_GAME_ENERGY_BUY = 320007;
    public const int MINI_GAME_ITEM_DELETE = 320008;
    /// <summary>
    /// The numbering has gaps, 320009 before this one for instance, so an id can't be worked out
    /// from its position.
    /// </summary>
    public const int MINI_GAME_ENERGY_BUY_PAYMENT_CLICK = 320010;
    public const int MINI_GAME_ENERGY_BUY_CASH_CLICK = 320011;
    public const int MINI_GAME_DRINK_QUEST_FAIL = 320013;
    public const int MINI_GAME_ENERGY_AD_REWARD = 320019;
    public const int MINI_GAME_ENERGY_COLLECTED = 320022;
    public const int MINI_GAME_CASH_COLLECTED = 320023;
    public const int MINI_GAME_COIN_COLLECTED = 320024;
}
