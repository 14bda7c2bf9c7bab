namespace BrindleCove.Framework.Data;

/// <summary>The sub-types of <see cref="ExchangeType.Score"/>.</summary>
public static class ScoreType
{
    public const int Invalid = 0;
    public const int Coin = 1;
    public const int Gem = 2;
    public const int Energy = 3;
    public const int MaxEnergy = 4;
    public const int Experience = 5;
    public const int MaxFarmCount = 6;
    public const int EventToken = 7;
    public const int GoldPassEventScore = 8;
    public const int EnergyLeaderboardScore = 9;
    public const int SlotToken = 10;
    public const int MergeEnergy = 11;
    public const int TradeRaceScore = 12;
    public const int PeriodicQuestEventToken = 13;
}
