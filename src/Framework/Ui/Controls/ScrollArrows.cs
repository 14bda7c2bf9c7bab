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
        View.Horizontal = IsScrollNeeded;
        if (!IsScrollNeeded) View.Sized(View.Content.Rect.Width, View.RectTransform.Rect.Height);
        ShowArrows(Vector2.Zero);
    }

    protected override void OnCreate()
    {
        View.Changed.Add(ShowArrows);
        NextButton.Clicked.Add(() => MoveTo(1));
        PreviousButton.Clicked.Add(() => MoveTo(0));
    }

    private void ShowArrows(Vector2 position)
    {
        NextButton.Object.SetActive(IsScrollNeeded && position.X < NextUntil);
        PreviousButton.Object.SetActive(IsScrollNeeded && position.X > PreviousFrom);
    }

    private void MoveTo(float end)
    {
        NextButton.Interactable = PreviousButton.Interactable = false;
        Tween.Value(View.NormalizedPosition.X, end, MoveSeconds, x => View.NormalizedPosition = new(x, 1))
            .On(this).OnComplete(() => NextButton.Interactable = PreviousButton.Interactable = true);
    }
}
