namespace BrindleCove.Game.Shop.Offers.Chain.Popup;

/// <summary>Draws the gangway smaller where the screen is too narrow for all its cards. The planks still reach from edge to edge.</summary>
public sealed class GangwayFit : Component
{
    private const float FullWidth = 1920;

    public IReadOnlyList<RectTransform> Parts { get; set; } = []; // all of these are set by the template
    public RectTransform Planks { get; set; } = null!;

    /// <summary>How high above the middle they lie where nothing is drawn smaller.</summary>
    public float PlanksY { get; set; }
    public float PlankLength { get; set; }

    protected override void OnStart() => Fit();
    protected override void OnSizeChanged() => Fit();

    private void Fit()
    {
        var scale = Math.Min(1, this.Rect().Rect.Width / FullWidth);
        if (scale <= 0) return;
        foreach (var part in Parts) part.LocalScale = new(scale, scale, 1);
        Planks.AnchoredPosition = new(0, PlanksY * scale);
        Planks.SizeDelta = new(0, PlankLength * scale);
    }
}
