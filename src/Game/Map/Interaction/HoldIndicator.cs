namespace BrindleCove.Game.Map.Interaction;

/// <summary>A ring that fills while something is held.</summary>
public sealed class HoldIndicator : Component
{
    /// <summary>From the moment when the ring appears until the hold counts.</summary>
    private const float FillSeconds = MainMapInteractionManager.HOLD_DURATION - MainMapInteractionManager.HOLD_DURATION_BEFORE;

    private static readonly Template<HoldIndicator> Template = new(nameof(HoldIndicator), b =>
    {
        var root = b.New<RectTransform>("HoldIndicator").Sized(110, 110);
        var indicator = root.Object.Add<HoldIndicator>();
        indicator._fill = b.Ring(root, 110);
        return indicator;
    });

    private Image _fill = null!; // set by the template

    /// <param name="canvas">Where it hangs.</param>
    /// <param name="place">From the middle of the canvas.</param>
    public static HoldIndicator Show(RectTransform canvas, Vector2 place)
    {
        var indicator = Template.Spawn(canvas);
        indicator.Rect().AnchoredPosition = place;
        return indicator;
    }

    public void Hide() => Template.Despawn(this);

    protected override void OnEnable()
    {
        _fill.FillAmount = 0;
        _fill.FillTo(1, FillSeconds).Eased(Ease.Linear).On(this);
    }
}
