using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// Workshops come at higher levels. Nobody loses one that they had: their level rises instead. The two tables that the game ships with
/// agree, so with them nobody rises.
/// </summary>
public sealed class VersionPatch_1_4_5 : SavePatch
{
    public override Version PatchVersion { get; } = new(1, 4, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var common = save.Get<WispCommonData>();
        var (former, present) = (ShippedTable.Read<Workshops>("1_4_5"), ShippedTable.Read<Workshops>("1_4_5_NEW"));
        var had = former.ProductionBuildings.Where(workshop => workshop.UnlockLevel > 0 && workshop.UnlockLevel <= common.Level)
            .Select(workshop => workshop.Id).ToHashSet();
        common.Level = present.ProductionBuildings.Where(workshop => had.Contains(workshop.Id)).Select(workshop => workshop.UnlockLevel)
            .Append(common.Level).Max();
    }

    private sealed record Workshops(List<Workshop> ProductionBuildings);

    private sealed record Workshop(int Id, int UnlockLevel);
}
