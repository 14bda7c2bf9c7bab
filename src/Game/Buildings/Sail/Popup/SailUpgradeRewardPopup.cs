using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <summary>The ship reaches another island: which one, and what comes with it.</summary>
public sealed class SailUpgradeRewardPopup : RewardPopup
{
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly IslandNames _islandNames = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Image ShipImage { get; set; } = null!; // this and the following: set by the template
    public IslandBadge MapImage { get; set; } = null!;
    public Label MapIndexText { get; set; } = null!;

    protected override void OnStart()
    {
        if (GetPopUpData() is not SailUpgradeRewardPopupData reached)
        {
            PopupManager.Hide(this);
            return;
        }

        var look = ShipLook.At(reached.Stage + 1, _templateManager);
        if (_templateManager.GetSprite(new(look, MapItemBuilder.WorldAtlas)) is { } ship) ShipImage.Sprite = ship;
        MapImage.Show(_iconManager.GetExpeditionIcon(reached.MapIndex), IslandLook.New);
        MapIndexText.Text = _localizationManager.GetLocalizedString("ship.next", "map", _islandNames.Of(reached.MapIndex));
        base.OnStart();
    }
}

/// <summary>The ship can go further: where to, and what comes with it.</summary>
public sealed class SailUpgradeRewardPopupData(string mapIndex, int stage) : RewardPopupData(nameof(SailUpgradeRewardPopup))
{
    public const string Title = "sailupgrade.reward.title";

    /// <summary>The island that she reaches now.</summary>
    public string MapIndex => mapIndex;

    /// <summary>How many stages she had before.</summary>
    public int Stage => stage;

    public static SailUpgradeRewardPopupData For(SailUpgradeRequirement reached, int stage, IReadOnlyList<PromisedReward> promises) =>
        new(reached.RequiredMapIndex, stage)
        {
            TranslationKey = Title,
            Promises = promises,
        };
}
