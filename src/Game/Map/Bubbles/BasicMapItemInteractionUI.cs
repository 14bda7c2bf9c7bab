using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The bubble over an item that can be cleared: says what it costs.</summary>
public class BasicMapItemInteractionUI : Component
{
    public MapItem MapItem { get; private set; } = null!; // set by Init
    public VisualState CurrentVisualState { get; private set; }
}
