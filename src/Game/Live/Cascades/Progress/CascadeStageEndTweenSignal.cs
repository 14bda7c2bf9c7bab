namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>A bar begins to show that a stage is finished.</summary>
/// <param name="CurrentTrack">How many are finished by now.</param>
public sealed record CascadeStageEndTweenSignal(int CurrentTrack);
