namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>A view that always comes to rest on a whole page.</summary>
public sealed class SlideableScrollExtension : ScrollView
{
    private const float TurnSeconds = 0.25f;
    private const float ReturnSeconds = 0.1f;

    /// <summary>The share of a page that must be dragged to turn it.</summary>
    private const float SlideThreshold = 0.18f;

    private Tweener? _scrollingTween;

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

    /// <param name="offset">1: to the next page, -1: to the one before. Beyond the last there is nothing: it stays there.</param>
    public void ScrollToFullPage(int offset)
    {
        var page = Math.Clamp(CurrentPage + offset, 0, PageCount - 1);
        if (page == CurrentPage)
        {
            ScrollToCurrentPage();
            return;
        }

        CurrentPage = page;
        Slide(TurnSeconds);
        PageTurned.Invoke();
    }

    /// <summary>Back, after a finger has moved it a little.</summary>
    public void ScrollToCurrentPage() => Slide(ReturnSeconds);

    public override void OnBeginDrag(PointerEvent e)
    {
        _scrollingTween?.Kill();
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var wasDragged = IsDragged;
        base.OnEndDrag(e);
        if (!wasDragged || IsDragged) return; // another finger has turned it, or still drags it
        Stop();
        var dragged = (Offset.X / PageWidth) - CurrentPage;
        if (MathF.Abs(dragged) > SlideThreshold) ScrollToFullPage(MathF.Sign(dragged));
        else ScrollToCurrentPage();
    }

    /// <summary>A touchpad also scrolls to the side. Beyond the ends it leaves the page that is still turning alone.</summary>
    public override void OnScroll(PointerEvent e)
    {
        var offset = MathF.Sign(e.Scroll.X - e.Scroll.Y);
        if (Math.Clamp(CurrentPage + offset, 0, PageCount - 1) != CurrentPage) ScrollToFullPage(offset);
    }

    private float PageWidth => Viewport.Rect.Width;

    private void Slide(float seconds)
    {
        _scrollingTween?.Kill();
        _scrollingTween = Tween.Value(Offset.X, CurrentPage * PageWidth, seconds, x => Offset = new(x, 0)).On(this);
    }
}
