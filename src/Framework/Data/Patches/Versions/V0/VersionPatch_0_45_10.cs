namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Settings that were changed on this device count no longer.</summary>
public sealed class VersionPatch_0_45_10 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 45, 10);

    protected override void Change(IDataStorageModifier save) => Preferences.Delete("Vel.Configuration.OverrideCollection");
}
