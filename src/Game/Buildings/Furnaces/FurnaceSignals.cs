using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed record FurnacePrizeProgressionSignal(int NewProgress);

/// <summary>The player has won the prize.</summary>
public sealed record FurnacePrizeProgressionCompletedSignal(IReadOnlyList<ExchangeData> EarnedRewards, string EarnedPrizeType, string MapItemDefinitionId);

/// <summary>It has rested and can be filled again.</summary>
public sealed record FurnacePrizeCooldownFinishedSignal(string MapItemDefinitionId);
