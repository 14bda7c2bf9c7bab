namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>Cells that are coloured, with a word in their middle.</summary>
/// <param name="IsFrame">Only their edge is drawn.</param>
public readonly record struct GizmoToDraw(RectI Cells, Color Color, string Text = "", bool IsFrame = false)
{
    public static GizmoToDraw On(Vector2I cell, Color color, string text) => new(new(cell.X, cell.Y, 1, 1), color, text);
}

/// <summary>Something about an island that can be drawn over it.</summary>
/// <param name="Name">In the list.</param>
public sealed record LayerGizmo(string Name, Func<IEnumerable<GizmoToDraw>> Marks);
