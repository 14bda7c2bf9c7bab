using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>The workshops of the former treasure island are gone, but their timers still ran.</summary>
public sealed class VersionPatch_1_12_10 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 12, 10);

    protected override void Change(IDataStorageModifier save) => save.Get<WispTimeEntryData>()
        .RemoveOf(timer => timer.ClientName?.Contains(OldTimers.Productions + "TreasureIsland", StringComparison.Ordinal) == true);
}
