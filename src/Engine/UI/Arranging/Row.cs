namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children from left to right.</summary>
public class Row : LayoutGroup
{
    public float Spacing { get; set; }
}
