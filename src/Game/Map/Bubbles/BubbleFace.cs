namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The white of a bubble. It hangs over its item or below it, and its tail points there.</summary>
public sealed class BubbleFace : Component
{
    /// <summary>From the tip of the tail to the bubble.</summary>
    public const float TailHeight = 22;

    private bool _isBelow;

    // Set by the template.
    public Image TailBelow { get; set; } = null!;
    public Image TailAbove { get; set; } = null!;

    public static RectTransform Build(Builder b, Component parent, float width, float height)
    {
        var area = b.Bubble(parent, width, height, tail: 0.5f).At(Align.LowerCenter, 0, TailHeight);
        var face = area.Object.Add<BubbleFace>();
        face.TailBelow = area.Children.Select(child => child.Object.Get<Image>()).OfType<Image>().Single();
        face.TailAbove = b.Tail(area, Align.UpperCenter, 0);
        face.TailAbove.Object.SetActive(false);
        return area;
    }

    public void Hang(bool isBelow)
    {
        if (isBelow == _isBelow) return;
        _isBelow = isBelow;
        var area = this.Rect();
        area.AnchoredPosition = area.AnchoredPosition with { Y = isBelow ? -TailHeight - area.Rect.Height : TailHeight };
        TailBelow.Object.SetActive(!isBelow);
        TailAbove.Object.SetActive(isBelow);
    }
}
