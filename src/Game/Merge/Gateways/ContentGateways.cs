/*
 * Answers the board's requests for pictures, definitions and asset files by passing them to the
 * injected managers or to MergeUtils, so injection must precede the first call.
 */
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Defaults;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>Pictures from the atlas of the table.</summary>
public sealed class SpriteGatewayModule : ISpriteGateway
{
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    public Sprite? GetSprite(string templateName) => _mergeAtlasManager.FindPicture(templateName);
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

    /// <summary>
    /// Only this exact folder is diverted. OfType drops entries that aren't T, so a mismatched T
    /// gives an empty list, not an exception. Load has no such branch.
    /// </summary>
    public IReadOnlyList<T> LoadAll<T>(string path) where T : class =>
        path == TileMap.InitialBoardFolder ? [.. _mergeInfoManager.InitialBoards.OfType<T>()] : MergeUtils.GetArrayOfAssetsAtPath<T>(path);

    public T? Load<T>(string path) where T : class => MergeUtils.GetAsset<T>(path);
}
