using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Table;

/// <summary>What Odda pays for a thing on the table, and how it changes hands.</summary>
public sealed class ThingSale
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;

    public ExchangeData PriceOf(TileElementSave tile) =>
        new(ExchangeType.Score, ScoreType.Coin, _mergeInfoManager.GetMergeItemCoinValue(tile.DefinitionId));

    /// <summary>The board is saved without it at once, or it could be sold twice.</summary>
    /// <returns>False: it isn't there any more.</returns>
    public bool Sell(TileElementSave tile)
    {
        if (!TileRemoveManager.Instance.RemoveMergeItemFromBoard(tile.Position.x, tile.Position.y)) return false;
        _exchangeManagerWrapper.HandleConditionalExchange(PriceOf(tile), LogConstants.MERGE_ITEM_REMOVED, forceProcess: true);
        MergeGameManager.Instance.SaveGame(false);
        return true;
    }
}
