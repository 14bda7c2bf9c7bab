namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The building on the home island in which the table stands.</summary>
public static class NetLoft
{
    public const string SubType = "NetLoft";
}
