namespace BrindleCove.Game.Hud;

/// <summary>
/// Fits counters and buttons to the window: in a low one they are drawn larger than the rest, so that they can be read, and in a
/// narrow one the row of counters moves together. While some of them are hidden, the others close the gap: windows need the room.
/// </summary>
public sealed class HudFit : Component
{
    private const float FullHeight = 1080;
    private const float LowHeight = 720;
    private const float ScaleWhenLow = 1.2f;
    private const float LeftOfRow = 404;
    private const float RightOfRow = 272;
    private const float WidestGap = 84;
    private const float NarrowestGap = 50;
    private const float CloseSeconds = 0.2f;

    private readonly List<HudAreaBaseComponent> _row = [];
    private readonly List<HudAreaBaseComponent> _forward = [];

    /// <summary>All have their own places, whether or not the others are shown: a window has borrowed one, which can't make way.</summary>
    private bool _keepsPlaces;
    private int _shown; // a bit for each counter
    private float _fittedHeight;

    /// <summary>
    /// Puts a counter first in the row, where it hides the least of a window in front of which it will hang, and the next one last, on the
    /// other side of the title. They stay there, and the others come back beside them.
    /// </summary>
    public void BringForward(HudAreaBaseComponent counter)
    {
        if (_forward.Count == 0) _keepsPlaces = _row.Exists(other => other.IsLent);
        if (!_keepsPlaces && _row.Contains(counter) && !_forward.Contains(counter)) _forward.Add(counter);
        Fit();
    }

    /// <summary>
    /// All have their own places again. Only once none hangs in front of a window any more: it can't make way, and the next one would come
    /// to lie over it.
    /// </summary>
    public void PutAllBack()
    {
        _forward.Clear();
        _keepsPlaces = false;
        _shown = -1; // the row is placed anew
    }

    /// <summary>Adds a counter to the row at the upper edge.</summary>
    public void Add(HudAreaBaseComponent counter) => _row.Add(counter);

    protected override void OnEnable() => Fit();
    protected override void OnSizeChanged() => Fit();

    /// <summary>Places the row anew.</summary>
    public void Fit()
    {
        var layer = ((RectTransform)Transform.Parent!).Rect.Size;
        if (layer.X <= 0 || layer.Y <= 0) return;

        _fittedHeight = Screen.Size.Y;
        var rect = (RectTransform)Transform;
        var scale = FindScale(layer);
        rect.LocalScale = new(scale, scale, 1);
        rect.SetSize(layer / scale);
        PlaceRow(layer.X / scale, 0);
    }

    protected override void OnLateUpdate()
    {
        if (_fittedHeight != Screen.Size.Y) Fit(); // a window of the same shape leaves the layer as it was
        var shown = 0;
        for (var i = 0; i < _row.Count; i++)
            if (_row[i].IsShown()) shown |= 1 << i;
        if (shown == _shown) return;
        _shown = shown;
        PlaceRow(this.Rect().Rect.Width, CloseSeconds);
    }

    private float FindScale(Vector2 layer)
    {
        var lines = FullHeight * Screen.Size.Y / layer.Y; // a tall window draws everything as small as one that ends sooner
        var lowness = Math.Clamp((FullHeight - lines) / (FullHeight - LowHeight), 0, 1);
        return Math.Min(1 + ((ScaleWhenLow - 1) * lowness), layer.X / WidthWith(NarrowestGap));
    }

    private void PlaceRow(float width, float seconds)
    {
        var gap = Math.Clamp((width - WidthWith(0)) / Math.Max(1, _row.Count - 1), NarrowestGap, WidestGap);
        var closesGaps = !_keepsPlaces && _row.Exists(counter => counter.IsShown());
        var x = LeftOfRow;
        var last = _forward.ElementAtOrDefault(1);
        foreach (var counter in _forward.Union(_row))
        {
            if (counter == last) continue;
            // It gets its place when it comes back
            if (closesGaps && !counter.IsShown() && counter != _row[^1] && !_forward.Contains(counter)) continue;
            var size = counter.Rect().Rect.Width;
            if (!counter.IsLent) Move(counter.Rect(), x + (size / 2), seconds);
            x += size + gap;
        }

        if (last is { IsLent: false }) Move(last.Rect(), width - RightOfRow - (last.Rect().Rect.Width / 2), seconds);
    }

    private static void Move(RectTransform counter, float x, float seconds)
    {
        Tween.Kill(counter); // an older movement would go on, and end elsewhere
        var place = counter.AnchoredPosition with { X = x };
        if (seconds > 0) counter.AnchorTo(place, seconds).Eased(Ease.OutSine).On(counter);
        else counter.AnchoredPosition = place;
    }

    private float WidthWith(float gap)
    {
        var width = LeftOfRow + RightOfRow + (gap * (_row.Count - 1));
        foreach (var counter in _row) width += counter.Rect().Rect.Width;
        return width;
    }
}
