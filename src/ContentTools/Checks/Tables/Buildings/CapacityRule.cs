/*
 * Looks through the stages of storage and energy for steps that cost nothing and for rows that
 * share a stage. Twins does the latter for both tables, which hand it only the id and stage of
 * their rows.
 */
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>Nobody gets a larger storage for nothing, and no stage of storage or energy takes the place of another.</summary>
public sealed class CapacityRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var storage = content.Table<InventoryStageInfoCollection>();
        var energy = content.Table<EnergyCapacityInfoCollection>();
        // The stage at MaxStage may lack requirements, since nothing comes after it to be paid
        // for.
        return
        [
            .. storage.InventoryStageInfos.Where(stage => stage.Stage < storage.MaxStage && stage.UpgradeRequirements.Count == 0)
                .Select(stage => Mistake.InTable<InventoryStageInfoCollection>(
                    $"Id {stage.Id}", "the next stage would be free. Say in \"UpgradeRequirements\" what it costs.")),
            .. Twins<InventoryStageInfoCollection>(storage.InventoryStageInfos.Select(stage => (stage.Id, stage.Stage))),
            .. Twins<EnergyCapacityInfoCollection>(energy.EnergyCapacityStageInfos.Select(stage => (stage.Id, stage.Stage))),
        ];
    }

    /// <summary>
    /// The first row of a stage is left alone and each further one reported: three rows with stage
    /// 2 give two mistakes, for the second and the third.
    /// </summary>
    private static IEnumerable<Mistake> Twins<T>(IEnumerable<(int Id, int Stage)> rows) =>
        from twins in rows.GroupBy(row => row.Stage)
        from row in twins.Skip(1)
        select Mistake.InTable<T>($"Id {row.Id}", $"another row has the \"Stage\" {row.Stage}, too. The game knows one of them only.");
}
