namespace BrindleCove.Framework.Ui.Kit;

/// <summary>As long as the visible share of a list, and where that share lies.</summary>
public sealed class ScrollThumb : Component
{
    private const float Shortest = 60;

    public ScrollView View { get; set; } = null!; // set by the builder

    protected override void OnLateUpdate()
    {
        var (whole, seen) = (View.Content.Rect.Height, View.Viewport.Rect.Height);
        var bar = (RectTransform)Transform.Parent!;
        var isNeeded = whole > seen + 1;
        bar.Object.Get<Image>()!.Enabled = Object.Get<Image>()!.Enabled = isNeeded;
        if (!isNeeded) return;

        var length = Math.Max(Shortest, bar.Rect.Height * seen / whole);
        this.Rect().SizeDelta = new(this.Rect().SizeDelta.X, length);
        this.Rect().AnchoredPosition = new(0, -(bar.Rect.Height - length) * (1 - Math.Clamp(View.NormalizedPosition.Y, 0, 1)));
    }
}
