using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Live.Season;

/// <summary>The points of the season. The player holds them like anything else.</summary>
public sealed class GoldPassScoreController
{
    [Inject] private readonly GoldPassManager _goldPassManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public int GetCumulativeScore() => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.GoldPassEventScore);
    public void SetScore(int newScore) => _inventoryManager.SetValue(ExchangeType.Score, ScoreType.GoldPassEventScore, newScore);

    /// <summary>Since the furthest step that was reached.</summary>
    public int GetStageScore() =>
        GetCumulativeScore() - (_goldPassManager.CurrentGoldPassEventData?.GetCumulativeTarget(_goldPassManager.GetStage()) ?? 0);

    public int GetLastShownScore() => _goldPassManager.GoldPassEventModel.LastShownScore;
}
