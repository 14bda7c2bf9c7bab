using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>A well stands on the home island where some had cleared the ground.</summary>
public sealed class VersionPatch_0_10_15 : SavePatch
{
    private const string BASE_MAP_INDEX = "Base";
    private const int BASE_WELL_POS_X = 18;
    private const int BASE_WELL_POS_Y = 58;

    public override Version PatchVersion { get; } = new(0, 10, 15);

    protected override void Change(IDataStorageModifier save) =>
        save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault(BASE_MAP_INDEX)?.RemoveFromClearData(BASE_WELL_POS_X, BASE_WELL_POS_Y);
}
