using System.Collections;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Leads to a scene of the makers in the place of the island.</summary>
public abstract class DeskRouter : Component
{
    protected abstract string SceneName { get; }

    protected override void OnStart() => StartRoutine(Lead());

    private IEnumerator Lead()
    {
        while (!Scenes.IsLoaded(SceneNames.Preloader)) yield return null;
        Scenes.Load(SceneName);
    }
}
