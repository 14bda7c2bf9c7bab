namespace BrindleCove.Game.Story;

/// <summary>
/// Rises and sinks a little, to call for a tap. That deserves a canvas, or all round it would be drawn anew in every frame.
/// </summary>
public sealed class Bobbing : Component
{
    private const float Height = 10;
    private const float Seconds = 1.1f;

    private Vector2 _place;
    private bool _isPlaced;

    /// <summary>The arrow that beckons where a click anywhere leads on.</summary>
    public static Image AddArrow(Builder b, Component parent, Align align, float x, float y)
    {
        var arrow = b.Picture(parent, Pictures.Ui("guide-arrow"), 56).CenteredAt(align, x, y);
        arrow.Object.Add<Bobbing>();
        return arrow;
    }

    protected override void OnCreate()
    {
        if (Object.Get<Canvas>() == null) Object.Add<Canvas>();
    }

    protected override void OnEnable()
    {
        if (!_isPlaced) (_place, _isPlaced) = (this.Rect().AnchoredPosition, true);
    }

    protected override void OnUpdate()
    {
        var swing = (1 - MathF.Cos((float)(Time.UnscaledNow % Seconds) / Seconds * MathF.Tau)) / 2;
        this.Rect().AnchoredPosition = _place with { Y = _place.Y + (Height * swing) };
    }
}
