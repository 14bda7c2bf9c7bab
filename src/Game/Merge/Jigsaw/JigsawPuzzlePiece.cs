namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>One piece. It never turns.</summary>
public sealed class JigsawPuzzlePiece : Component, IPointerDown, IPointerHeld, IPointerUp
{
    private const float HeldScale = 1.07f;

    /// <summary>In a place that isn't its own a loose piece leaves gaps, so that no page looks whole before it is.</summary>
    private const float LooseScale = 0.88f;
    private const float LiftSeconds = 0.12f;
    private const float LightSeconds = 0.35f;
    private static readonly Vector2 LyingShadow = new(4, -7), HeldShadow = new(14, -26);

    private Vector2 _pointerToPivotVector;
    private int? _finger;
    private bool _isSnapped;

    private Action? _onGrab;
    private Action? _onFalsePlacement;
    private Action? _onSnap;
    private Action? _onEnforcedTranslationStart;
    private Action? _onEnforcedTranslationEnd;

    public JigsawPuzzle Puzzle { get; set; } = null!; // all of these are set by the template
    public Image Shadow { get; set; } = null!;
    public Image Light { get; set; } = null!;

    /// <summary>Where it belongs, seen from the middle of the play area as its own place is.</summary>
    public Vector2 CorrectPosition { get; set; }

    /// <summary>For the way back into the play area.</summary>
    public float TweenDuration { get; } = 0.25f;

    public void AddGrabListener(Action listener) => _onGrab += listener;

    /// <summary>It was let go where it doesn't belong.</summary>
    public void AddFalsePlacementListener(Action listener) => _onFalsePlacement += listener;

    /// <summary>It lies where it belongs.</summary>
    public void AddSnapListener(Action listener) => _onSnap += listener;

    /// <summary>It was let go outside the play area, and is pushed back.</summary>
    public void AddEnforcedTranslationStartListener(Action listener) => _onEnforcedTranslationStart += listener;
    public void AddEnforcedTranslationEndListener(Action listener) => _onEnforcedTranslationEnd += listener;

    public bool IsInteractable() => !_isSnapped && Puzzle.IsInteractable();

    public void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractable() || _finger != null) return;
        _finger = e.TouchId;
        _pointerToPivotVector = new Vector2(Transform.Position.X, Transform.Position.Y) - e.Position;
        _onGrab?.Invoke();
        Lift(HeldScale, HeldShadow);
    }

    public void OnPointerHeld(PointerEvent e)
    {
        if (_finger == e.TouchId) Transform.Position = new(e.Position + _pointerToPivotVector, 0);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_finger != e.TouchId) return;
        OnPointerHeld(e);
        _finger = null;
        AnalyzeCurrentPosition();
    }

    public bool IsCorrectPosition() => Vector2.Distance(this.Rect().AnchoredPosition, CorrectPosition) < Puzzle.CorrectPositionTolerance;

    private bool IsInPlayArea() => Puzzle.PlayAreaRectTransform.Rect.Contains(this.Rect().AnchoredPosition);

    private void AnalyzeCurrentPosition()
    {
        if (IsCorrectPosition())
        {
            Snap();
            return;
        }

        Lift(LooseScale, LyingShadow);
        _onFalsePlacement?.Invoke();
        EnforcePositionIntoPlayArea();
    }

    private void Snap()
    {
        _isSnapped = true;
        SnapToCorrectPosition();
        _onSnap?.Invoke();
    }

    private void SnapToCorrectPosition()
    {
        Lift(1, LyingShadow);
        this.Rect().AnchoredPosition = CorrectPosition;
        Shadow.Object.SetActive(false);
        Light.Object.SetActive(true);
        Light.FadeTo(0, LightSeconds).OnComplete(() => Light.Object.SetActive(false));
    }

    private void EnforcePositionIntoPlayArea()
    {
        if (!IsInPlayArea()) TranslateIntoPlayArea();
    }

    /// <summary>It may come to rest where it belongs.</summary>
    private void TranslateIntoPlayArea()
    {
        var place = this.Rect().AnchoredPosition + FindTranslationVectorIntoPlayArea();
        _onEnforcedTranslationStart?.Invoke();
        this.Rect().AnchorTo(place, TweenDuration).Eased(Ease.OutQuad).OnComplete(() =>
        {
            _onEnforcedTranslationEnd?.Invoke();
            if (IsCorrectPosition()) Snap();
        });
    }

    private Vector2 FindTranslationVectorIntoPlayArea()
    {
        var (area, place) = (Puzzle.PlayAreaRectTransform.Rect, this.Rect().AnchoredPosition);
        return new(
            CalculateTranslationToAxisBorder(place.X, area.X, area.XMax), CalculateTranslationToAxisBorder(place.Y, area.Y, area.YMax));
    }

    /// <summary>0 for what lies between the borders.</summary>
    private static float CalculateTranslationToAxisBorder(float value, float min, float max) => Math.Clamp(value, min, max) - value;

    private void Lift(float scale, Vector2 shadow)
    {
        Tween.Kill(this);
        Transform.ScaleTo(scale, LiftSeconds).On(this);
        Shadow.RectTransform.AnchorTo(shadow, LiftSeconds).On(this);
    }
}
