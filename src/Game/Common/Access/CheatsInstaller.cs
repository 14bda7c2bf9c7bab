using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.Access;

/// <summary>The gate before the makers' tools.</summary>
public sealed class CheatsInstaller : LastingFeatureInstaller
{
    /// <summary>Whoever plays counts as a maker: a setting of the build, -p:CheatAllowEveryone=true.</summary>
    private static bool AllowsEveryone => AppContext.TryGetSwitch("BrindleCove.CheatAllowEveryone", out var isOn) && isOn;

    public override void InstallBindings()
    {
        Container.Bind<bool>().AsInstance(AllowsEveryone).Id("Allow Everyone").OnlyInto<CheatAccessController>();
        BindService<CheatManager>();
        Container.BindSelfAndInterfaces<CheatAccessController>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<InGameOverlayCheatAccessHandler>().AsObject().Single().Eager();
    }
}
