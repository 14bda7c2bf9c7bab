using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Board;

/// <summary>A place on the board. It stays where it is; things move from one to the other.</summary>
public sealed class TileCell : Component
{
    public Point Position { get; internal set; }

    /// <summary>What lies here; an empty one if nothing does.</summary>
    public TileElement Item { get; internal set; } = null!; // set by the template

    // Set by the template.
    public SpriteRenderer Renderer { get; set; } = null!;
    public TileBackgroundController TileBackgroundController { get; set; } = null!;

    public bool IsEmpty => Item.SaveData == null;

    public void FillCell(int generatorId, bool isBubbleElement, Transform? source) => Item.Appear(generatorId, isBubbleElement, source);
    public void FillCellFixed(int definitionId) => Item.AppearFixed(definitionId);
}
