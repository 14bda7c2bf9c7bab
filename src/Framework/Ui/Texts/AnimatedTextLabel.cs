using System.Collections;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The order in which the letters of an <see cref="AnimatedTextLabel"/> set off.</summary>
public enum CharacterSelectionMode
{
    LeftToRight = 0,
    RightToLeft = 1,
    FromCenter = 2,
    All = 3,
}

/// <summary>A text on an arc, whose letters come in one after the other.</summary>
public sealed class AnimatedTextLabel : Label
{
    private CharacterBox[] _boxes = [];
    private (string, float, Vector2) _laidOut;
    private LocalizedLabelUI? _localizedLabel;
    private Routine? _animation;
    private float boundsCenterX;
    private float _elapsed;

    /// <summary>Of the arc; the middle of the text is its top.</summary>
    public float raidus { get; set; } = 1000;
    public CharacterSelectionMode characterSelectionMode { get; set; }

    /// <summary>Where a letter is on its way, by how much of its time has gone; in degrees for the turn.</summary>
    public Curve xCurve { get; set; } = Flat((0, 0), (1, 0));
    public Curve yCurve { get; set; } = Flat((0, 0), (1, 0));
    public Curve rotationCurve { get; set; } = Flat((0, 0), (1, 0));
    public Curve scaleCurve { get; set; } = Flat((0, 1), (1, 1));
    public Curve alphaCurve { get; set; } = Flat((0, 0), (1, 1));

    /// <summary>How many seconds a letter waits, by its number, or by its distance from the middle.</summary>
    public Curve delayCurve { get; set; } = Flat((0, 0), (500, 0.2f));
    public float characterAnimationDuration { get; set; } = 1;
    public bool animateWhenShown { get; set; }

    public bool isPlayingAnimation => _animation is { IsRunning: true };

    public void StartAnimation()
    {
        _animation?.Stop();
        _animation = StartRoutine(Animate());
    }

    /// <summary>Leaves the text on its arc.</summary>
    public void ResetAnimation()
    {
        _animation?.Stop();
        Redraw();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        BeforeDraw += WarpText;
        Pose = PoseOf;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _localizedLabel = Object.Get<LocalizedLabelUI>();
        _localizedLabel?.AddOnTextRefreshed(OnTextRefreshed);
        if (animateWhenShown) StartAnimation();
    }

    protected override void OnDisable()
    {
        _localizedLabel?.RemoveOnTextRefreshed(OnTextRefreshed);
        base.OnDisable();
    }

    private void OnTextRefreshed(string text)
    {
        if (animateWhenShown) StartAnimation();
    }

    private void WarpText()
    {
        var laidOut = (Text, DrawnFontSize, RectTransform.Rect.Size);
        if (laidOut == _laidOut) return;
        _laidOut = laidOut;
        _boxes = MeasureCharacters();
        var visible = _boxes.Where(box => box.IsVisible).ToList();
        var boundsMinX = visible.Select(box => box.Left).DefaultIfEmpty().Min();
        var boundsMaxX = visible.Select(box => box.Right).DefaultIfEmpty().Max();
        boundsCenterX = (boundsMinX + boundsMaxX) / 2;
    }

    private IEnumerator Animate()
    {
        var start = Time.RealNow;
        WarpText();
        var maxWaitDuration = _boxes.Select((_, index) => DelayOf(index)).DefaultIfEmpty(0).Max();
        var end = maxWaitDuration + characterAnimationDuration;
        for (_elapsed = 0; _elapsed <= end; _elapsed = (float)(Time.RealNow - start))
        {
            Redraw();
            yield return null;
        }

        Redraw(); // the last letters were still on their way
    }

    private CharacterPose PoseOf(int index)
    {
        if (index >= _boxes.Length) return new(Matrix3x2.Identity, 1);
        var arc = _boxes.Length < 2 ? Matrix3x2.Identity : Bend(_boxes[index]);
        if (!isPlayingAnimation) return new(arc, 1);

        var progress = Math.Max(0, _elapsed - DelayOf(index)) / characterAnimationDuration;
        var middle = Vector2.Transform(MiddleOf(_boxes[index]), arc);
        var move = Matrix3x2.CreateTranslation(-middle)
            * Matrix3x2.CreateScale(scaleCurve.Evaluate(progress))
            * Matrix3x2.CreateRotation(float.DegreesToRadians(rotationCurve.Evaluate(progress)))
            * Matrix3x2.CreateTranslation(middle + new Vector2(xCurve.Evaluate(progress), yCurve.Evaluate(progress)));
        return new(arc * move, alphaCurve.Evaluate(progress));
    }

    /// <summary>Along the circle as far as the letter was from the middle of the text, upright on it.</summary>
    private Matrix3x2 Bend(CharacterBox box)
    {
        var middle = MiddleOf(box);
        var turn = (middle.X - boundsCenterX) / raidus;
        var place = new Vector2(raidus * MathF.Sin(turn), (raidus * MathF.Cos(turn)) + middle.Y - raidus);
        return Matrix3x2.CreateTranslation(-middle) * Matrix3x2.CreateRotation(-turn) * Matrix3x2.CreateTranslation(place);
    }

    private float DelayOf(int index) => characterSelectionMode switch
    {
        CharacterSelectionMode.LeftToRight => delayCurve.Evaluate(index),
        CharacterSelectionMode.RightToLeft => delayCurve.Evaluate(_boxes.Length - 1 - index),
        CharacterSelectionMode.FromCenter => delayCurve.Evaluate(Math.Abs(MiddleOf(_boxes[index]).X - boundsCenterX)),
        _ => 0,
    };

    private static Vector2 MiddleOf(CharacterBox box) => new((box.Left + box.Right) / 2, box.Baseline);

    private static Curve Flat(params (float Time, float Value)[] keys) => new([.. keys.Select(key => new Keyframe(key.Time, key.Value))]);
}
