/*
 * Derives two map indexes from the states of the expeditions: the last one activated and the last
 * one being played, by MapOrder.
 */
using BrindleCove.Framework.Data.Records;
using static BrindleCove.Framework.Data.Patches.Versions.OldExpeditions;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A save knows to which islands the player came last.</summary>
public sealed class VersionPatch_0_24_13 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 24, 13);

    protected override void Change(IDataStorageModifier save)
    {
        var record = save.Get<WispExpeditionsData>();
        // Both methods rely on this ascending order, as FindLast then returns the highest MapOrder
        // that fits.
        var inOrder = record.Expeditions.Values.OrderBy(expedition => expedition.MapOrder).ToList();
        SetLastActivatedMapIndex(record, inOrder);
        SetLastUnlockedMapIndex(record, inOrder);
    }

    private static void SetLastActivatedMapIndex(WispExpeditionsData record, List<WispExpeditionData> inOrder)
    {
        // Playing counts as activated too. With orders 1 and 2 playing and 3 activated, this gives
        // the third and the method below the second. Without a match the old value stays.
        if (inOrder.FindLast(expedition => expedition.State is EXPEDITION_ACTIVATED_STATE or EXPEDITION_PLAYING_STATE) is { } activated)
            record.LastActivatedMapIndex = activated.MapIndex;
    }

    private static void SetLastUnlockedMapIndex(WispExpeditionsData record, List<WispExpeditionData> inOrder)
    {
        if (inOrder.FindLast(expedition => expedition.State == EXPEDITION_PLAYING_STATE) is { } unlocked)
            record.LastUnlockedMapIndex = unlocked.MapIndex;
    }
}
