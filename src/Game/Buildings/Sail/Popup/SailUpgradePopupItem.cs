using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <summary>One thing that the ship needs. Its card turns green when all of it is given, or everything is there to be given.</summary>
public sealed class SailUpgradePopupItem : Component
{
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private MapItemDefinition _ship = null!; // set by Init

    public PartialProgressRequiredItem Row { get; set; } = null!; // these are set by the template
    public RequirementParts<GemButton> Parts { get; set; } = null!;

    /// <summary>The card has no room for the name of the goods: a click tells it.</summary>
    public Button CardButton { get; set; } = null!;

    public void Init(MapItemDefinition ship, ExchangeData ingredient, Action onHint)
    {
        _ship = ship;
        var info = _sailManager.GetSailBuildingInfo(ship.ItemSubType);
        Row.Init(ship, ingredient, onHint, true, _sailManager, LogConstants.SAIL_UPGRADED_WITH_GEMS,
            GemSpendReasonType.BuySailUpgradeStageResources, new(BankPopupShowSource.SailGem, info.Id, info.ExtraOf(ship)));
        CardButton.Clicked.Replace(() => _tooltip.ShowAt(CardButton.Rect(), Parts.Name.Text));
        Refresh();
    }

    public void Refresh()
    {
        Row.Refresh();
        var ingredient = Row.GetExchangeData();
        var isGiven = _sailManager.GetPartialProgressModel(_ship) is { } model && model.GetRemainingRequiredData(ingredient) <= 0;
        Parts.Root.Sprite = Pictures.Ui(isGiven || Row.IsGivenWithAll ? "card-chosen" : "card");
        Parts.ReadyIcon.Object.SetActive(isGiven); // it would lie over the amount
    }
}
