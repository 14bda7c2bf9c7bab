using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The tavern at home gives other gifts, and counts from the first.</summary>
public sealed class VersionPatch_0_55_14 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 55, 14);

    protected override void Change(IDataStorageModifier save)
    {
        foreach (var tavern in save.Get<WispTavernsByMapData>().TavernsOfMapDict.GetValueOrDefault("Base")?.Taverns ?? [])
        {
            tavern.RewardTrackMilestones.Clear();
            tavern.RewardTrackProgress = 0;
        }
    }
}
