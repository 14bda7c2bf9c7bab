using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Merge.Content;

/// <summary>What lies on the table in each week.</summary>
[ContentTable("MergeEventCollection")]
public sealed class MergeEventDataCollection
{
    public List<MergeEventData> MergeEventDatas { get; set; } = [];
}

public sealed class MergeEventData
{
    /// <summary>Its first board, and the name by which locks know it.</summary>
    public string BoardId { get; set; } = "";

    /// <summary>The cascade track of the week.</summary>
    public string CascadeTrackId { get; set; } = "";

    /// <summary>What the button beside the board brings things from.</summary>
    public int GeneratorId { get; set; }
    public MergeEventTheme Theme { get; set; }

    /// <summary>The chains of the week. Orders and drop tables name them by their place in this list.</summary>
    public List<int> Recipes { get; set; } = [];
}

public enum MergeEventTheme
{
    Grass = 0,
    Ice = 1,
    Rock = 2,
    Earth = 3,
    Honey = 4,
    Cloud = 5,
    Sand = 6,
}
