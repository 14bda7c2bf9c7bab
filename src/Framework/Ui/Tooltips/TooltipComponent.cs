using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Tooltips;

/// <summary>A short remark that fades in, stays a while and fades out. One is shared by the whole scene.</summary>
public sealed class TooltipComponent : Component
{
    private const int MAX_LINE_LENGTH = 60;
    private const float FadeSeconds = 0.25f;

    /// <summary>Enough for two lines.</summary>
    private const float ReadingSeconds = 2;

    [Inject] private LocalizationManager _localizationManager = null!;

    private Sequence? _sequence;
    private Vector2 _initialPosition;

    public CanvasGroup CanvasGroup = null!; // both are set by the template
    public Label Text = null!;

    public bool IsShowing => _sequence != null;

    /// <summary>Shows the text of a key until one has read it.</summary>
    public void AnimateShow(string localizationKey, string[] replacementList) =>
        AnimateShow(_localizationManager.GetLocalizedString(localizationKey, replacementList), ReadingSeconds, null);

    /// <summary>Shows the text of a key.</summary>
    /// <param name="localizationKey">The key.</param>
    /// <param name="margin">From its usual place.</param>
    /// <param name="duration">Seconds in full sight.</param>
    public void AnimateShow(string localizationKey, Vector2? margin = null, float duration = ReadingSeconds) =>
        AnimateShow(_localizationManager.GetLocalizedString(localizationKey), duration, margin);

    /// <summary>Shows a finished text.</summary>
    public void AnimateShow(string text, float duration, Vector2? margin = null)
    {
        var rect = (RectTransform)Transform;
        rect.AnchoredPosition = _initialPosition + (margin ?? Vector2.Zero);
        Text.Text = FormatText.AdjustToMaxLineLength(text, MAX_LINE_LENGTH);
        Text.Enabled = true;
        Layout.RebuildNow(rect);

        _sequence?.Kill();
        CanvasGroup.Alpha = 0;
        var sequence = Tween.Sequence()
            .Append(CanvasGroup.FadeTo(1, FadeSeconds))
            .Hold(duration)
            .Append(CanvasGroup.FadeTo(0, FadeSeconds));
        sequence.On(this).OnComplete(() => Text.Enabled = false).OnKill(() => _sequence = null);
        _sequence = sequence;
    }

    /// <summary>Shows a finished text over a thing, or below it where the screen ends.</summary>
    public void ShowAt(RectTransform thing, string text, float duration = ReadingSeconds)
    {
        AnimateShow(text, duration);
        Span<Vector3> corners = stackalloc Vector3[4];
        thing.WorldCorners(corners);
        var (left, bottom, top) = (corners[0].X, corners[0].Y, corners[2].Y);
        var middle = (left + corners[2].X) / 2;
        ((RectTransform)Transform).WorldCorners(corners);
        var (size, now) = (corners[2] - corners[0], corners[0]);
        var x = Math.Clamp(middle - (size.X / 2), 0, Math.Max(0, Screen.Size.X - size.X));
        var y = top + size.Y <= Screen.Size.Y ? top : bottom - size.Y;
        Transform.Position += new Vector3(x - now.X, y - now.Y, 0);
    }

    /// <summary>Takes it away at once.</summary>
    public void Hide()
    {
        _sequence?.Kill();
        CanvasGroup.Alpha = 0;
    }

    protected override void OnCreate()
    {
        _initialPosition = ((RectTransform)Transform).AnchoredPosition;
        CanvasGroup.Alpha = 0;
    }
}
