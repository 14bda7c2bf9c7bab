/*
 * Adds one hearth of fire to the inventory if quest 965 is finished, the campfire on the Base map
 * is restored and the fountain isn't. A save without restorations for that map gets nothing.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Who has mended the campfire but not yet the fountain needs another hearth of fire.</summary>
public sealed class VersionPatch_1_32_1 : SavePatch
{
    private const int QUEST_NO = 965;
    private const string MAP_INDEX = "Base";
    private const string HEARTH_OF_FIRE_RESOURCE_ITEM_TYPE = OldGoods.RESOURCE_ITEM_HEARTH_OF_FIRE;

    public override Version PatchVersion { get; } = new(1, 32, 1);

    protected override void Change(IDataStorageModifier save)
    {
        if (save.Get<WispRestorationsByMapData>().RestorationsOfMap.GetValueOrDefault(MAP_INDEX)?.MapItemRestorations is not { } ruins)
            return;
        if (save.Get<WispStoryQuestsData>().FinishedQuests.Contains(QUEST_NO)
            && IsWhole("FurnaceBuilding_Campfire_1_4") && !IsWhole("ClaimableBuilding_AngelFountain_1_3"))
        {
            save.Get<WispInventoryData>().ResourceItem.AddOne(HEARTH_OF_FIRE_RESOURCE_ITEM_TYPE);
        }

        // An id that isn't in the list counts as not whole: a missing fountain still allows the
        // gift, a missing campfire doesn't.
        bool IsWhole(string id) => ruins.Exists(ruin => ruin.MapItemDefinitionId == id && ruin.IsRestored == 1);
    }
}
