namespace BrindleCove.Game.Map.Items;

/// <summary>How an item is shown.</summary>
public enum MapItemViewState
{
    Normal = 0,

    /// <summary>Pale, at the edge of the fog.</summary>
    Ghost = 1,

    /// <summary>A shape above the fog.</summary>
    Foggy = 2,

    /// <summary>Being cleared.</summary>
    Removing = 3,
}
