using System.Collections;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Leads to the people in the place of the island.</summary>
public sealed class PeopleRouter : Component
{
    protected override void OnStart() => StartRoutine(Lead());

    private static IEnumerator Lead()
    {
        while (!Scenes.IsLoaded(SceneNames.Preloader)) yield return null;
        Scenes.Load(AnimationTestScene.Name);
    }
}
