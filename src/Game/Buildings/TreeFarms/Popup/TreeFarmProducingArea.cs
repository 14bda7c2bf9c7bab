/*
 * Shows what the tree bears, how much is still to come, the time left and the gem price, and lets
 * compost be dragged over beds. Init fills the slip. The overrides tell the base class which
 * fertilizer to use, which beds are growing and whether using it worked, and DragHit passes on
 * only the hits that FirstBed accepts.
 */
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>Fruit that grows: its time, gems to have it now, and compost for all trees.</summary>
public sealed class TreeFarmProducingArea : FertilizerArea
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly FirstBed _firstBed = null!;

    protected override (int Item, int Count, int Seconds) Fertilizer => _treeFarmManager.GetFertilizer();
    protected override string MissingText => FertilizerKind.NoCompost;
    protected override BankPopupShowSource BankSource => BankPopupShowSource.TreeFarmFertilizer;

    public override void Init(MapItem bed)
    {
        _firstBed.Await(bed);
        base.Init(bed);
        var definition = bed.Definition;
        // Without a tree there is nothing to tell, and the slip is left as it was.
        if (_treeFarmManager.GetTree(definition) is not { } tree) return;
        GrowSlip.NameText.Text = _goodsNames.Of(tree.Product);
        // With a total of 12 and 5 completed, the slip tells 7.
        var left = tree.ProductTotalAmount - _treeFarmManager.GetTreeFarmModel(definition).CompletedAmount;
        GrowSlip.TellLeft(LocalizationManager.GetLocalizedString("label.left", "count", $"{left}"));
        InventoryInfoProvider.SetIcon(GrowSlip.Icon, tree.Product);
        // Time and price are passed as functions, not values, because both change while the tree
        // grows.
        GrowSlip.Show(
            new(() => _treeFarmManager.GetTreeProductionTime(definition, tree), () => _treeFarmManager.GetRemainingTime(definition),
                () => _treeFarmManager.GetCompleteWithGemAmount(definition)), price => _treeFarmManager.CompleteWithGem(definition, price));
    }

    /// <summary>
    /// The kind of bed is asked first, so that the model is fetched only for tree beds; null means
    /// there is nothing to fertilize.
    /// </summary>
    protected override object? FindGrowing(MapItem bed) =>
        _treeFarmManager.IsTreeFarmBed(bed.Definition)
            && _treeFarmManager.GetTreeFarmModel(bed.Definition) is { State: TreeFarmState.Producing } growing ? growing : null;

    protected override void DragHit(Hit hit)
    {
        if (hit.Collider.Object.Get<MapItemCollider>()?.MapItem is { } touched && _firstBed.TryReach(touched)) base.DragHit(hit);
    }

    protected override bool Use(MapItem bed) => _treeFarmManager.UseFertilizer(bed.Definition);
}
