/*
 * Numbers the reward milestones of the first tavern on the home map by their targets.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The gifts of the tavern at home have ids.</summary>
public sealed class VersionPatch_0_27_5 : SavePatch
{
    /// <summary>
    /// Target 10 gets id 1, 7 gets 2 and 3 gets 3; any other target ends up with id 0.
    /// </summary>
    private static readonly Dictionary<int, int> milestoneIdByTarget = new() { [10] = 1, [7] = 2, [3] = 3 };

    public override Version PatchVersion { get; } = new(0, 27, 5);

    protected override void Change(IDataStorageModifier save)
    {
        // Without a home map or a tavern this is null, and the loop has nothing to do.
        var tavern = save.Get<WispTavernsByMapData>().TavernsOfMapDict.GetValueOrDefault("Base")?.Taverns.FirstOrDefault();
        foreach (var milestone in tavern?.RewardTrackMilestones ?? [])
            milestone.Id = milestoneIdByTarget.GetValueOrDefault(milestone.Target);
    }
}
