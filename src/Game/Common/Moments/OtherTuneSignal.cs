namespace BrindleCove.Game.Common.Moments;

/// <summary>The island's tune gives way to another one, or comes back.</summary>
/// <param name="Tune">Its name; null for the island's own.</param>
public sealed record OtherTuneSignal(string? Tune);
