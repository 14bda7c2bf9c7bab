using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Cheats.Access;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Cheats;

/// <summary>The list of cheats, what opens it, and what takes up changed content for them.</summary>
public sealed class CheatListInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<CheatList>().AsObject().Single();
        Container.BindSelf<ChangedContent>().AsComponent().Single().Eager();
        Container.BindSelf<CheatActivateListener>().AsComponent().Single().Eager();
    }
}
