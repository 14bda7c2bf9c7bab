namespace BrindleCove.Game.Map.Clouds;

/// <summary>The places of single clouds on a map: one every three cells, from back to front.</summary>
internal sealed class CloudField
{
    private const int Spacing = 3;

    /// <summary>Places beyond the fog's rectangle. Land may end a little outside it, and the fog shouldn't end before.</summary>
    private const int PlacesAround = 2;

    private const int PlacesForSwell = 7;

    /// <summary>Cells of sea on each side, more than anybody ever sees.</summary>
    private const int Sea = 1000;

    /// <summary>In cells.</summary>
    private const int MarginOfItems = 2;

    /// <summary>So few clouds alone over open land look forgotten. What they hide is simply not there yet.</summary>
    private const int MostLost = 12;

    private readonly List<CloudPlace> _places = [];
    private readonly List<int> _group = [];
    private readonly HashSet<int> _grouped = [];
    private readonly List<RectI> _openAreas = [];
    private readonly List<RectI> _openLand = [];
    private CloudPlace[] _grid = [];
    private RectI _cloudRect;
    private int _columns;

    public IReadOnlyList<CloudPlace> Places => _places;

    /// <summary>Where no cloud hangs, and the sea round the field, where none ever does.</summary>
    public IReadOnlyList<RectI> OpenAreas => _openAreas;

    /// <summary>Open places on which anything stands, or stood, and bare land from which the last fog has gone.</summary>
    public IReadOnlyList<RectI> OpenLand => _openLand;

    public void Lay(RectI cloudRect)
    {
        _places.Clear();
        _openAreas.Clear();
        _openLand.Clear();
        _cloudRect = cloudRect;
        _columns = PlacesAlong(cloudRect.Width);
        for (var i = 0; i < _columns * PlacesAlong(cloudRect.Height); i++)
        {
            var (x, y) = ((i % _columns) - PlacesAround, (i / _columns) - PlacesAround);
            _places.Add(new(new(cloudRect.X + (x * Spacing) + 1, cloudRect.Y + (y * Spacing) + 1), BearsSwell(x, y)));
        }

        _grid = [.. _places];
        _places.Sort((a, b) => (b.Cell.X + b.Cell.Y)
            .CompareTo(a.Cell.X + a.Cell.Y) is not 0 and var order ? order : a.Cell.X.CompareTo(b.Cell.X));
    }

    /// <summary>The fog as it is now. What it was before stays known until <see cref="Settle"/>.</summary>
    /// <param name="clouds">How far one can see.</param>
    /// <param name="isLand">Asked where the fog has gone for good. None: it hangs.</param>
    public void Spread(CloudsModel clouds, Func<Vector2I, bool>? isLand = null)
    {
        _openLand.Clear();
        // Things are wider than their cells, and clouds rise over what stands behind them.
        foreach (var place in _places)
            place.IsFoggy = !clouds.clearPositions.Overlaps(place.Area()) && !clouds.ShowsItem(place.Area(MarginOfItems));
        LiftLostClouds();
        for (var distance = 1; distance <= PlacesAround; distance++) SpreadOutside(distance);
        if (isLand != null) Lift(isLand);
        for (var i = 0; i < _grid.Length; i++)
        {
            var (column, row) = (i % _columns, i / _columns);
            _grid[i].IsDeep = IsFoggyAround(column, row);
        }

        FindOpenAreas();
        foreach (var place in _places)
            if (!place.IsFoggy && clouds.ShowsItem(place.Area())) _openLand.Add(new(place.Cell.X, place.Cell.Y, 1, 1));
    }

    public bool Covers(Vector2I cell)
    {
        var (column, row) = (((cell.X - _cloudRect.X) / Spacing) + PlacesAround, ((cell.Y - _cloudRect.Y) / Spacing) + PlacesAround);
        for (var y = Math.Max(0, row - 1); y <= row + 1; y++)
        {
            for (var x = Math.Max(0, column - 1); x <= Math.Min(column + 1, _columns - 1); x++)
                if ((y * _columns) + x < _grid.Length && _grid[(y * _columns) + x].Covers(cell)) return true;
        }

        return false;
    }

    /// <summary>A cloud hangs over this place now. Between two of them the nearer one counts.</summary>
    public bool IsFoggyOver(Vector2 place)
    {
        var (x, y) = ((place.X - _cloudRect.X) / Spacing, (place.Y - _cloudRect.Y) / Spacing);
        return IsFoggyAt((int)MathF.Floor(x) + PlacesAround, (int)MathF.Floor(y) + PlacesAround);
    }

    /// <summary>Where clouds hang now, a rectangle for each row of them that hangs together.</summary>
    public Rect[] FindFoggyAreas()
    {
        var areas = new List<Rect>();
        for (var i = 0; i < _grid.Length; i++)
        {
            if (!_grid[i].IsFoggy) continue;
            var first = i;
            while ((i + 1) % _columns != 0 && _grid[i + 1].IsFoggy) i++;
            var (x, y) = _grid[first].Cell - Vector2I.One; // the cell is in the middle of its place
            areas.Add(new(x, y, (i + 1 - first) * Spacing, Spacing));
        }

        return [.. areas];
    }

    /// <summary>In cells. Very far if there is none.</summary>
    public float DistanceToOpenLand(Vector2 place)
    {
        var least = float.MaxValue;
        foreach (var land in _openLand) least = Math.Min(least, Vector2.DistanceSquared(place, land.Position.ToVector2()));
        return MathF.Sqrt(least);
    }

    public void Settle()
    {
        foreach (var place in _places) (place.WasFoggy, place.WasDeep) = (place.IsFoggy, place.IsDeep);
    }

    private void Lift(Func<Vector2I, bool> isLand)
    {
        foreach (var place in _places.Where(place => place.IsFoggy))
        {
            place.IsFoggy = false;
            if (isLand(place.Cell)) _openLand.Add(new(place.Cell.X, place.Cell.Y, 1, 1));
        }
    }

    /// <summary>One place in so many, each row shifted against the last one, so that no lines show.</summary>
    private static bool BearsSwell(int x, int y) => (x + (3 * y)) % PlacesForSwell == 0;

    private static int PlacesAlong(int cells) => cells == 0 ? 0 : ((cells + Spacing - 1) / Spacing) + (2 * PlacesAround);

    /// <summary>From the middle of one open place to that of the next, because clouds hang over their neighbours.</summary>
    private void FindOpenAreas()
    {
        const int one = 1, toNext = Spacing + 1;
        _openAreas.Clear();
        if (_grid.Length == 0) return;
        var rows = _grid.Length / _columns;
        for (var i = 0; i < _grid.Length; i++)
        {
            if (!IsOpen(i % _columns, i / _columns)) continue;
            var (cell, column, row) = (_grid[i].Cell, i % _columns, i / _columns);
            var (right, up) = (IsOpen(column + 1, row), IsOpen(column, row + 1));
            var isWide = right && up && IsOpen(column + 1, row + 1);
            _openAreas.Add(new(cell.X, cell.Y, right ? toNext : one, isWide ? toNext : one));
            if (up && !isWide) _openAreas.Add(new(cell.X, cell.Y, one, toNext));
        }

        var ((x, y), (endX, endY)) = (_grid[0].Cell, _grid[^1].Cell + Vector2I.One);
        _openAreas.Add(new(x - Sea, y - Sea, Sea, endY - y + (2 * Sea)));
        _openAreas.Add(new(endX, y - Sea, Sea, endY - y + (2 * Sea)));
        _openAreas.Add(new(x, y - Sea, endX - x, Sea));
        _openAreas.Add(new(x, endY, endX - x, Sea));

        bool IsOpen(int column, int row) => column < _columns && row < rows && !_grid[(row * _columns) + column].IsFoggy;
    }

    private void LiftLostClouds()
    {
        _grouped.Clear();
        for (var i = 0; i < _grid.Length; i++)
        {
            if (!_grid[i].IsFoggy || !_grouped.Add(i)) continue;
            FindGroup(i);
            if (_group.Count > MostLost) continue;
            foreach (var place in _group) _grid[place].IsFoggy = false;
        }
    }

    /// <summary>All clouds that hang together with this one.</summary>
    private void FindGroup(int first)
    {
        _group.Clear();
        _group.Add(first);
        for (var i = 0; i < _group.Count; i++)
        {
            var (column, row) = (_group[i] % _columns, _group[i] / _columns);
            for (var y = Math.Max(0, row - 1); y <= Math.Min(row + 1, (_grid.Length / _columns) - 1); y++)
            {
                for (var x = Math.Max(0, column - 1); x <= Math.Min(column + 1, _columns - 1); x++)
                    if (_grid[(y * _columns) + x].IsFoggy && _grouped.Add((y * _columns) + x)) _group.Add((y * _columns) + x);
            }
        }
    }

    /// <summary>Beyond the rectangle the fog lies only before a broad front of it, and so ends round.</summary>
    private void SpreadOutside(int distance)
    {
        for (var i = 0; i < _grid.Length; i++)
        {
            var (column, row) = (i % _columns, i / _columns);
            if (DistanceOutside(column, row) == distance)
                _grid[i].IsFoggy = IsFoggyAround(column, row, (x, y) => DistanceOutside(x, y) == distance - 1);
        }
    }

    private int DistanceOutside(int column, int row)
    {
        var rows = _grid.Length / _columns;
        return Math.Max(
            Math.Max(PlacesAround - column, column - (_columns - 1 - PlacesAround)),
            Math.Max(Math.Max(PlacesAround - row, row - (rows - 1 - PlacesAround)), 0));
    }

    private bool IsFoggyAt(int column, int row) =>
        column >= 0 && row >= 0 && column < _columns && (row * _columns) + column < _grid.Length
            && _grid[(row * _columns) + column].IsFoggy;

    private bool IsFoggyAround(int column, int row, Func<int, int, bool>? counts = null)
    {
        for (var y = row - 1; y <= row + 1; y++)
        {
            for (var x = column - 1; x <= column + 1; x++)
            {
                if (counts?.Invoke(x, y) == false) continue;
                if (!IsFoggyAt(x, y)) return false;
            }
        }

        return true;
    }
}
