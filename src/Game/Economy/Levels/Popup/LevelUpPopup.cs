using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// A card from the cove: a new level, what it opens and what it brings, which is paid however the card closes. Any click closes it.
/// </summary>
public sealed class LevelUpPopup : RewardWindow<LevelUpPopupData>, IPointerClick
{
    /// <summary>So many levels are worth some confetti.</summary>
    private const int LevelsToFeast = 10;

    /// <summary>So many sentences take turns.</summary>
    private const int Cheers = 14;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    private readonly List<LevelUpRewardItem> _rewardItems = [];

    // Set by the template.
    public Label LevelText { get; set; } = null!;
    public Label CheerText { get; set; } = null!;
    public RectTransform RewardItemRoot { get; set; } = null!;
    public Template<LevelUpRewardItem> RewardItemTemplate { get; set; } = null!;
    public LevelNews News { get; set; } = null!;

    /// <summary>How much lower the window is when the level opens nothing.</summary>
    public float NewsHeight { get; set; }

    public override bool ComesByItself => true;
    public override bool HeedsAnyClick => true;

    public void OnPointerClick(PointerEvent e) => OnClaimButtonClick();

    public override void PlayPopupOpenSound()
    {
        SoundManager.PlaySoundIfExists("levelUp");
    }

    protected override void Claim()
    {
        ClaimButton.Interactable = false;
        foreach (var item in _rewardItems) item.CreateRewardTween();
    }

    protected override void OnStart()
    {
        base.OnStart();
        LevelText.Text = Data.NewLevel.ToString(CultureInfo.InvariantCulture);
        CheerText.Text =
            _localizationManager.GetLocalizedString(string.Create(CultureInfo.InvariantCulture, $"levelup.cheer.{Data.NewLevel % Cheers}"));
        ShowRewards();
        if (Data.NewLevel % LevelsToFeast == 0) Confetti.Play();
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
}
