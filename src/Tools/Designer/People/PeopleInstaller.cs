/*
 * Sets up the tool for people: it defines the animation test scene and binds PeopleRouter, which
 * loads that scene by the same name.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.People;

[OnlyInTool(DesignerTool.People)]
public sealed class PeopleInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Scenes.Define(AnimationTestScene.Name, AnimationTestScene.Build);
        BindService<IslandMaker>();
        BindService<PeopleRouter>();
        Container.BindSelf<PeopleChoice>().AsObject().Single();
    }
}
