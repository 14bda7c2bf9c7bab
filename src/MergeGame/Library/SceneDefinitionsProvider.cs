namespace BrindleCove.MergeGame.Library;

/// <summary>Tables that a scene brings along, for boards without a host that has any.</summary>
public sealed class SceneDefinitionsProvider : MiniGameSingletonComponent<SceneDefinitionsProvider>
{
    public List<object> DefinitionAssets { get; } = [];

    /// <summary>Of exactly that class.</summary>
    public T? GetDefinitionAsset<T>() where T : class => DefinitionAssets.Find(asset => asset.GetType() == typeof(T)) as T;
}
