using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Tells the group above how much room this object wants. Below 0: as its contents say.</summary>
public class LayoutElement : Component
{
    /// <summary>The group leaves this object where it is.</summary>
    public bool Ignore { get; set; }

    public float MinWidth { get; set; } = -1;
    public float MinHeight { get; set; } = -1;
    public float PreferredWidth { get; set; } = -1;
    public float PreferredHeight { get; set; } = -1;
    public float FlexibleWidth { get; set; } = -1;
    public float FlexibleHeight { get; set; } = -1;
}
