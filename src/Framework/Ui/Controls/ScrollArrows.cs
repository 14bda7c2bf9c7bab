using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Controls;

/// <summary>Moves a row from one end to the other, if it is longer than its window. Otherwise the row stands in the middle.</summary>
public sealed class ScrollArrows : Component
{
    private const float MoveSeconds = 0.2f;
    private const float NextUntil = 0.65f;
    private const float PreviousFrom = 0.35f;

    public ScrollView View { get; set; } = null!; // these three are set by the template
    public VelButton NextButton { get; set; } = null!;
    public VelButton PreviousButton { get; set; } = null!;

    private bool IsScrollNeeded => View.Viewport.Rect.Width - View.Content.Rect.Width < -1;

    /// <summary>Call it when the row is complete.</summary>
    public void Refresh()
    {
        Layout.RebuildNow(View.Content);
        if (!IsScrollNeeded)
        {
            View.Sized(View.Content.Rect.Width, View.RectTransform.Rect.Height);
            View.NormalizedPosition = new(0, 1);
        }
        View.Horizontal = IsScrollNeeded;
        ShowArrows(View.NormalizedPosition);
    }

    protected override void OnCreate()
    {
        View.Changed.Add(ShowArrows);
        NextButton.Clicked.Add(() => MoveTo(1));
        PreviousButton.Clicked.Add(() => MoveTo(0));
    }

    private void ShowArrows(Vector2 position)
    {
        Show(NextButton, position.X < NextUntil);
        Show(PreviousButton, position.X > PreviousFrom);
    }

    /// <summary>At the end of the row an arrow can't be seen, but takes the tap that comes too late: behind it lies what closes the window.</summary>
    private void Show(VelButton arrow, bool leadsOn)
    {
        arrow.Object.SetActive(IsScrollNeeded);
        arrow.Object.Get<CanvasGroup>()!.Alpha = leadsOn ? 1 : 0;
    }

    private void MoveTo(float end)
    {
        NextButton.Interactable = PreviousButton.Interactable = false;
        Tween.Value(View.NormalizedPosition.X, end, MoveSeconds, x => View.NormalizedPosition = new(x, 1))
            .On(this).OnComplete(() => NextButton.Interactable = PreviousButton.Interactable = true);
    }
}
