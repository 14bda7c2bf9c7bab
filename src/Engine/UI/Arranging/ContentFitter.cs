using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Makes the rectangle as large as its contents want.</summary>
public class ContentFitter : Component
{
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; }
}
