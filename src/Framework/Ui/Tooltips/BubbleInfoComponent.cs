/*
 * Shows up to three texts in a bubble that grows at a given position and shrinks when a new touch
 * lands outside it. Both public Show methods end in the private one, which places the bubble,
 * opens it and starts listening for touches at the end of the frame. The BlocksTouches flag of the
 * canvas group doubles as the record of whether the bubble is open.
 */
using System.Collections;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Tooltips;

/// <summary>A bubble with a few words about a thing, or none if there is nothing to say. A touch anywhere else closes it.</summary>
public sealed class BubbleInfoComponent : Component
{
    private const float ScaleSeconds = 0.12f;

    [Inject] private LocalizationManager _localizationManager = null!;

    public CanvasGroup CanvasGroup = null!; // all of these are set by the template
    public RectTransform BubbleBackgroundRect = null!;
    public Label NameText = null!;
    public Label InfoText = null!;
    public Label SubInfoText = null!;

    /// <summary>
    /// Both tweens are made on first use, then kept and restarted.
    /// </summary>
    private Tweener? _scaleBubbleUp;
    private Tweener? _scaleBubbleDown;
    private bool _hearsTouches;

    public void Show(Vector3 position, BubbleTextLocalizations texts) => Show(position, new BubbleTexts(
        _localizationManager.GetLocalizedString(texts.NameKey, texts.NameReplacements),
        _localizationManager.GetLocalizedString(texts.InfoKey, texts.InfoReplacements),
        _localizationManager.GetLocalizedString(texts.SubInfoKey, texts.SubInfoReplacements)));

    public void Show(Vector3 position, BubbleTexts texts)
    {
        // Returns before anything is changed, so a bubble that is already open keeps its texts and
        // place.
        if (string.IsNullOrEmpty(texts.NameText + texts.InfoText + texts.SubInfoText)) return;
        SetText(NameText, texts.NameText);
        SetText(InfoText, texts.InfoText);
        SetText(SubInfoText, texts.SubInfoText);
        Show(position);
    }

    public void Hide()
    {
        if (!CanvasGroup.BlocksTouches) return; // it is closed, or closes already
        _hearsTouches = false;
        _scaleBubbleUp?.Complete();
        // Closed from the start of the shrinking, not its end, so a second Hide returns early and
        // the vanishing bubble takes no touches.
        SetOpen(false);

        BubbleBackgroundRect.LocalScale = Vector3.One;
        if (_scaleBubbleDown != null) _scaleBubbleDown.Restart();
        else _scaleBubbleDown = BubbleBackgroundRect.ScaleTo(0, ScaleSeconds).Keep();
    }

    protected override void OnUpdate()
    {
        if (_hearsTouches && InputHelper.NewTouch is { } touch && !IsInside(touch.Position)) Hide();
    }

    private void Show(Vector3 position)
    {
        _hearsTouches = false;
        // Ends a shrinking still under way before the scale is set, or both tweens would drive it
        // at once.
        _scaleBubbleDown?.Complete();
        BubbleBackgroundRect.LocalScale = Vector3.Zero;
        BubbleBackgroundRect.Position = new(KeepInside(position.X), position.Y, 0);
        SetOpen(true);

        if (_scaleBubbleUp != null) _scaleBubbleUp.Restart();
        else _scaleBubbleUp = BubbleBackgroundRect.ScaleTo(1, ScaleSeconds).Keep();
        StartRoutine(HearTouchesFromNow());
    }

    private float KeepInside(float x)
    {
        var half = BubbleBackgroundRect.Rect.Width * Transform.WorldMatrix.M11 / 2;
        // On a screen 1000 wide, a bubble 300 wide asked for at x = 50 moves to 150. One 1200 wide
        // has half = 600, so both limits become 500 and it is centred; without Min and Max the
        // lower limit would exceed the upper one and Clamp would throw.
        return Math.Clamp(x, Math.Min(half, Screen.Size.X / 2f), Math.Max(Screen.Size.X - half, Screen.Size.X / 2f));
    }

    // The touch that opened it must not close it.
    private IEnumerator HearTouchesFromNow()
    {
        yield return Wait.EndOfFrame;
        // Stays false if Hide was called before the frame ended.
        _hearsTouches = CanvasGroup.BlocksTouches;
    }

    /// <summary>
    /// No UI under the touch gives null, which counts as outside.
    /// </summary>
    private bool IsInside(Vector2 pixels) => EventSystem.TopUiAt(pixels)?.Transform.IsWithin(Transform) == true;

    private void SetOpen(bool on) => CanvasGroup.Interactable = CanvasGroup.BlocksTouches = on;

    private static void SetText(Label label, string? text)
    {
        label.Text = text ?? "";
        label.Object.SetActive(!string.IsNullOrEmpty(text));
    }
}
