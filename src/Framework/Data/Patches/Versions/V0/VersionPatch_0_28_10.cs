using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Two packages have other names; who has bought them can't buy them again.</summary>
public sealed class VersionPatch_0_28_10 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 28, 10);

    protected override void Change(IDataStorageModifier save)
    {
        var counts = save.Get<WispPaymentData>().PackageBuyCounts;
        foreach (var (former, name) in new[] { ("Welcome Pack v4", "welcome_v4"), ("Welcome Pack v3", "welcome_v3") })
            if (counts.TryGetValue(former, out var count)) counts[name] = count;
    }
}
