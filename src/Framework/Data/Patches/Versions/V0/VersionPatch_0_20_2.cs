/*
 * Writes an amount into each workshop slot, chosen by the resource type that the slot holds.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A place at a workshop knows how many pieces it makes at once.</summary>
public sealed class VersionPatch_0_20_2 : SavePatch
{
    private const int DEFAULT_PRODUCT_AMOUNT = 1;

    /// <summary>
    /// Types that aren't listed fall back to 1: a slot with type 160 gets 3, one with 170 gets 2.
    /// </summary>
    private static readonly Dictionary<int, int> _productionAmountsByResourceType = new() { [170] = 2, [1850] = 2, [160] = 3 };

    public override Version PatchVersion { get; } = new(0, 20, 2);

    protected override void Change(IDataStorageModifier save) => SetProductionAmountForSlots(save.Get<WispProductionsByMapData>());

    private static void SetProductionAmountForSlots(WispProductionsByMapData productions)
    {
        // The state of a slot and any amount it had don't matter, so a second run would give the
        // same result.
        foreach (var map in productions.ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
                foreach (var slot in building.Slots)
                    slot.ProductionAmount =
                        _productionAmountsByResourceType.GetValueOrDefault(slot.ResourceItemType, DEFAULT_PRODUCT_AMOUNT);
    }
}
