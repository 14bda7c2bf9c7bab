using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Controls;

/// <summary>
/// Moves a row from one end to the other or by a page, if it is longer than its window. Otherwise the row stands in the middle. While its
/// view is disabled, it stands still.
/// </summary>
public sealed class ScrollArrows : Component
{
    private const float MoveSeconds = 0.2f;
    private const float NextUntil = 0.65f;
    private const float PreviousFrom = 0.35f;

    /// <summary>Nearer to its end than this share, a row has arrived there.</summary>
    private const float Rest = 0.02f;

    /// <summary>How wide the view was before it closed round a short row, and has been since.</summary>
    private (float Room, float Row)? _closedRound;

    public ScrollView View { get; set; } = null!; // these three are set by the template
    public VelButton NextButton { get; set; } = null!;
    public VelButton PreviousButton { get; set; } = null!;

    /// <summary>So far a click moves the row, in units. None: to its end.</summary>
    public float? Page { get; set; }

    private bool IsScrollNeeded => View.Viewport.Rect.Width - View.Content.Rect.Width < -1;

    /// <summary>Call it when the row is complete, and again when it has changed.</summary>
    public void Refresh()
    {
        var view = View.RectTransform.Rect;
        if (_closedRound is var (room, row) && view.Width == row) View.Sized(room, view.Height); // the row may be longer now
        Layout.RebuildNow(View.Content);
        if (!IsScrollNeeded)
        {
            _closedRound = (View.RectTransform.Rect.Width, View.Content.Rect.Width);
            View.Sized(View.Content.Rect.Width, view.Height);
            View.NormalizedPosition = new(0, 1);
        }
        View.Horizontal = IsScrollNeeded;
        ShowArrows(View.NormalizedPosition);
    }

    protected override void OnCreate()
    {
        View.Changed.Add(ShowArrows);
        NextButton.Clicked.Add(() => MoveTo(Math.Min(1, View.NormalizedPosition.X + Step)));
        PreviousButton.Clicked.Add(() => MoveTo(Math.Max(0, View.NormalizedPosition.X - Step)));
    }

    private void ShowArrows(Vector2 position)
    {
        Show(NextButton, position.X < (Page == null ? NextUntil : 1 - Rest));
        Show(PreviousButton, position.X > (Page == null ? PreviousFrom : Rest));
    }

    /// <summary>A share of the way from one end to the other.</summary>
    private float Step => Page is { } page ? page / Math.Max(1, View.Content.Rect.Width - View.Viewport.Rect.Width) : 1;

    /// <summary>
    /// Near the end of the row an arrow can't be seen, but takes the tap that comes too late: behind it lies what closes the window.
    /// </summary>
    private void Show(VelButton arrow, bool leadsOn)
    {
        arrow.Object.SetActive(IsScrollNeeded);
        arrow.Object.Get<CanvasGroup>()!.Alpha = leadsOn ? 1 : 0;
    }

    private void MoveTo(float end)
    {
        if (!View.Enabled) return;
        NextButton.Interactable = PreviousButton.Interactable = false;
        View.ScrollTo(new(end, 1), MoveSeconds).On(this)
            .OnComplete(() => NextButton.Interactable = PreviousButton.Interactable = true);
    }
}
