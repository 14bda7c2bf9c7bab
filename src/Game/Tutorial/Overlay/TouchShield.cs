using BrindleCove.Framework.Ui.Arranging;
using SkiaSharp;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Takes every touch of the screen but those of one thing.</summary>
public sealed class TouchShield : Component
{
    private RectTransform? _opening;

    /// <summary>Left, right, below and above the opening.</summary>
    public IReadOnlyList<TouchCatcher> Sides { get; set; } = null!; // set by whoever builds the scene

    /// <param name="opening">What can still be touched; none: nothing.</param>
    public void Close(RectTransform? opening)
    {
        _opening = opening;
        Place();
        foreach (var side in Sides) side.Object.SetActive(true);
    }

    public void Open()
    {
        foreach (var side in Sides) side.Object.SetActive(false);
    }

    protected override void OnEnable() => Open();
    protected override void OnLateUpdate() => Place();

    private void Place()
    {
        var size = this.Rect().Rect.Size;
        var hole = _opening.IsAlive() ? UIUtils.GetWorldRect(_opening!) : new(0, 0, 0, 0);
        var (low, high) = (hole.Position / Screen.Size * size, new Vector2(hole.XMax, hole.YMax) / Screen.Size * size);
        Put(0, Vector2.Zero, new(low.X, size.Y));
        Put(1, new(high.X, 0), size);
        Put(2, new(low.X, 0), new(high.X, low.Y));
        Put(3, new(low.X, high.Y), new(high.X, size.Y));
    }

    private void Put(int side, Vector2 from, Vector2 to)
    {
        var rect = Sides[side].RectTransform;
        rect.AnchoredPosition = from;
        rect.SetSize(Vector2.Max(Vector2.Zero, to - from));
    }
}

/// <summary>Nothing to be seen.</summary>
public sealed class TouchCatcher : Graphic
{
    protected override void Draw(SKCanvas canvas, in GraphicInfo info) { }
}
