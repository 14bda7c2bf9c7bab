using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed record FurnacePrizeProgressionSignal(int NewProgress);

/// <summary>The player has won the prize.</summary>
public sealed record FurnacePrizeProgressionCompletedSignal(IReadOnlyList<PromisedReward> EarnedRewards, string EarnedPrizeType,
    string MapItemDefinitionId);

/// <summary>It has rested and can be filled again.</summary>
public sealed record FurnacePrizeCooldownFinishedSignal(string MapItemDefinitionId);
