using System.Globalization;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Puts a certain thing on the board.</summary>
public sealed class TileGenerateManager : MiniGameBaseManager<TileGenerateManager>
{
    /// <returns>False, with the reason in the log: there is no such thing, or no room for it.</returns>
    public bool GenerateTile(int definitionId)
    {
        if (TileDefinitionManager.Instance.GetTileDefinitionData(definitionId) == null)
            App.Log(LogKind.Warning, "Definition id is not exists: " + definitionId.ToString(CultureInfo.InvariantCulture));
        else if (TileMap.Instance.GenerateFixedNewTile(definitionId)) return true;
        else App.Log(LogKind.Warning, "Board filled");
        return false;
    }
}
