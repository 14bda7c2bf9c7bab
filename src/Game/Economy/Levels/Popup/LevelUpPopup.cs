using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>
/// A card from the cove beside the star of the level: what a new one opens and what it brings, which is paid however the card closes. The
/// player goes on with what they do. When they have had time to read it, it goes into the star by itself, and at once if they click it.
/// </summary>
public sealed class LevelUpPopup : GamePopup<LevelUpPopupData>
{
    public const float Width = 544;
    public const float Height = 344;

    private const float SecondsToRead = 7;

    /// <summary>So much lower is the card when the level opens nothing.</summary>
    private const float NewsHeight = 116;
    private const float Margin = 24;

    /// <summary>So many levels are worth some confetti.</summary>
    private const int LevelsToFeast = 10;

    /// <summary>So many sentences take turns.</summary>
    private const int Cheers = 14;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject(Optional = true)] private readonly ITeacher? _teacher = null;

    private readonly List<LevelUpRewardItem> _rewardItems = [];
    private float _secondsLeft = SecondsToRead;

    // Set by the template.
    public VelButton ClaimButton { get; set; } = null!;
    public Label LevelText { get; set; } = null!;
    public Label CheerText { get; set; } = null!;
    public RectTransform RewardItemRoot { get; set; } = null!;
    public Template<LevelUpRewardItem> RewardItemTemplate { get; set; } = null!;
    public LevelNews News { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override bool StandsAside => true;
    public override bool IsBlockerVisible => false;

    /// <summary>The star isn't to be seen, or lies behind a window, or somebody speaks there.</summary>
    private bool IsOutOfSight =>
        _teacher?.IsShown == true || PopupManager.IsAnyPopupOpen() || _hudController.IsHudAreaHidden(HudAreaType.Level);

    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists("levelUp");

    public override void OnClose()
    {
        base.OnClose();
        ClaimButton.Interactable = false;
        foreach (var item in _rewardItems) item.CreateRewardTween();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        ClaimButton.Clicked.Add(Leave);
        Listen<ExpeditionChangeStartedSignal>(Leave);
        LevelText.Text = Data.NewLevel.ToString(CultureInfo.InvariantCulture);
        CheerText.Text =
            _localizationManager.GetLocalizedString(string.Create(CultureInfo.InvariantCulture, $"levelup.cheer.{Data.NewLevel % Cheers}"));
        ShowRewards();
        if (Data.NewLevel % LevelsToFeast == 0) Confetti.Play();
        News.Chosen = LeadTo;
        if (!News.Show(Data.NewLevel)) Body.Filling(new Insets(0, 0, 0, NewsHeight));
    }

    /// <summary>Whoever looks at something else meanwhile hasn't read it.</summary>
    protected override void OnUpdate()
    {
        var isInSight = !IsOutOfSight;
        Body.Object.SetActive(isInSight);
        if (isInSight && (_secondsLeft -= Time.UnscaledDelta) <= 0) Leave();
    }

    private void Leave()
    {
        if (!IsClosing) PopupManager.Hide(this);
    }

    private void LeadTo(MapItemDefinition building)
    {
        Leave();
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
        RewardItemRoot.LocalScale = new(Math.Min(1, (Width - (2 * Margin)) / RewardItemRoot.Rect.Width)); // many of them stay within it
    }
}
