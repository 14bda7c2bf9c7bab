using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>Pictures from the atlas of the table.</summary>
public sealed class SpriteGatewayModule : ISpriteGateway
{
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    public Sprite? GetSprite(string templateName) => _mergeAtlasManager.GetMergeTileAtlas()?.Get(templateName);
}

public sealed class DefinitionGatewayModule : IDefinitionGateway
{
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;

    public T? GetDefinition<T>() where T : class => _mergeInfoManager.GetDefinitionAsset<T>();
}

/// <summary>First boards come with the content of the table, everything else from the built-in files.</summary>
public sealed class ResourcesGatewayModule : IResourcesGateway
{
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;

    public IReadOnlyList<T> LoadAll<T>(string path) where T : class =>
        path == "InitialBoards/" ? [.. _mergeInfoManager.InitialBoards.OfType<T>()] : Assets.Resources<T>(PrefabGatewayModule.Folder + path.TrimEnd('/'));

    public T? Load<T>(string path) where T : class => Assets.Resource<T>(PrefabGatewayModule.Folder + path);
}

public sealed class PrefabGatewayModule : IPrefabGateway
{
    public const string Folder = "BrcMergeGame/";
    public const string TemplateFolder = Folder + "Prefabs/";

    public T InstantiatePrefab<T>(string path, Vector3 position, Transform root) where T : Component
    {
        var template = Templates.Get<T>(TemplateFolder + path) ?? throw new InvalidOperationException($"No template \"{path}\" for the merge table");
        var made = template.Create(root);
        made.Transform.LocalPosition = position;
        return made;
    }
}
