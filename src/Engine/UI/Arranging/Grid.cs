using System.Numerics;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children in rows of equal cells.</summary>
public class Grid : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }
}
