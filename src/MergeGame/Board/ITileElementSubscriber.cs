namespace BrindleCove.MergeGame.Board;

/// <summary>Hears what happens to the things of the board.</summary>
public interface ITileElementSubscriber
{
    /// <summary>It was tapped or let go, or is what a merge has made. Empty ones are tapped, too.</summary>
    void OnMouseAction(TileElement element) { }

    /// <summary>The source is about to be merged into the other.</summary>
    void OnMergeAction(TileElement source, TileElement dest) { }

    /// <summary>It was used up.</summary>
    void OnDoubleClickAction(TileElement element) { }

    /// <summary>What is dragged can be merged into this one.</summary>
    void OnIntersectionAction(TileElement element) { }
}
