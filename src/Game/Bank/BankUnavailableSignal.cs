namespace BrindleCove.Game.Bank;

/// <summary>The player lacks this score, and there is nowhere to buy it: its counter shakes.</summary>
public sealed record BankUnavailableSignal(int ScoreType);
