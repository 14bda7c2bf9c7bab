/*
 * Shows one growing crop and lets the player end the wait with gems or compost. Init writes name
 * and icon once and gives the slip functions for the changing figures; Finish gets the price back
 * from the slip and Use spends compost on a bed. All state lives in the farm manager.
 */
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>A crop that grows: its time, gems to have it now, and compost for all beds.</summary>
public sealed class FarmPopupProducingArea : FertilizerArea
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    protected override (int Item, int Count, int Seconds) Fertilizer => _farmManager.GetFertilizer();
    protected override string MissingText => FertilizerKind.NoCompost;
    protected override BankPopupShowSource BankSource => BankPopupShowSource.FarmFertilizer;

    public void Init(MapItem bed, FarmModel model)
    {
        Init(bed);
        GrowSlip.NameText.Text = _goodsNames.Of(model.ResourceItemType);
        InventoryInfoProvider.SetIcon(GrowSlip.Icon, model.ResourceItemType);
        var recipe = _farmManager.GetRecipeOfModel(bed.Definition, model);
        // Functions instead of values, so that each call reads the current time and gem price. If
        // no recipe is found for the model, the total time is 0.
        GrowSlip.Show(
            new(() => recipe == null ? 0 : _farmManager.GetRecipeTime(bed.Definition, recipe),
                () => _farmManager.GetRemainingTime(bed.Definition), () => _farmManager.GetCompleteWithGemAmount(bed.Definition)), Finish);
    }

    /// <summary>
    /// IsFarm is tested first, so GetFarmModel is not asked about other things on the map.
    /// </summary>
    protected override object? FindGrowing(MapItem bed) =>
        _farmManager.IsFarm(bed.Definition) && _farmManager.GetFarmModel(bed.Definition) is { State: FarmState.Producing } growing
        ? growing
        : null;

    protected override bool Use(MapItem bed) => _farmManager.UseFertilizer(bed.Definition);

    /// <summary>Whoever pays for one bed may want the next one, too.</summary>
    private void Finish(int price)
    {
        // When the purchase is refused, the slip stays open and no next bed is queued.
        if (!_farmManager.CompleteWithGem(Bed.Definition, price)) return;
        if (_farmManager.GetClosestFarmToCamera(Bed.Definition.ItemSubType) is { } next)
            PopupManager.Queue(new FarmPopupData(next) { ComesByItself = true }); // a second click on the button isn't for this one
        CancelDestroy();
    }
}
