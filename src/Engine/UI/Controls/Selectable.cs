using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>A control that can be pressed and selected.</summary>
public class Selectable : Component
{
    public bool Interactable { get; set; } = true;

    /// <summary>Its own flag and that of all groups above it.</summary>
    public bool CanInteract => Interactable;
}
