namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children from top to bottom.</summary>
public class Column : LayoutGroup
{
    public float Spacing { get; set; }
}
