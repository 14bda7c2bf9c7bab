namespace BrindleCove.Game.Map.Bubbles;

/// <summary>How much a bubble wants to be seen.</summary>
public enum VisualState
{
    None = 0,
    Focused = 1,
    Unfocused = 2,
    Minimized = 3,
}
