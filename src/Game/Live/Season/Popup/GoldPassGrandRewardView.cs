/*
 * Shows the gift that the pass adds to the last step of the season: its chest, its contents and
 * how far off it is. Init fills in what stays the same and must come before Refresh can do
 * anything. Refresh then picks text, buttons and tick from ownership and the state of the gift,
 * and runs again whenever the track is refreshed or a gift is claimed here.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>What waits for owners of the pass at the end of the way.</summary>
public sealed class GoldPassGrandRewardView : Component
{
    private const string TextKey = "ui.popup.goldpass.grandprize.";

    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    /// <summary>
    /// Set by Init, which the track calls only if the season has a grand prize and the pass is
    /// shown. The track refreshes this view in other seasons too, and Refresh then returns at once.
    /// </summary>
    private GoldPassEventData? _season;

    public Image ChestImage { get; set; } = null!; // all of these are set by the template
    public LocalizedLabelUI DescriptionText { get; set; } = null!;
    public IReadOnlyList<AmountParts> Content { get; set; } = [];
    public VelButton ClaimButton { get; set; } = null!;
    public VelButton UnlockButton { get; set; } = null!;
    public Label StageProgressText { get; set; } = null!;
    public Image ClaimedTickIcon { get; set; } = null!;

    public void Init(GoldPassEventData season)
    {
        _season = season;
        // The season needs at least one step, since ^1 throws on an empty list.
        var (rewards, chest) = (season.Stages[^1].GoldPassRewards, season.Stages[^1].GoldPassThumbnailName);
        if (chest != "")
            _thumbnailProvider.CacheAndSetSprite(ChestImage, DynamicSpriteBundleNames.GOLDPASS_THUMBNAILS_BUNDLENAME, chest);
        // The template has a fixed number of places. With three places and two rewards, the third
        // is hidden and skipped before rewards[2] is read.
        for (var i = 0; i < Content.Count; i++)
        {
            Content[i].Root.Object.SetActive(i < rewards.Count);
            if (i >= rewards.Count) continue;
            _inventoryInfoProvider.SetNamedIcon(Content[i].Icon, rewards[i]);
            Content[i].Text.Text = _tweenManager.GetTweenAmountText(rewards[i]);
        }
        Refresh();
    }

    public void Refresh()
    {
        if (_season == null) return;
        var (isOwned, isRunning) = (_goldPassManager.IsGoldPassActivated, _goldPassManager.IsStagesActive());
        var state = _gifts.GetRewardState(_season.Stages[^1], true);
        // The switch binds tighter than the plus, so it chooses just the end of the key. An owner
        // with no steps to go and the gift still unlocked gets
        // "ui.popup.goldpass.grandprize.unclaimed".
        DescriptionText.SetLocalizationTextKey(TextKey + (isOwned, isRunning) switch
        {
            (true, true) => "goldpassactive",
            (true, false) => state == GoldPassEventRewardState.Unlocked ? "unclaimed" : "claimed",
            (false, true) => "goldpasspassive.stagescomplete", // in spite of its name: steps are still to go
            _ => "goldpasspassive",
        });
        // Claim button, tick and progress each ask for a different state, so at most one of them
        // shows. The unlock button goes by ownership alone.
        ClaimButton.Object.SetActive(isOwned && state == GoldPassEventRewardState.Unlocked);
        UnlockButton.Object.SetActive(!isOwned);
        ClaimedTickIcon.Object.SetActive(state == GoldPassEventRewardState.Claimed);
        StageProgressText.Object.SetActive(isOwned && state == GoldPassEventRewardState.Locked);
        StageProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{_goldPassManager.GetStage()}/{_season.LastStage}");
    }

    protected override void OnStart()
    {
        UnlockButton.Clicked.Add(() => _goldPassManager.ShowOffer(LogConstants.GOLD_PASS_OFFERCLICK_FROM_GRANDREWARD));
        ClaimButton.Clicked.Add(OnClaimButtonClicked);
    }

    private void OnClaimButtonClicked()
    {
        // Refreshes at once if the claim goes through, and once more when the callback comes.
        if (_season != null && _gifts.ClaimGiftAnimated(_season.Stages[^1], ChestImage, AfterRewardClaimed)) Refresh();
    }

    private void AfterRewardClaimed()
    {
        // The window may be gone by the time the callback comes.
        if (this.IsAlive()) Refresh();
    }
}
