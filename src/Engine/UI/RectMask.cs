using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>Cuts off what lies outside its rectangle, for the eye and for touches.</summary>
public class RectMask : Component
{
    /// <summary>Draws the edges inwards; negative values let things stand out.</summary>
    public Insets Padding { get; set; }

    /// <summary>Rounds the corners.</summary>
    public float CornerRadius { get; set; }
}
