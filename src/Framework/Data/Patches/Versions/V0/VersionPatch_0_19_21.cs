/*
 * Drops the furnace timers of the home map and the furnace records of all maps, so that no saved
 * progress is carried on.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Furnaces work in another way: all begin anew.</summary>
public sealed class VersionPatch_0_19_21 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 19, 21);

    protected override void Change(IDataStorageModifier save)
    {
        ResetFurnaceTimers(save.Get<WispTimeEntryData>());
        ResetFurnaceData(save.Get<WispFurnacesByMapData>());
    }

    /// <summary>
    /// Compares the whole owner name, so timers of other owners stay.
    /// </summary>
    private static void ResetFurnaceTimers(WispTimeEntryData timers) =>
        timers.RemoveOf(timer => timer.ClientName == OldTimers.Furnaces + "Base");

    private static void ResetFurnaceData(WispFurnacesByMapData furnaces) => furnaces.FurnacesOfMapDict.Clear();
}
