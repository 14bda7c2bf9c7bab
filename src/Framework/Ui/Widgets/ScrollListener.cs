namespace BrindleCove.Framework.Ui.Widgets;

/// <summary>What a decoration that follows a scrolled list must know of it.</summary>
/// <param name="Scale">By how many things the list moves from its one end to the other.</param>
/// <param name="ItemCount">How many things it shows.</param>
/// <param name="Spacing">Between them.</param>
/// <param name="ItemSize">Of each, along the list.</param>
/// <param name="Margin">Taken off in the end.</param>
public readonly record struct ScrollProperties(float Scale, int ItemCount, float Spacing, float ItemSize, float Margin)
{
    /// <summary>From the first thing to the last one.</summary>
    public int Steps => Math.Max(ItemCount - 1, 1);
}

/// <summary>Keeps something in step with a scrolled list.</summary>
public class ScrollListener : Component
{
    private float _startOffset;
    private Func<ScrollProperties> _getScrollProperties = null!; // both are set by RegisterForScroller
    private ScrollView _scroller = null!;
    private float _lastScaledSubtract;

    /// <summary>What moves; none: the object itself.</summary>
    public RectTransform? RectTransform { get; set; }

    public void RegisterForScroller(ScrollView scroller, Func<ScrollProperties> getScrollProperties)
    {
        (_scroller, _getScrollProperties) = (scroller, getScrollProperties);
        scroller.Changed.Add(position =>
            OnScroll((scroller.Horizontal ? position.X : position.Y - 1) * getScrollProperties().Steps)); // a vertical list begins at 1
        _startOffset = scroller.Horizontal ? Followed.X : Followed.Y;
    }

    /// <param name="position">Of the list, in things from its beginning; below 0 in a vertical one, where the things rise.</param>
    public virtual void OnScroll(float position)
    {
        var list = _getScrollProperties();
        _lastScaledSubtract = (list.ItemSize * 0.5f)
            + ((list.Spacing + list.ItemSize) * list.Scale * (position / list.Steps)) - list.Margin;
        SetPosition(_startOffset - _lastScaledSubtract);
    }

    /// <summary>Along the list; the other coordinate stays.</summary>
    public void SetPosition(float newPos) => Followed = _scroller.Horizontal ? new(newPos, Followed.Y) : new(Followed.X, newPos);

    public void ChangeRefPosition(float newStartPos)
    {
        _startOffset = newStartPos;
        SetPosition(newStartPos - _lastScaledSubtract);
    }

    private Vector2 Followed
    {
        get => RectTransform?.AnchoredPosition ?? new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        set
        {
            if (RectTransform != null) RectTransform.AnchoredPosition = value;
            else Transform.LocalPosition = new(value, Transform.LocalPosition.Z);
        }
    }
}
