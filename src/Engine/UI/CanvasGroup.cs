using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>Fades, locks or opens up everything below it.</summary>
public class CanvasGroup : Component
{
    /// <summary>At 0 nothing is drawn, but touches are still taken.</summary>
    public float Alpha { get; set; } = 1;

    public bool Interactable { get; set; } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool BlocksTouches { get; set; } = true;

    public bool IgnoresParents { get; set; }
}
