namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>A view that always comes to rest on a whole page.</summary>
public sealed class SlideableScrollExtension : ScrollView
{
    private const float TurnSeconds = 0.25f;
    private const float ReturnSeconds = 0.1f;

    /// <summary>The share of a page that must be dragged to turn it.</summary>
    private const float SlideThreshold = 0.18f;

    private Tweener? _turning;

    public int PageCount { get; set; } = 1;

    /// <summary>The one that is shown, or will be in a moment.</summary>
    public int CurrentPage { get; private set; }

    /// <summary>The view is on its way to another page.</summary>
    public CallList PageTurned { get; } = new();

    /// <summary>At once, and without a word.</summary>
    public void JumpTo(int page)
    {
        CurrentPage = Math.Clamp(page, 0, PageCount - 1);
        Offset = new(CurrentPage * PageWidth, 0);
    }

    /// <summary>Beyond the last page there is nothing: it stays there.</summary>
    public void ScrollTo(int page)
    {
        page = Math.Clamp(page, 0, PageCount - 1);
        var isTurned = page != CurrentPage;
        CurrentPage = page;
        _turning?.Kill();
        var (from, to) = (Offset.X, CurrentPage * PageWidth);
        _turning = Tween.Value(from, to, isTurned ? TurnSeconds : ReturnSeconds, x => Offset = new(x, 0)).On(this);
        if (isTurned) PageTurned.Invoke();
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        _turning?.Kill();
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var wasDragged = IsDragged;
        base.OnEndDrag(e);
        if (!wasDragged || IsDragged) return; // another finger has turned it, or still drags it
        Stop();
        var dragged = (Offset.X / PageWidth) - CurrentPage;
        ScrollTo(CurrentPage + (MathF.Abs(dragged) > SlideThreshold ? MathF.Sign(dragged) : 0));
    }

    /// <summary>A touchpad also scrolls to the side. Beyond the ends it leaves the page that is still turning alone.</summary>
    public override void OnScroll(PointerEvent e)
    {
        var page = Math.Clamp(CurrentPage + MathF.Sign(e.Scroll.X - e.Scroll.Y), 0, PageCount - 1);
        if (page != CurrentPage) ScrollTo(page);
    }

    private float PageWidth => Viewport.Rect.Width;
}
