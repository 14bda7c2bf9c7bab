namespace BrindleCove.Game.Map.Interaction;

/// <summary>A ring that fills while something is held.</summary>
public sealed class HoldIndicator : Component
{
    /// <summary>From the moment when the ring appears until the hold counts.</summary>
    private const float FillSeconds = 0.5f;

    public static Template<HoldIndicator> Template { get; } = new("HoldIndicator", b =>
    {
        var root = b.New<RectTransform>("HoldIndicator").Sized(110, 110);
        var indicator = root.Object.Add<HoldIndicator>();
        indicator._fill = b.Ring(root, 110);
        return indicator;
    });

    private Image _fill = null!; // set by the template

    protected override void OnEnable()
    {
        _fill.FillAmount = 0;
        _fill.FillTo(1, FillSeconds).Eased(Ease.Linear).On(this);
    }
}
