using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Defaults;

// For a host that has nothing better: files below the folder of the board, and tables that stand in its scene. The game itself takes
// only the templates and MergeUtils from here. Whatever else MergeHost names, each host has to bring.

/// <summary>All paths lie in the folder of the board.</summary>
public static class MergeUtils
{
    /// <summary>Of all templates.</summary>
    public const string TemplateFolder = BasePath + "Prefabs/";

    private const string BasePath = "BrcMergeGame/";

    private static string PathOf(string path) => BasePath + path;
    public static T? GetAsset<T>(string path) where T : class => MiniUtils.GetAssetAtPath<T>(PathOf(path));
    public static IReadOnlyList<T> GetArrayOfAssetsAtPath<T>(string path) where T : class =>
        MiniUtils.GetArrayOfAssetsAtPath<T>(PathOf(path));
}

public sealed class SpriteGatewayModule : ISpriteGateway
{
    public Sprite? GetSprite(string templateName) => MergeUtils.GetAsset<Sprite>("Sprites/Tiles/" + templateName);
}

public sealed class ResourcesGatewayModule : IResourcesGateway
{
    public IReadOnlyList<T> LoadAll<T>(string path) where T : class => MergeUtils.GetArrayOfAssetsAtPath<T>(path);
    public T? Load<T>(string path) where T : class => MergeUtils.GetAsset<T>(path);
}

public sealed class PrefabGatewayModule : IPrefabGateway
{
    public T InstantiatePrefab<T>(string path, Vector3 position, Transform root) where T : Component
    {
        var template = Templates.Get<T>(MergeUtils.TemplateFolder + path) ?? throw new InvalidOperationException($"No template \"{path}\"");
        var made = template.Create(root);
        made.Transform.LocalPosition = position;
        return made;
    }
}

public sealed class LogGatewayModule : ILogGateway
{
    public void LogAction(int actionId, int itemId) => App.Log(LogKind.Info, $"Action {actionId}");
    public void LogDiff(int actionId, int diffType, int diff, int current, int level, int itemId) =>
        App.Log(LogKind.Info, $"Action {actionId}: {diff} of {diffType} to {current}");
    public void SendLogEvent(string logContent, string className, string methodName) => App.Log(LogKind.Info, logContent);
}

public sealed class DefinitionGatewayModule : IDefinitionGateway
{
    public T? GetDefinition<T>() where T : class =>
        SceneDefinitionsProvider.IsManagerActive() ? SceneDefinitionsProvider.Instance.GetDefinitionAsset<T>() : null;
}
