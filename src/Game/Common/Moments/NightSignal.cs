namespace BrindleCove.Game.Common.Moments;

/// <summary>Night falls over the island for a scene, or ends with it.</summary>
public sealed record NightSignal(bool IsNight);
