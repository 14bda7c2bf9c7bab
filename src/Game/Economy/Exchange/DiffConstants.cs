namespace BrindleCove.Game.Economy.Exchange;

/// <summary>How the log names what an exchange changed. Items with ids of their own begin at a base number.</summary>
public static class DiffConstants
{
    public const int None = 0;
    public const int Coin = 1;
    public const int Level = 2;
    public const int Gem = 3;
    public const int Energy = 4;
    public const int MaxEnergy = 5;
    public const int Experience = 6;
    public const int EventToken = 7;
    public const int GoldPassEventScore = 8;
    public const int LeaderboardScore = 9;
    public const int SlotToken = 10;
    public const int MergeEnergy = 11;
    public const int ResourceItem = 100;
    public const int Dynamite = 200;
    public const int EncounterPotion = 201;
    public const int GoldPass = 400;
    public const int TournamentScore = 800;
    public const int Avatar = 2_000;

    /// <summary>Resource items are logged from here on, each with a number of its own.</summary>
    public const int FirstResourceItem = 100_000;

    public const int DecorationItem = 200_000;
}
