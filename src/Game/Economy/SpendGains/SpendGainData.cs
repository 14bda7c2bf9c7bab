namespace BrindleCove.Game.Economy.SpendGains;

/// <summary>What spending brings.</summary>
/// <param name="CounterLimit">So much must be spent for a reward; the rest counts for the next one.</param>
/// <param name="RewardPerLimitComplete">How much is given each time.</param>
public readonly record struct SpendGainData(int CounterLimit, int RewardPerLimitComplete);
