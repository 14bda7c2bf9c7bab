namespace BrindleCove.Game.Common.Features;

/// <summary>The tools that run in the place of the usual play, as the options of the program name them.</summary>
public static class DesignerTool
{
    public const string Design = "design";
    public const string Scenes = "scenes";

    /// <summary>The same, beginning with the islands to choose from: the option "scenes" without an island.</summary>
    public const string Islands = "islands";

    /// <summary>The real game, at the first quest of an island.</summary>
    public const string PlayTest = "play-test";

    /// <summary>Everybody, and what they can do.</summary>
    public const string People = "people";

    /// <summary>Rewards on their way to their counters.</summary>
    public const string Flight = "flight";
}
