using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Arrows that stay over things which call for a tap. Each has one at most.</summary>
public interface IStationaryGuideManager
{
    /// <summary>Nothing changes if it has this arrow already.</summary>
    /// <param name="mapItem">What it points at.</param>
    /// <param name="template">The arrow.</param>
    /// <param name="onClick">Called when the arrow itself is tapped.</param>
    /// <param name="worldPosition">Where it hangs; none: over the item.</param>
    void AddStationaryGuide(MapItem mapItem, ITemplate template, Action? onClick = null, Vector3? worldPosition = null);
    void RemoveStationaryGuide(MapItem mapItem);
}
