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

    /// <summary>Told of the new page when the player has turned it.</summary>
    public CallList<int> PageTurned { get; } = new();

    /// <summary>At once.</summary>
    public void JumpTo(int page)
    {
        CurrentPage = Math.Clamp(page, 0, PageCount - 1);
        Offset = new(CurrentPage * PageWidth, 0);
    }

    public void ScrollTo(int page)
    {
        var isTurned = page != CurrentPage;
        CurrentPage = Math.Clamp(page, 0, PageCount - 1);
        _turning?.Kill();
        var (from, to) = (Offset.X, CurrentPage * PageWidth);
        _turning = Tween.Value(from, to, isTurned ? TurnSeconds : ReturnSeconds, x => Offset = new(x, 0)).On(this);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        _turning?.Kill();
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        Stop();
        var dragged = (Offset.X / PageWidth) - CurrentPage;
        var page = Math.Clamp(CurrentPage + (MathF.Abs(dragged) > SlideThreshold ? MathF.Sign(dragged) : 0), 0, PageCount - 1);
        var isTurned = page != CurrentPage;
        ScrollTo(page);
        if (isTurned) PageTurned.Invoke(page);
    }

    /// <summary>A touchpad also scrolls to the side.</summary>
    public override void OnScroll(PointerEvent e)
    {
        var page = Math.Clamp(CurrentPage + MathF.Sign(e.Scroll.X - e.Scroll.Y), 0, PageCount - 1);
        if (page == CurrentPage) return;
        ScrollTo(page);
        PageTurned.Invoke(page);
    }

    private float PageWidth => Viewport.Rect.Width;
}
