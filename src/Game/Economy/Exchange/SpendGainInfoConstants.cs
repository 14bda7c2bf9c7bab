namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Keys of what a transaction says about itself.</summary>
public static class SpendGainInfoConstants
{
    /// <summary>The map item that was worked on.</summary>
    public const string MAP_ITEM = "MapItem";
}
