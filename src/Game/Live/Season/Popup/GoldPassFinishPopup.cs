using System.Diagnostics.CodeAnalysis;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>What was left of a season.</summary>
public sealed class GoldPassFinishPopupData : RewardPopupData
{
    [SetsRequiredMembers]
    public GoldPassFinishPopupData(GoldPassThemeData? theme, IReadOnlyList<PromisedReward> left)
        : base(nameof(GoldPassFinishPopup), PopupQueueOrders.GoldPassEvent) =>
        (Theme, Promises, TranslationKey) = (theme, left, GoldPassGifts.LeftTitle);

    public GoldPassThemeData? Theme { get; }
}

/// <summary>Says goodbye to a season. Whatever closes it, what was left of its gifts flies to the counters.</summary>
public sealed class GoldPassFinishPopup : RewardPopup
{
    /// <summary>More gifts need the room of the picture.</summary>
    private const int MostBelowPicture = 8;

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassThemeApplier _themeApplier = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public GoldPassFinishPopup() => OpenSound = "seasonEnd";

    public SceneObject View { get; set; } = null!; // these are set by the template
    public Image Background { get; set; } = null!;
    public Image CharacterImage { get; set; } = null!;

    protected override void OnStart()
    {
        base.OnStart();
        if (Data is not GoldPassFinishPopupData { Theme: { } theme }) return;
        var info = theme.GoldPassFinishPopupThemeInfo;
        _themeApplier.SetGuest(CharacterImage, info.Character);
        GoldPassThemeApplier.SetScene(Background, theme.GoldPassPopupThemeInfo.Background);
        if (!RunsAgain(theme))
            TitleText.SetLocalizationTextKey("season.over", "season", _localizationManager.GetLocalizedString(info.TitleTranslationKey));
        View.SetActive(Data.Promises.Count <= MostBelowPicture);
    }

    /// <summary>Several seasons in a row bear the same name. Nobody shall read that it is over and then see it over the new one.</summary>
    private bool RunsAgain(GoldPassThemeData theme) =>
        _goldPassManager.IsEventActive() && _goldPassManager.CurrentGoldPassTheme?.Id == theme.Id;
}
