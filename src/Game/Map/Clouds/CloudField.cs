namespace BrindleCove.Game.Map.Clouds;

/// <summary>The places of single clouds on a map: one every three cells, from back to front.</summary>
internal sealed class CloudField
{
    private const int Spacing = 3;

    private readonly List<CloudPlace> _places = [];
    private CloudPlace[] _grid = [];
    private int _columns;

    public IReadOnlyList<CloudPlace> Places => _places;

    public void Lay(RectI cloudRect)
    {
        _places.Clear();
        _columns = (cloudRect.Width + Spacing - 1) / Spacing;
        for (var y = cloudRect.Y; y < cloudRect.YMax; y += Spacing)
        {
            for (var x = cloudRect.X; x < cloudRect.XMax; x += Spacing) _places.Add(new(new(x + 1, y + 1)));
        }

        _grid = [.. _places];
        _places.Sort((a, b) => (b.Cell.X + b.Cell.Y).CompareTo(a.Cell.X + a.Cell.Y) is not 0 and var order ? order : a.Cell.X.CompareTo(b.Cell.X));
    }

    /// <summary>The fog as it is now. What it was before stays known until <see cref="Settle"/>.</summary>
    public void Spread(Func<Vector2I, bool> isFoggy)
    {
        foreach (var place in _places) place.IsFoggy = isFoggy(place.Cell);
        for (var i = 0; i < _grid.Length; i++) _grid[i].IsDeep = IsFoggyAround(i % _columns, i / _columns);
    }

    public void Settle()
    {
        foreach (var place in _places) (place.WasFoggy, place.WasDeep) = (place.IsFoggy, place.IsDeep);
    }

    private bool IsFoggyAround(int column, int row)
    {
        for (var y = row - 1; y <= row + 1; y++)
        {
            for (var x = column - 1; x <= column + 1; x++)
            {
                if (x < 0 || y < 0 || x >= _columns || (y * _columns) + x >= _grid.Length || !_grid[(y * _columns) + x].IsFoggy) return false;
            }
        }

        return true;
    }
}
