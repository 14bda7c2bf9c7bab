using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Tutorial;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>
/// Somebody says in two lines what to do. There are two bubbles: one has its place from the upper edge of the screen, the other from the
/// lower one.
/// </summary>
public sealed class TutorialBubbleController : Component, ITeacher
{
    public const string TopAnchored = "TutorialBubbleControllerTopAnchored";
    public const string BottomAnchored = "TutorialBubbleControllerBottomAnchored";

    /// <summary>The paper and the speaker's face, round the place of the bubble.</summary>
    internal static readonly Rect Paper = new(-310, -52, 620, 104), Face = new(-324, -46, 152, 168);

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Tweener? _showTween;
    private bool _isShown;

    /// <summary>Somebody speaks, or is about to.</summary>
    public bool IsShown => _isShown || _showTween != null;

    public SceneObject Content { get; set; } = null!; // these are set by whoever builds the scene
    public RectTransform BubbleRectTransform { get; set; } = null!;

    /// <summary>Only while somebody speaks: a click on them picks nothing behind them.</summary>
    public CanvasGroup Touches { get; set; } = null!;
    public Label Text { get; set; } = null!;
    public StatePlayer Animator { get; set; } = null!;
    public Dictionary<BubbleCharacter, Image> Portraits { get; } = [];

    /// <summary>A bubble that is shown already keeps its text: hide it first.</summary>
    /// <param name="bubbleCharacter">Who speaks.</param>
    /// <param name="localizationKey">What is said.</param>
    /// <param name="anchoredPosition">From the edge of this bubble.</param>
    /// <param name="delay">Seconds. Even without any it comes with the next frame, so that a hide in the same call keeps it away.</param>
    /// <param name="callback">Called after the delay, also if nothing changes. Not if it is hidden or shown anew before.</param>
    public void AnimateShow(BubbleCharacter bubbleCharacter, string localizationKey, Vector2 anchoredPosition, float delay = 0,
        Action? callback = null)
    {
        _showTween?.Kill();
        _showTween = Tween.Delay(delay, () =>
        {
            _showTween = null;
            if (!_isShown) Show(bubbleCharacter, localizationKey, anchoredPosition);
            callback?.Invoke();
        }).Unscaled().On(this);
    }

    public void AnimateHide()
    {
        _showTween?.Kill();
        _showTween = null;
        if (!_isShown) return;
        _isShown = Touches.BlocksTouches = false;
        Animator.Play(OverlayClips.Hide, from: 0);
    }

    protected override void OnEnable() => Content.SetActive(false);

    protected override void OnStart()
    {
        foreach (var portrait in Portraits.Values) portrait.Sprite?.ReadAhead();
    }

    private void Show(BubbleCharacter character, string key, Vector2 place)
    {
        _isShown = Touches.BlocksTouches = true;
        foreach (var (who, portrait) in Portraits) portrait.Object.SetActive(who == character);
        Content.SetActive(true);
        Animator.Play(OverlayClips.Show, from: 0);
        Text.Text = _localizationManager.GetLocalizedString(key);
        BubbleRectTransform.AnchoredPosition = place;
    }
}
