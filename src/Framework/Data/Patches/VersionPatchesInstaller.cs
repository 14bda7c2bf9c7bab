using BrindleCove.Framework.Data.Patches.Versions.V0;
using BrindleCove.Framework.Data.Patches.Versions.V1;

namespace BrindleCove.Framework.Data.Patches;

/// <summary>
/// The patches, in the order in which they run. Each counts on what those before it have done, so a new one goes to the
/// end. It bears the version of the release that brings it, which must be above the one that players have: a save needs no patch up to the
/// version that last wrote it. 1.32.0 stands behind 1.32.1 on purpose: so it never runs.
/// </summary>
public sealed class VersionPatchesInstaller : Installer
{
    public static IReadOnlyList<Type> Order { get; } =
    [
        typeof(VersionPatch_0_1_15), typeof(VersionPatch_0_4_13), typeof(VersionPatch_0_7_21), typeof(VersionPatch_0_9_10),
        typeof(VersionPatch_0_10_15), typeof(VersionPatch_0_12_5), typeof(VersionPatch_0_13_11), typeof(VersionPatch_0_13_17),
        typeof(VersionPatch_0_14_20), typeof(VersionPatch_0_16_11), typeof(VersionPatch_0_19_21), typeof(VersionPatch_0_20_2),
        typeof(VersionPatch_0_24_13), typeof(VersionPatch_0_27_5), typeof(VersionPatch_0_28_10), typeof(VersionPatch_0_28_14),
        typeof(VersionPatch_0_29_2), typeof(VersionPatch_0_29_6), typeof(VersionPatch_0_30_9), typeof(VersionPatch_0_34_30),
        typeof(VersionPatch_0_40_14), typeof(VersionPatch_0_40_21), typeof(VersionPatch_0_41_7), typeof(VersionPatch_0_43_13),
        typeof(VersionPatch_0_44_9), typeof(VersionPatch_0_45_10), typeof(VersionPatch_0_45_16), typeof(VersionPatch_0_48_4),
        typeof(VersionPatch_0_51_20), typeof(VersionPatch_0_55_14), typeof(VersionPatch_0_56_3), typeof(VersionPatch_0_58_6),
        typeof(VersionPatch_0_58_7), typeof(VersionPatch_0_59_4), typeof(VersionPatch_1_3_14), typeof(VersionPatch_1_4_5),
        typeof(VersionPatch_1_6_7), typeof(VersionPatch_1_8_1), typeof(VersionPatch_1_9_5), typeof(VersionPatch_1_10_21),
        typeof(VersionPatch_1_11_13), typeof(VersionPatch_1_12_3), typeof(VersionPatch_1_12_7), typeof(VersionPatch_1_12_10),
        typeof(VersionPatch_1_14_5), typeof(VersionPatch_1_22_9), typeof(VersionPatch_1_28_1), typeof(VersionPatch_1_31_0),
        typeof(VersionPatch_1_31_1), typeof(VersionPatch_1_31_3), typeof(VersionPatch_1_31_15), typeof(VersionPatch_1_32_1),
        typeof(VersionPatch_1_32_0), typeof(VersionPatch_1_32_26), typeof(VersionPatch_1_33_5), typeof(VersionPatch_1_33_8),
    ];

    public override void InstallBindings()
    {
        foreach (var patch in Order) Container.Bind<VersionPatchBase>().To(patch).AsObject().OnlyInto<VersionUpdaterSettings>();
    }
}
