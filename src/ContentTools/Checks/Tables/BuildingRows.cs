/*
 * Joins the rows of all tables in BuildingTableAttribute.All into one list, so that rules can
 * treat every kind of building alike and still report a mistake in the table it came from.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>The rows of all kinds of buildings, whichever table they stand in.</summary>
internal static class BuildingRows
{
    /// <summary>
    /// Tables of the kind None are left out. The list is built anew at each call, so keep it if it
    /// is needed twice.
    /// </summary>
    public static List<BuildingRow> Buildings(this GameContent content) =>
    [
        .. from kind in BuildingTableAttribute.All
           where kind.Table.Kind != MapItemType.None
           from info in content.Table<IInfoTable>(kind.Table.Name).Infos
           select new BuildingRow(kind.Table.Name, kind.Table.Kind, (LevelUnlockableBuildingInfo)info),
    ];

    /// <summary>Tells a building apart in its table, whichever that is.</summary>
    public static string Row(this LevelUnlockableBuildingInfo building) => $"Id {building.Id}, {building.Type}";
}

internal sealed record BuildingRow(string Table, MapItemType Kind, LevelUnlockableBuildingInfo Info)
{
    public string SubType => Info.Type;
    /// <summary>
    /// Empty for what can't be restored, so callers may loop over it without asking.
    /// </summary>
    public IReadOnlyList<RestorationRequirement> Stages => (Info as RestorableBuildingInfo)?.RestorationRequirements ?? [];

    public Mistake Wrong(string cure) => Mistake.InTable(Table, Info.Row(), cure);
}
