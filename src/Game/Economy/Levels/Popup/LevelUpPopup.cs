using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// Celebrates a level, shows what it opens and, however it closes, pays what it brings. Any click closes it. On the first evening levels come
/// fast: then it is small and quiet.
/// </summary>
public sealed class LevelUpPopup : RewardWindow<LevelUpPopupData>, IPointerClick
{
    private const float QuietSize = 0.8f;

    /// <summary>Here the player sees such a window for the first time.</summary>
    private const int FirstLevel = 2;

    /// <summary>So many sentences take turns.</summary>
    private const int Cheers = 14;

    [Inject] private readonly ITutorialHand _tutorialHand = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject(Optional = true)] private readonly ArrivalEvening? _firstEvening = null;

    private readonly List<LevelUpRewardItem> _rewardItems = [];

    // Set by the template.
    public Label LevelText { get; set; } = null!;
    public Label CheerText { get; set; } = null!;
    public RectTransform RewardItemRoot { get; set; } = null!;
    public Template<LevelUpRewardItem> RewardItemTemplate { get; set; } = null!;
    public LevelNews News { get; set; } = null!;

    /// <summary>How much lower the window is when the level opens nothing.</summary>
    public float NewsHeight { get; set; }

    public Component Rays { get; set; } = null!;

    public override bool ComesByItself => true;
    public override bool HeedsAnyClick => true;

    public void OnPointerClick(PointerEvent e) => OnClaimButtonClick();

    public override void PlayPopupOpenSound()
    {
        SoundManager.PlaySoundIfExists("levelUp");
    }

    public override void PlayShowAnimation(Action<float> startCallback, Action endCallback, string animationName) =>
        base.PlayShowAnimation(
            startCallback,
            () =>
            {
                endCallback();
                if (Data.NewLevel == FirstLevel && !IsClosing) PointAtClaimButton();
            },
            animationName);

    protected override void Claim()
    {
        ClaimButton.Interactable = false;
        _tutorialHand.AnimateHide();
        foreach (var item in _rewardItems) item.CreateRewardTween();
    }

    protected override void OnStart()
    {
        base.OnStart();
        LevelText.Text = Data.NewLevel.ToString(CultureInfo.InvariantCulture);
        CheerText.Text =
            _localizationManager.GetLocalizedString(string.Create(CultureInfo.InvariantCulture, $"levelup.cheer.{Data.NewLevel % Cheers}"));
        ShowRewards();
        if (_firstEvening?.IsNow == true)
        {
            Rays.Object.SetActive(false);
            this.Frame().Window.LocalScale = new(QuietSize);
        }
        else Confetti.Play();
        News.Chosen = LeadTo;
        if (!News.Show(Data.NewLevel)) this.Rect().SizeDelta -= new Vector2(0, NewsHeight);
    }

    private void LeadTo(MapItemDefinition building)
    {
        OnClaimButtonClick();
        _taskHintHelper.ShowMapItem(building.MapIndex, building.ItemType, building.ItemSubType);
    }

    private void ShowRewards()
    {
        var shown = 0;
        foreach (var reward in Data.Rewards)
        {
            var parts = ExperienceManager.GetPartsOf(reward).Count(part => part.Value != 0); // nothing is promised for the others
            var item = RewardItemTemplate.Create(RewardItemRoot);
            item.Init(reward, [.. Data.Promises.Skip(shown).Take(parts)]);
            _rewardItems.Add(item);
            shown += parts;
        }
        Layout.RebuildNow(RewardItemRoot);
        RewardItemRoot.LocalScale = new(Math.Min(1, Body.Rect.Width / RewardItemRoot.Rect.Width)); // many of them stay within the window
    }

    private void PointAtClaimButton()
    {
        _tutorialHand.AnimateShow(ClaimButton.Object, rotation: -120, distance: 50, delay: 0);
        _tutorialHand.AnimateTap();
    }
}
