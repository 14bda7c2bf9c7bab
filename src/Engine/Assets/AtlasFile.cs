namespace BrindleCove.Engine.Assets;

/// <summary>The description of an atlas: its pictures and where each sprite lies on them.</summary>
public sealed record AtlasFile(IReadOnlyList<string> Pages, IReadOnlyDictionary<string, AtlasSprite> Sprites)
{
    /// <summary>
    /// So many pages, from the first one on, stay once they have been read. Each of the others is read when somebody draws it, and goes
    /// when nobody has done so for a while. None: all stay.
    /// </summary>
    public int? Kept { get; init; }
}

/// <param name="Page">Index into the pages.</param>
/// <param name="Rect">x, y, width, height in pixels of the page, y from its upper edge.</param>
/// <param name="Pivot">x and y as parts of the size, from the lower left corner. May lie outside the sprite.</param>
/// <param name="Border">Left, top, right, bottom in pixels of the page: what a nine-slice doesn't stretch.</param>
/// <param name="PixelsPerUnit">Pixels of the page for one unit of the world, or of the interface.</param>
public sealed record AtlasSprite(int Page, int[] Rect, float[] Pivot, float[] Border, float PixelsPerUnit)
{
    /// <summary>How it moves by itself, by the name of a <see cref="Graphics.Motion"/>.</summary>
    public string? Motion { get; init; }

    /// <summary>The corners of what is painted, x and y in turn, in units of the world from the pivot, y upwards.</summary>
    public float[]? Outline { get; init; }

    /// <summary>Where in the sprite there is paint; see <see cref="PaintedSquares"/>.</summary>
    public string? Painted { get; init; }

    /// <summary>Other sprites of the atlas that are drawn over it.</summary>
    public IReadOnlyList<AtlasPart>? Parts { get; init; }
}

/// <param name="Sprite">Its name.</param>
/// <param name="Place">x and y in units of the world from the pivot of the whole, y upwards.</param>
/// <param name="Scale">Its size.</param>
/// <param name="Right">If it lies on a wall that is seen from the side: what a unit to its own right becomes, x and y.</param>
public sealed record AtlasPart(string Sprite, float[] Place, float Scale, float[]? Right = null);
