namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// The fog in blocks of 2 x 2 cells. A tile lies across the corner of four blocks; which of them are under fog decides what it
/// shows.
/// </summary>
internal sealed class CloudTiles
{
    private const int BlockSize = 2;

    /// <summary>So many cells of a block must lie deep in the fog.</summary>
    private const int Threshold = 3;

    /// <summary>By the blocks under fog: 1 the tile's own, 2 above it, 4 to the right, 8 above that.</summary>
    private static readonly CloudPartType[] _partTypes =
    [
        CloudPartType.None, CloudPartType.CornerBottomLeft, CloudPartType.CornerTopLeft, CloudPartType.EdgeLeft,
        CloudPartType.CornerBottomRight, CloudPartType.EdgeBottom, CloudPartType.DoubleCornerTopLeft, CloudPartType.InvertCornerBottomLeft,
        CloudPartType.CornerTopRight, CloudPartType.DoubleCornerBottomLeft, CloudPartType.EdgeTop, CloudPartType.InvertCornerTopLeft,
        CloudPartType.EdgeRight, CloudPartType.InvertCornerBottomRight, CloudPartType.InvertCornerTopRight, CloudPartType.Fill,
    ];

    private RectI _cloudRect;
    private int _columns;
    private bool[] _blocks = [];

    public void Count(RectI cloudRect, Func<Vector2I, bool> isInner)
    {
        var (columns, rows) = ((cloudRect.Width + 1) / BlockSize, (cloudRect.Height + 1) / BlockSize);
        if (_blocks.Length != columns * rows) _blocks = new bool[columns * rows];
        (_cloudRect, _columns) = (cloudRect, columns);
        for (var i = 0; i < _blocks.Length; i++)
        {
            var inner = 0;
            foreach (var cell in new RectI(
                cloudRect.X + (i % columns * BlockSize), cloudRect.Y + (i / columns * BlockSize), BlockSize, BlockSize))
            {
                if (isInner(cell)) inner++;
            }

            _blocks[i] = inner >= Threshold;
        }
    }

    /// <summary>
    /// Where the fog is thick enough to touch, a rectangle for each row of tiles that hangs together. At its rim one sees things,
    /// and what one sees one can touch.
    /// </summary>
    public Rect[] ThickAreas()
    {
        var areas = new List<Rect>();
        for (var row = 0; row * _columns < _blocks.Length; row++)
        {
            for (var start = 0; start < _columns; start++)
            {
                var end = start;
                while (end < _columns && IsThick(end, row)) end++;
                if (end == start) continue;
                areas.Add(new(MiddleOf(start, _cloudRect.X), MiddleOf(row, _cloudRect.Y), (end - start) * BlockSize, BlockSize));
                start = end;
            }
        }

        return [.. areas];

        // A tile lies round the corner where its four blocks meet.
        static int MiddleOf(int block, int first) => first + (block * BlockSize) + (BlockSize / 2);
    }

    private bool IsThick(int x, int y) => GetCloudPartType(x, y) == CloudPartType.Fill;

    /// <summary>What the tile shows that reaches from the middle of this block to the middle of the one diagonally above.</summary>
    private CloudPartType GetCloudPartType(int x, int y) =>
        _partTypes[(Passes(x, y) ? 1 : 0) | (Passes(x, y + 1) ? 2 : 0) | (Passes(x + 1, y) ? 4 : 0) | (Passes(x + 1, y + 1) ? 8 : 0)];

    private bool Passes(int x, int y) =>
        x >= 0 && x < _columns && y >= 0 && (y * _columns) + x < _blocks.Length && _blocks[(y * _columns) + x];
}
