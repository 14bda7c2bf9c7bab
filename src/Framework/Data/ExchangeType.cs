namespace BrindleCove.Framework.Data;

/// <summary>What an exchange moves. Plain numbers, because content and saves may hold types that this build doesn't know.</summary>
public static class ExchangeType
{
    /// <summary>Nothing: content says "no requirement" with it.</summary>
    public const int None = 0;

    public const int Level = 1;

    /// <summary>The sub-type is a <see cref="ScoreType"/>.</summary>
    public const int Score = 2;

    /// <summary>The sub-type is an item of the catalogue.</summary>
    public const int ResourceItem = 3;

    public const int PowerUp = 4;
    public const int GoldPass = 5;
    public const int DecorationItem = 6;
    public const int Avatar = 7;
    public const int Buff = 8;
}
