/*
 * Loads the table of storage stages and looks rows up by stage number. Nothing may be asked before
 * PreloadAssets has filled _stages.
 */
using System.Collections;

namespace BrindleCove.Game.Economy.Storage;

public sealed class InventoryStageInfoProvider : Manager
{
    private InventoryStageInfoCollection _stages = null!; // set by PreloadAssets

    /// <summary>None, with a line in the log, for a stage that doesn't exist.</summary>
    public InventoryStageInfo? GetStageInfo(int stage)
    {
        if (_stages.InventoryStageInfosByStage.TryGetValue(stage, out var info)) return info;
        LogManager.sendLogErrorEvent(
            "Stage info is NULL", LogPriority.HIGH, nameof(InventoryStageInfoProvider), nameof(GetStageInfo),
            new Dictionary<string, object?> { ["Stage"] = stage });
        return null;
    }

    /// <summary>
    /// This counts the stages in the index, so it is also the highest stage number only while they
    /// run from 1 without gaps.
    /// </summary>
    public int GetMaxStage() => _stages.MaxStage;

    protected override IEnumerator PreloadAssets() => ReadNeededTable<InventoryStageInfoCollection>(collection => _stages = collection);
}
