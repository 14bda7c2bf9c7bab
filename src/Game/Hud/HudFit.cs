namespace BrindleCove.Game.Hud;

/// <summary>
/// Fits counters and buttons to the window: in a low one they are drawn larger than the rest, so that they can be read, and in a
/// narrow one the row of counters moves together.
/// </summary>
public sealed class HudFit : Component
{
    private const float FullHeight = 1080;
    private const float LowHeight = 720;
    private const float ScaleWhenLow = 1.2f;
    private const float LeftOfRow = 374;
    private const float RightOfRow = 170;
    private const float WidestGap = 84;
    private const float NarrowestGap = 50;

    private readonly List<HudAreaBaseComponent> _row = [];

    /// <summary>Adds a counter to the row at the upper edge.</summary>
    public void Add(HudAreaBaseComponent counter) => _row.Add(counter);

    protected override void OnEnable() => Fit();
    protected override void OnSizeChanged() => Fit();

    /// <summary>Places the row anew.</summary>
    public void Fit()
    {
        var layer = ((RectTransform)Transform.Parent!).Rect.Size;
        if (layer.X <= 0 || layer.Y <= 0) return;

        var rect = (RectTransform)Transform;
        var scale = FindScale(layer);
        rect.LocalScale = new(scale, scale, 1);
        rect.SetSize(layer / scale);
        PlaceRow(layer.X / scale);
    }

    private float FindScale(Vector2 layer)
    {
        var lowness = Math.Clamp((FullHeight - Screen.Size.Y) / (FullHeight - LowHeight), 0, 1);
        return Math.Min(1 + ((ScaleWhenLow - 1) * lowness), layer.X / WidthWith(NarrowestGap));
    }

    private void PlaceRow(float width)
    {
        var gap = Math.Clamp((width - WidthWith(0)) / Math.Max(1, _row.Count - 1), NarrowestGap, WidestGap);
        var x = LeftOfRow;
        foreach (var counter in _row)
        {
            var size = counter.Rect().Rect.Width;
            if (counter.Transform.Parent == Transform) // else a window has borrowed it
                counter.Rect().AnchoredPosition = counter.Rect().AnchoredPosition with { X = x + (size / 2) };
            x += size + gap;
        }
    }

    private float WidthWith(float gap)
    {
        var width = LeftOfRow + RightOfRow + (gap * (_row.Count - 1));
        foreach (var counter in _row) width += counter.Rect().Rect.Width;
        return width;
    }
}
