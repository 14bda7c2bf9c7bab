using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Live.Season;

/// <summary>The points of the season. The player holds them like anything else.</summary>
public sealed class GoldPassScoreController
{
    [Inject] private readonly SeasonBook _book = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public int GetCumulativeScore() => _book.Score;
    public void SetScore(int newScore) => _inventoryManager.SetValue(ExchangeType.Score, ScoreType.GoldPassEventScore, newScore);

    /// <summary>Since the furthest step that was reached.</summary>
    public int GetStageScore() => _book.Score - (_book.Season?.GetCumulativeTarget(_book.Stage) ?? 0);

    public int GetLastShownScore() => _book.Progress.LastShownScore;

    /// <summary>For the log of the makers.</summary>
    internal string Describe() => string.Create(CultureInfo.InvariantCulture,
        $"""
        Stage: {_book.Stage}
        Score: {GetStageScore()}
        LastSeenStage: {_book.Progress.LastShownStage}
        LastSeenScore: {GetLastShownScore()}
        Next target: {_book.Season?.GetTargetForStage(_book.Stage) ?? 0}
        Cumulative Score: {GetCumulativeScore()}

        """);
}
