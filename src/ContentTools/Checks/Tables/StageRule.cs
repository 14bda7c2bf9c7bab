/*
 * Reports each storage stage below MaxStage that has no upgrade requirements.
 */
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Nobody gets a larger storage for nothing.</summary>
public sealed class StorageRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var table = content.Table<InventoryStageInfoCollection>();
        // Requirements stand with the stage that is left: with MaxStage 5, an empty list is a
        // mistake at stage 4 but not at 5.
        return table.InventoryStageInfos.Where(stage => stage.Stage < table.MaxStage && stage.UpgradeRequirements.Count == 0)
            .Select(stage => Mistake.InTable<InventoryStageInfoCollection>(
                $"Id {stage.Id}", "the next stage would be free. Say in \"UpgradeRequirements\" what it costs."));
    }
}
