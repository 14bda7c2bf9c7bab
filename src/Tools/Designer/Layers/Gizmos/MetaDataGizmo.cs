namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>The remarks of one kind. A text that goes on in the next cell isn't repeated.</summary>
internal static class MetaDataGizmo
{
    private static readonly Color TextColor = new(0, 0, 1, 1);

    public static IEnumerable<GizmoToDraw> Of(MetaTilemapLayer layer)
    {
        var texts = layer.GetAllMetas().ToDictionary(meta => meta.Key, meta => string.Join(", ", meta.Value.Data));
        foreach (var (cell, text) in texts)
        {
            var (left, below) = (cell + new Vector2I(-1, 0), cell + new Vector2I(0, -1));
            var goesOn = texts.GetValueOrDefault(left) == text || texts.GetValueOrDefault(below) == text;
            yield return GizmoToDraw.On(cell, TextColor, goesOn ? "" : text);
        }
    }
}
