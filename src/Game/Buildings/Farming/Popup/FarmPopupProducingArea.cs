using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>A crop that grows: its time, gems to have it now, and compost for all beds.</summary>
public sealed class FarmPopupProducingArea : FertilizerArea
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    private MapItem _mapItem = null!; // set by Init

    protected override (int Item, int Count, int Seconds) Fertilizer => _farmManager.GetFertilizer();
    protected override string MissingText => "fertilizer_not_enough";
    protected override BankPopupShowSource BankSource => BankPopupShowSource.FarmFertilizer;

    public void Init(MapItem bed, FarmModel model)
    {
        _mapItem = bed;
        Init();
        GrowSlip.NameText.Text =
            LocalizationManager.GetLocalizedString(_resourceItemManager.GetResourceItemInfo(model.ResourceItemType).TranslationKey);
        InventoryInfoProvider.SetIcon(GrowSlip.Icon, model.ResourceItemType);
        var recipe = _farmManager.GetRecipeOfModel(bed.Definition, model);
        GrowSlip.Show(new(
            () => recipe == null ? 0 : _farmManager.GetRecipeTime(bed.Definition, recipe), () =>
                _farmManager.GetRemainingTime(bed.Definition),
            () => _farmManager.GetCompleteWithGemAmount(bed.Definition), Finish));
    }

    protected override object? FindGrowing(Hit hit) =>
        BedAt(hit) is { } bed && _farmManager.GetFarmModel(bed.Definition) is { State: FarmState.Producing } growing
        ? growing
        : null;

    protected override bool Use(Hit hit) => _farmManager.UseFertilizer(BedAt(hit)!.Definition);

    private MapItem? BedAt(Hit hit) =>
        hit.Collider.Object.Get<MapItemCollider>()?.MapItem is { } bed && _farmManager.IsFarm(bed.Definition) ? bed : null;

    /// <summary>Whoever pays for one bed may want the next one, too.</summary>
    private void Finish(int price)
    {
        if (!_farmManager.CompleteWithGem(_mapItem.Definition, price)) return;
        if (_farmManager.GetClosestFarmToCamera(_mapItem.Definition.ItemSubType) is { } next) PopupManager.Queue(new FarmPopupData(next));
        CancelDestroy();
    }
}
