namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>A bar towards a gift. Its pale part shows what the chosen thing would add.</summary>
public sealed class GoalBar : Component
{
    private static readonly Color Pale = Color.FromHex("#ffe9a8").WithAlpha(0.62f);

    private BarParts _bar = null!; // both are set by the builder
    private RectMask _ahead = null!;
    private Tweener? _move;
    private Tweener? _preview;

    public Label Text => _bar.Label;

    /// <summary>From 0 to 1.</summary>
    public float Value { get; private set; }

    /// <summary>Where the pale part ends.</summary>
    public float PreviewValue { get; private set; }

    /// <summary>Both parts, at once.</summary>
    public void Set(float share)
    {
        _move?.Kill();
        _preview?.Kill();
        Show(share);
        ShowPreview(share);
    }

    /// <summary><paramref name="onEnd"/> isn't called if the bar is moved elsewhere before.</summary>
    public void MoveTo(float share, float seconds, Action? onEnd = null)
    {
        _move?.Kill();
        _move = Tween.Value(Value, share, seconds, Show).Eased(Ease.OutQuad).On(this).OnComplete(() => onEnd?.Invoke());
    }

    public void Preview(float share, float seconds, float delay = 0)
    {
        _preview?.Kill();
        _preview = Tween.Value(PreviewValue, share, seconds, ShowPreview).Eased(Ease.OutQuad).After(delay).On(this);
    }

    /// <summary>Longer or shorter than it was built.</summary>
    public void Resize(float width)
    {
        var (track, fill) = (_bar.Track.RectTransform, (RectTransform)_bar.Mask.Transform.Children[0]);
        fill.SetSize(fill.Rect.Size with { X = fill.Rect.Width + width - track.Rect.Width });
        track.SetSize(track.Rect.Size with { X = width });
    }

    internal void Init(Builder b, BarParts bar)
    {
        _bar = bar;
        _ahead = b.New<RectMask>("Ahead", bar.Mask.Transform.Parent).Filling();
        _ahead.CornerRadius = bar.Mask.CornerRadius;
        _ahead.Transform.SiblingIndex = bar.Mask.Transform.SiblingIndex;
        var fill = b.New<Image>("Pale", _ahead.Transform).Filling();
        (fill.Color, fill.TakesTouches) = (Pale, false);
        Set(0);
    }

    private void Show(float share)
    {
        Value = share;
        _bar.Show(share);
    }

    private void ShowPreview(float share)
    {
        PreviewValue = share;
        _ahead.ShowShare(share);
    }
}

public static class GoalBarBuilders
{
    public static GoalBar GoalBar(this Builder b, Component parent, float width, float height, BarLook look = BarLook.Wood)
    {
        var bar = b.Bar(parent, width, height, look);
        var goal = bar.Track.Object.Add<GoalBar>();
        goal.Init(b, bar);
        return goal;
    }
}
