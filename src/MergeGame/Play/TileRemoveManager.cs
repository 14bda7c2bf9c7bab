using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Counts the things of the board and takes them off it.</summary>
public sealed class TileRemoveManager : MiniGameBaseManager<TileRemoveManager>
{
    public void RemoveMergeItemsForOrder(IEnumerable<int> definitionList)
    {
        foreach (var definitionId in definitionList) RemoveMergeItemFromBoard(definitionId);
    }

    /// <summary>Takes one that is free.</summary>
    /// <returns>What it looked like and where it lay; the default if there was none.</returns>
    public TileRemoveResult RemoveMergeItemFromBoard(int definitionId)
    {
        if (TileMap.Instance.GetBoardValuesList().FirstOrDefault(cell => IsFree(cell.Item, definitionId)) is not { } cell)
        {
            App.Log(LogKind.Warning, "Tile is not found or not in normal state");
            return default;
        }

        var result = new TileRemoveResult(SpriteOf(definitionId), cell.Item.Transform.Position);
        cell.Item.Hide();
        TileMap.Instance.NoteChange();
        MergeHost.Triggers.OnMergeItemRemovedForRequest(cell.Transform, definitionId, result.Sprite);
        return result;
    }

    /// <summary>Takes what lies there, if it is free.</summary>
    /// <returns>False: nothing is, or it isn't.</returns>
    public bool RemoveMergeItemFromBoard(int cellX, int cellY)
    {
        if (TileMap.Instance[new(cellX, cellY)] is not { Item.SaveData: { } tile } cell) return false;
        if (tile.State != TileElementState.None)
        {
            App.Log(LogKind.Warning, $"Tile is not in normal state ({tile.State})");
            return false;
        }

        cell.Item.Hide();
        TileMap.Instance.NoteChange();
        MergeHost.Triggers.OnMergeItemRemoved(cell.Transform, tile.DefinitionId, SpriteOf(tile.DefinitionId));
        return true;
    }

    /// <summary>At least one of each, in any state.</summary>
    public bool HasItemsOnBoard(IEnumerable<int> definitionIds) => definitionIds.All(id => HasItemOnBoard(id) > 0);

    /// <summary>How many there are in any state.</summary>
    public int HasItemOnBoard(int definitionId) =>
        TileMap.Instance.GetBoardValuesList().Count(cell => cell.Item.SaveData?.DefinitionId == definitionId);

    /// <summary>How many are free.</summary>
    public int GetItemCountOnBoard(int definitionId)
    {
        var (cells, count) = (TileMap.Instance.GetBoardValuesList(), 0);
        for (var i = 0; i < cells.Count; i++)
        {
            if (IsFree(cells[i].Item, definitionId)) count++;
        }

        return count;
    }

    private static Sprite? SpriteOf(int definitionId) =>
        MergeHost.Sprites.GetSprite(TileDefinitionManager.Instance.Require(definitionId).TemplateName);

    private static bool IsFree(TileElement element, int definitionId) =>
        element.SaveData is { State: TileElementState.None } tile && tile.DefinitionId == definitionId;
}

/// <summary>So that whoever took a thing can let it fly from where it lay.</summary>
public readonly record struct TileRemoveResult(Sprite? Sprite, Vector3 WorldPosition);
