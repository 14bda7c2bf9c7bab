/*
 * Drops from the save's buff list the entries whose value is exactly the text "0"; a text like
 * "0.0" stays.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Buffs that do nothing are gone.</summary>
public sealed class VersionPatch_0_43_13 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 43, 13);

    protected override void Change(IDataStorageModifier save) =>
        save.Get<WispBuffsData>().BuffsList.RemoveAll(buff => buff.BuffValue == "0");
}
