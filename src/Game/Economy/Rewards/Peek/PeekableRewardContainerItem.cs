using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Economy.Rewards.Peek;

/// <summary>
/// A chest or gift into which the player can look before they have earned it: a tap opens a bubble with what is inside, another one
/// or a touch elsewhere closes it. What they have had bears a tick and stays shut.
/// </summary>
public sealed class PeekableRewardContainerItem : Component
{
    private const float MoveSeconds = 0.15f;
    private const float MinRewardElementsInMaxWidth = 1.5f;
    private const float MaxRewardElementsInMaxWidth = 5.5f;

    /// <summary>Between the chest and its bubble.</summary>
    private const float Gap = 8;
    private const float Rim = 28;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private readonly List<RewardUIElement> _rewardElementsPool = [];
    private Transform? _unfocusedRoot; // only while it is away from there
    private Vector3 _placeAtHome;
    private Vector3 _sizeAtHome;
    private RectTransform _focusedRoot = null!; // set by Init
    private Tweener? _containerTween;
    private bool _isContainerVisible;
    private bool _isRewardsClaimed;
    private bool _isClickable = true;

    public Button IconButton { get; set; } = null!; // all of these are set by the template
    public Image IconImage { get; set; } = null!;
    public Image CheckMark { get; set; } = null!;
    public RectTransform Container { get; set; } = null!;
    public RectTransform RewardsArea { get; set; } = null!;
    public Image LeftArrow { get; set; } = null!;
    public Image RightArrow { get; set; } = null!;
    public Label LevelText { get; set; } = null!;
    public Label TargetText { get; set; } = null!;
    public Color IconClaimedTint { get; set; } = Color.FromHex("#b8a99a");

    public bool IsOpen => _isContainerVisible;

    /// <summary>It has left its place, for as long as the player looks into it.</summary>
    public bool IsAway => _unfocusedRoot != null;

    /// <param name="focusedRoot">Where it stands while it is open, in front of its neighbours.</param>
    /// <param name="levelText">-1 for none.</param>
    public void Init(Sprite? iconSprite, IReadOnlyList<ExchangeData> rewards, RectTransform focusedRoot, bool isRewardsClaimed,
        int levelText = -1)
    {
        if (_unfocusedRoot != null)
        {
            // The player is just looking into it.
            _containerTween?.Kill();
            ComeHome();
        }

        (_focusedRoot, _isRewardsClaimed) = (focusedRoot, isRewardsClaimed);
        InitContainer(rewards);
        if (iconSprite != null) IconImage.Sprite = iconSprite;
        LevelText.Object.SetActive(levelText != -1);
        LevelText.Text = levelText.ToString(CultureInfo.InvariantCulture);
        IconButton.Clicked.Replace(new SecondClick().LeftOutOf(ToggleContainer));
        Refresh();
    }

    public void Refresh()
    {
        CheckMark.Object.SetActive(_isRewardsClaimed);
        IconButton.Interactable = !_isRewardsClaimed;
        IconImage.Color = _isRewardsClaimed ? IconClaimedTint : Color.White;
        if (_isRewardsClaimed && _isContainerVisible) HideContainer();
    }

    public void ToggleContainer()
    {
        if (!_isClickable) return;
        if (_isContainerVisible)
        {
            HideContainer();
            return;
        }
        _signalBus.Fire<PeekableRewardClickedSignal>();
        ShowContainer();
    }

    public void ShowContainer()
    {
        _soundManager.PlaySoundIfExists(RewardPopup.LidSound);
        if (_isRewardsClaimed || _isContainerVisible) return;
        if (_unfocusedRoot != null) ComeHome(); // it was just closing: whoever heard of the first look hears of its end
        ChooseSide();
        (_unfocusedRoot, _placeAtHome, _sizeAtHome) = (Transform.Parent, Transform.LocalPosition, Transform.LocalScale);
        Transform.SetParent(_focusedRoot);
        _isContainerVisible = true;
        Scale(1, Ease.OutBack);
        _signalBus.Fire<PeekableRewardShowSignal>();
    }

    public void HideContainer()
    {
        _soundManager.PlaySoundIfExists("rewardContainerClose");
        _isContainerVisible = false;
        Scale(0, Ease.InBack).OnComplete(ComeHome);
    }

    public void SetClickable(bool isClickable) => _isClickable = isClickable;

    public void SetRewardsAsClaimed(bool refresh)
    {
        _isRewardsClaimed = true;
        if (refresh) Refresh();
    }

    /// <summary>Its place stays.</summary>
    public void SetInvisible()
    {
        if (_isContainerVisible) HideContainer();
        IconImage.Color = Color.Clear;
        IconButton.Interactable = false;
        TargetText.Object.SetActive(false);
    }

    public void SetTargetText(string text) => TargetText.Text = text;

    protected override void OnEnable() => Listen<ScreenInteractionSignal>(OnTouch);

    private void ComeHome()
    {
        if (_unfocusedRoot.IsAlive())
        {
            Transform.SetParent(_unfocusedRoot);
            Transform.LocalPosition = _placeAtHome; // the row may have been scrolled meanwhile
            Transform.LocalScale = _sizeAtHome; // and its ring may be growing or shrinking
        }

        _unfocusedRoot = null;
        _signalBus.Fire<PeekableRewardHideSignal>();
    }

    private void InitContainer(IReadOnlyList<ExchangeData> rewards)
    {
        while (_rewardElementsPool.Count < rewards.Count) _rewardElementsPool.Add(PeekTemplates.Element.Create(RewardsArea));
        for (var i = 0; i < _rewardElementsPool.Count; i++)
        {
            _rewardElementsPool[i].Object.SetActive(i < rewards.Count);
            if (i < rewards.Count) _rewardElementsPool[i].Init(rewards[i]);
        }

        // The bubble only grows so far: what is more stands in it smaller.
        var width = PeekTemplates.ElementSize * Math.Clamp(rewards.Count, MinRewardElementsInMaxWidth, MaxRewardElementsInMaxWidth);
        RewardsArea.LocalScale = Vector3.One * Math.Min(1, MaxRewardElementsInMaxWidth / Math.Max(1, rewards.Count));
        Container.SetSize(new(width + (PeekTemplates.Spacing * Math.Max(0, rewards.Count - 1)) + (2 * Rim), Container.Rect.Height));
        Container.LocalScale = Vector3.Zero;
        _isContainerVisible = false;
    }

    /// <summary>Towards the middle of the screen.</summary>
    private void ChooseSide()
    {
        var isOnRight = Transform.Position.X > Screen.Size.X / 2f;
        LeftArrow.Object.SetActive(!isOnRight);
        RightArrow.Object.SetActive(isOnRight);
        Container.Pivot = new(isOnRight ? 1 : 0, 0.5f);
        Container.AnchorMin = Container.AnchorMax = new(isOnRight ? 0 : 1, 0.5f);
        Container.AnchoredPosition = new(isOnRight ? -Gap : Gap, 0);
    }

    private void OnTouch(ScreenInteractionSignal signal)
    {
        if (_isContainerVisible && EventSystem.TopUiAt(signal.TouchedPos)?.Transform.IsWithin(Transform) != true) HideContainer();
    }

    private Tweener Scale(float size, Ease ease)
    {
        _containerTween?.Kill();
        return _containerTween = Container.ScaleTo(size, MoveSeconds).Eased(ease);
    }
}

/// <summary>The player looks into a container.</summary>
public sealed record PeekableRewardClickedSignal;
public sealed record PeekableRewardShowSignal;
public sealed record PeekableRewardHideSignal;
