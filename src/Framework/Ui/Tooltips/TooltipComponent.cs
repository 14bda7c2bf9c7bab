using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Tooltips;

/// <summary>
/// A short remark that fades in, stays a while and fades out. The scene has one for all who have none of their own. A window, panel or talk
/// that begins sends away what was said before: it would lie over its words.
/// </summary>
public sealed class TooltipComponent : Component
{
    /// <summary>The duration of a name, which stays until the mouse leaves: whoever shows it hides it.</summary>
    public const float UntilHidden = 3600;

    private const int MAX_LINE_LENGTH = 60;
    private const float FadeSeconds = 0.25f;

    [Inject] private LocalizationManager _localizationManager = null!;
    [Inject(Optional = true)] private readonly PopupManager? _popupManager = null;

    private Sequence? _sequence;
    private Vector2 _initialPosition;
    private double _saidAt;

    /// <summary>What it speaks of, in pixels of the screen. None: it stands at its usual place.</summary>
    private Func<Rect>? _thing;
    private bool _isBelow;
    private bool _isOnMap;

    /// <summary>What was said is about it, and goes with it.</summary>
    private BasePopup? _window;

    public CanvasGroup CanvasGroup = null!; // both are set by the template
    public Label Text = null!;

    /// <summary>Where it stands while no window is open, off the faces in the middle. None: at its usual place.</summary>
    public Transform? PlaceOverMap { get; set; }

    /// <summary>From where to where nothing stands at the edges of the screen beside a remark about the map, in pixels.</summary>
    public Func<Rect, (float Left, float Right)>? FindRoom { get; set; }

    public bool IsShowing => _sequence != null;

    /// <summary>Shows the text of a key until one has read it.</summary>
    public void AnimateShow(string localizationKey, string[] replacementList) =>
        Say(_localizationManager.GetLocalizedString(localizationKey, replacementList));

    /// <summary>Shows the text of a key.</summary>
    /// <param name="localizationKey">The key.</param>
    /// <param name="margin">From its usual place.</param>
    /// <param name="duration">Seconds in full sight. None: as many as a slow reader needs.</param>
    public void AnimateShow(string localizationKey, Vector2? margin = null, float? duration = null) =>
        AnimateShow(_localizationManager.GetLocalizedString(localizationKey), duration, margin);

    /// <summary>Shows the text of a key that means nothing any more once a window closes.</summary>
    public void ShowAbout(BasePopup window, string localizationKey)
    {
        AnimateShow(localizationKey);
        _window = window;
    }

    /// <summary>Shows a finished text until one has read it.</summary>
    public void Say(string text) => AnimateShow(text, default(float?));

    /// <summary>Shows a finished text, without a duration until one has read it.</summary>
    public void AnimateShow(string text, float? duration, Vector2? margin = null)
    {
        (_thing, _window, _saidAt) = (null, null, Time.UnscaledNow);
        var rect = (RectTransform)Transform;
        rect.AnchoredPosition = _initialPosition + (margin ?? Vector2.Zero);
        if (margin == null && PlaceOverMap != null && _popupManager?.IsAnyPopupOpen() == false) rect.Position = PlaceOverMap.Position;
        Text.Text = FormatText.BreakEvenly(text, MAX_LINE_LENGTH);
        Text.Enabled = true;
        Layout.RebuildNow(rect);

        _sequence?.Kill();
        CanvasGroup.Alpha = 0;
        var sequence = Tween.Sequence()
            .Append(CanvasGroup.FadeTo(1, FadeSeconds))
            .Hold(duration ?? ReadingTime.Of(text))
            .Append(CanvasGroup.FadeTo(0, FadeSeconds));
        sequence.On(this).OnComplete(() => Text.Enabled = false).OnKill(() => _sequence = null);
        _sequence = sequence;
    }

    /// <summary>Shows a finished text at a part of the screen. If that vanishes, the text stays where it was last.</summary>
    public void ShowAt(RectTransform thing, string text, float? duration = null, bool isBelow = false)
    {
        var place = UIUtils.GetWorldRect(thing);
        ShowAt(() => thing.IsAlive() ? place = UIUtils.GetWorldRect(thing) : place, text, duration, isBelow, isOnMap: false);
    }

    /// <summary>Shows a finished text at a thing and goes along with it, so that it never covers what it speaks of.</summary>
    /// <param name="thing">Where it is now, in pixels of the screen.</param>
    /// <param name="text">What to say.</param>
    /// <param name="duration">Seconds in full sight. None: as many as a slow reader needs.</param>
    /// <param name="isBelow">Under the thing, or over it where the screen ends; otherwise the other way round.</param>
    /// <param name="isOnMap">What stands at the edges of the screen isn't covered, unless a window is open.</param>
    public void ShowAt(Func<Rect> thing, string text, float? duration = null, bool isBelow = false, bool isOnMap = true)
    {
        AnimateShow(text, duration);
        (_thing, _isBelow, _isOnMap) = (thing, isBelow, isOnMap && _popupManager?.IsAnyPopupOpen() == false);
        Follow(thing());
    }

    /// <summary>Takes it away at once.</summary>
    public void Hide()
    {
        _sequence?.Kill();
        CanvasGroup.Alpha = 0;
    }

    /// <summary>Something opens where it may lie. What is said in this moment is about that, and stays.</summary>
    public void MakeRoom()
    {
        if (_saidAt < Time.UnscaledNow) Hide();
    }

    protected override void OnLateUpdate()
    {
        if (_thing != null && IsShowing) Follow(_thing());
    }

    protected override void OnCreate()
    {
        _initialPosition = ((RectTransform)Transform).AnchoredPosition;
        CanvasGroup.Alpha = 0;
        Listen<PopupShowStartedSignal>(MakeRoom);
        Listen<PopupHideStartedSignal>(signal =>
        {
            if (signal.Popup == _window) Hide();
        });
    }

    private void Follow(Rect thing)
    {
        var rect = (RectTransform)Transform;
        var now = UIUtils.GetWorldRect(rect);
        var (over, under) = (thing.YMax, thing.Y - now.Height);
        var isUnder = _isBelow ? under >= 0 : over + now.Height > Screen.Size.Y;
        var (last, y) = (Math.Max(0, Screen.Size.X - now.Width), isUnder ? under : over);
        var x = Math.Clamp(thing.Center.X - (now.Width / 2), 0, last);
        if (_isOnMap && FindRoom?.Invoke(new(x, y, now.Width, now.Height)) is var (left, right))
            x = Math.Clamp(Math.Max(left, Math.Min(x, right - now.Width)), 0, last);
        Transform.Position += new Vector3(x - now.X, y - now.Y, 0);
    }
}
