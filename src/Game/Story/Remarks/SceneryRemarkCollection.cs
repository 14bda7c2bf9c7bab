using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>What is said of things that are painted into the ground.</summary>
[ContentTable("SceneryRemarks")]
public sealed class SceneryRemarkCollection
{
    public List<SceneryRemark> Remarks { get; set; } = [];
}

/// <summary>A word about one of them.</summary>
public sealed class SceneryRemark
{
    public string MapIndex { get; set; } = "";

    /// <summary>On the ground behind the middle of its picture, in cells.</summary>
    public Vector2 Place { get; set; }

    /// <summary>A click so far from there still means it, in cells.</summary>
    public float Reach { get; set; }
    public string TranslationKey { get; set; } = "";
}
