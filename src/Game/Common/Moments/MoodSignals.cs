namespace BrindleCove.Game.Common.Moments;

/// <summary>Night falls over the island for a scene, or ends with it.</summary>
public sealed record NightSignal(bool IsNight);

/// <summary>The lamp of the lighthouse goes round once in this time.</summary>
public sealed record LampTurnSignal(float Seconds);

/// <summary>The island's tune gives way to another one, or comes back.</summary>
/// <param name="Tune">Its name; null for the island's own.</param>
/// <param name="IsSudden">It begins with its first note, and doesn't come up slowly.</param>
public sealed record OtherTuneSignal(string? Tune, bool IsSudden = false);
