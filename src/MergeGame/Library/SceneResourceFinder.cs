namespace BrindleCove.MergeGame.Library;

public sealed class SceneResourceFinder : MiniSingletonComponent<SceneResourceFinder>
{
    /// <summary>The first active one in any loaded scene.</summary>
    public T? FindOnScene<T>() where T : Component => Scenes.First<T>();
}
