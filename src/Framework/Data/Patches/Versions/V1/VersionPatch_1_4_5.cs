using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>Workshops come at higher levels. Nobody loses one that they had: their level rises instead.</summary>
public sealed class VersionPatch_1_4_5 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 4, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var common = save.Get<WispCommonData>();
        var (former, present) = (ShippedTable.Read<Workshops>("1_4_5"), ShippedTable.Read<Workshops>("1_4_5_NEW"));
        var latest = former.ProductionBuildings.Where(workshop => workshop.UnlockLevel > 0 && workshop.UnlockLevel <= common.Level)
            .MaxBy(workshop => workshop.UnlockLevel);
        var now = present.ProductionBuildings.Find(workshop => workshop.Id == latest?.Id);
        if (now != null) common.Level = Math.Max(common.Level, now.UnlockLevel);
    }

    private sealed record Workshops(List<Workshop> ProductionBuildings);

    private sealed record Workshop(int Id, int UnlockLevel);
}
