using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>What is said of things that are painted into the ground, and of animals.</summary>
[ContentTable("SceneryRemarks")]
public sealed class SceneryRemarkCollection
{
    public List<SceneryRemark> Remarks { get; set; } = [];
}

/// <summary>A word about one of them. Several about the same thing take turns.</summary>
public sealed class SceneryRemark
{
    public string MapIndex { get; set; } = "";

    /// <summary>On the ground behind the middle of its picture, in cells.</summary>
    public Vector2 Place { get; set; }

    /// <summary>A click so far from there still means it, in cells.</summary>
    public float Reach { get; set; }

    /// <summary>In place of the two: it is about this animal, wherever it is.</summary>
    public string Animal { get; set; } = "";

    /// <summary>Or about the painted woods of the island, if it has a reach only about those within it.</summary>
    public bool IsAboutWoods { get; set; }
    public string TranslationKey { get; set; } = "";

    /// <summary>A discovery: people come back to it as to an answer of the player's.</summary>
    public bool IsFind { get; set; }
}
