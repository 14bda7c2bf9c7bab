/*
 * Gives DeskRouter the animation test scene as the one to load once the preloader is there.
 */
using BrindleCove.Tools.Designer.Start;

namespace BrindleCove.Tools.Designer.People;

public sealed class PeopleRouter : DeskRouter
{
    protected override string SceneName => AnimationTestScene.Name;
}
