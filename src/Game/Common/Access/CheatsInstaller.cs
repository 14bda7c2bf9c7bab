using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.Access;

/// <summary>The gate before the makers' tools.</summary>
public sealed class CheatsInstaller : LastingFeatureInstaller
{
    public bool AllowEveryone { get; init; }

    public override void InstallBindings()
    {
        Container.Bind<bool>().AsInstance(AllowEveryone).Id("Allow Everyone").OnlyInto<CheatManager>();
        Container.Bind<bool>().AsInstance(AllowEveryone).Id("Allow Everyone").OnlyInto<CheatAccessController>();
        Container.BindSelfAndInterfaces<CheatManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CheatAccessController>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<InGameOverlayCheatAccessHandler>().AsObject().Single().Eager();
    }
}
