namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>As long as the visible share of a list, and where that share lies. Pulled, it takes the list along.</summary>
public sealed class ScrollThumb : Component, IPointerDown, IDrag
{
    private const float Shortest = 60;

    private float _grip; // how far below its upper end it is held

    public ScrollView View { get; set; } = null!; // set by the builder

    /// <summary>The groove that it runs in.</summary>
    public RectTransform Bar => (RectTransform)Transform.Parent!;

    public void OnPointerDown(PointerEvent e)
    {
        View.Stop();
        _grip = this.Rect().Rect.YMax - this.Rect().ToLocal(new Vector3(e.Position, 0)).Y;
    }

    public void OnDrag(PointerEvent e)
    {
        var way = Bar.Rect.Height - this.Rect().Rect.Height;
        if (!View.CanDrag || way <= 0) return;
        var top = Bar.Rect.YMax - Bar.ToLocal(new Vector3(e.Position, 0)).Y - _grip;
        View.NormalizedPosition = View.NormalizedPosition with { Y = 1 - Math.Clamp(top / way, 0, 1) };
    }

    protected override void OnLateUpdate()
    {
        var (whole, seen) = (View.Content.Rect.Height, View.Viewport.Rect.Height);
        var bar = Bar;
        var isNeeded = whole > seen + 1;
        bar.Object.Get<Image>()!.Enabled = Object.Get<Image>()!.Enabled = isNeeded;
        if (!isNeeded) return;

        var length = Math.Max(Shortest, bar.Rect.Height * seen / whole);
        this.Rect().SizeDelta = new(this.Rect().SizeDelta.X, length);
        this.Rect().AnchoredPosition = new(0, -(bar.Rect.Height - length) * (1 - Math.Clamp(View.NormalizedPosition.Y, 0, 1)));
    }
}
