/*
 * Sets out how the board reports actions, changes of amounts and free text to the host's log, and
 * the numbers that go with them. An action id says what was done; for a change, a second id says
 * which amount it touched. Both sets are plain int constants, so the compiler doesn't notice when
 * one is passed in place of the other.
 */
namespace BrindleCove.MergeGame.Gateways;

public interface ILogGateway : IGatewayModule
{
    /// <param name="actionId">One of <see cref="MiniGameLogConstants"/>.</param>
    /// <param name="itemId">What it was done with. The merge board always says 0.</param>
    void LogAction(int actionId, int itemId);
    /// <summary>
    /// The diffType is one of MiniGameDiffConstants. LogGatewayModule writes diff as the change and
    /// current as the amount reached, and leaves out level and itemId.
    /// </summary>
    void LogDiff(int actionId, int diffType, int diff, int current, int level, int itemId);
    /// <summary>
    /// LogGatewayModule writes only logContent; the class and method names are dropped there.
    /// </summary>
    void SendLogEvent(string logContent, string className, string methodName);
}

/// <summary>Ids of what small games log.</summary>
public static class MiniGameLogConstants
{
    /// <summary>
    /// The ids have gaps, such as 320009 and 320012, so none can be worked out by counting on from
    /// another.
    /// </summary>
    public const int MINI_GAME_START = 320000;
    public const int MINI_GAME_ITEM_CREATE = 320001;
    public const int MINI_GAME_QUEST_CREATE = 320002;
    public const int MINI_GAME_QUEST_COMPLETE = 320003;
    public const int MINI_GAME_MERGE_COMPLETE = 320004;
    public const int MINI_GAME_BONUS_REWARD = 320005;
    public const int MINI_GAME_QUIT = 320006;
    public const int MINI_GAME_ENERGY_BUY = 320007;
    public const int MINI_GAME_ITEM_DELETE = 320008;
    public const int MINI_GAME_ENERGY_BUY_PAYMENT_CLICK = 320010;
    public const int MINI_GAME_ENERGY_BUY_CASH_CLICK = 320011;
    public const int MINI_GAME_DRINK_QUEST_FAIL = 320013;
    public const int MINI_GAME_ENERGY_AD_REWARD = 320019;
    public const int MINI_GAME_ENERGY_COLLECTED = 320022;
    public const int MINI_GAME_CASH_COLLECTED = 320023;
    public const int MINI_GAME_COIN_COLLECTED = 320024;
}

/// <summary>What a logged change was a change of.</summary>
public static class MiniGameDiffConstants
{
    public const int None = 0;
    public const int Cash = 1;
    public const int Coin = 2;
    public const int XP = 3;
    public const int Level = 4;
    public const int SpeedUp1hSauce = 5;
    public const int SpeedUp8hSauce = 6;
    public const int MagicSauce = 7;
    public const int WholesaleSauce = 8;
    public const int GreenVoucher = 9;
    public const int BlueVoucher = 10;
    public const int OrangeVoucher = 11;
    public const int RedVoucher = 12;
    public const int PurpleVoucher = 13;
    public const int Item = 14;
    public const int YellowVoucher = 15;
    public const int ChestKeyToken = 16;
    public const int Favor = 17;
    /// <summary>
    /// The twelve collectibles lie in one run, number n at 17 + n: the first is 18, the twelfth 29.
    /// </summary>
    public const int Collectible1 = 18;
    public const int Collectible2 = 19;
    public const int Collectible3 = 20;
    public const int Collectible4 = 21;
    public const int Collectible5 = 22;
    public const int Collectible6 = 23;
    public const int Collectible7 = 24;
    public const int Collectible8 = 25;
    public const int Collectible9 = 26;
    public const int Collectible10 = 27;
    public const int Collectible11 = 28;
    public const int Collectible12 = 29;
    public const int PartyMaxCombo = 30;
    public const int PartyBalloonPopped = 31;
    public const int PartyCelebritiesCaught = 32;
    public const int GoldenFavor = 33;
    public const int EventToken = 34;
    public const int Food = 35;
    public const int Energy = 36;
    public const int WelcomeCake = 37;
    public const int InvisibleCake = 38;
    public const int RainbowDiscoCake = 39;
}
