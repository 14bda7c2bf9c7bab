using System.Collections;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Game.Merge.Content;

/// <summary>The pictures of the things. They are read when the table is first opened.</summary>
public sealed class MergeAtlasManager : Manager
{
    public const string TileAtlas = "MergeTileAtlas";

    private SpriteAtlas? _tileAtlas;

    /// <summary>None until it has been read.</summary>
    public SpriteAtlas? GetMergeTileAtlas() => _tileAtlas;

    /// <summary>By the template name of a thing.</summary>
    public Sprite? FindPicture(string templateName) => GetMergeTileAtlas()?.Get(templateName);

    /// <summary>By the number of its definition.</summary>
    public Sprite? FindPicture(int definitionId) =>
        FindPicture(TileDefinitionManager.Instance.GetTileDefinitionData(definitionId)!.TemplateName);

    /// <summary>Wait for it before things are shown.</summary>
    public IEnumerator Load()
    {
        if (_tileAtlas != null) yield break;
        LoadAsset<SpriteAtlas>(MergeInfoManager.MERGE_BUNDLE_NAME, TileAtlas, atlas => _tileAtlas = atlas);
        yield return WaitForAssets();
    }
}
