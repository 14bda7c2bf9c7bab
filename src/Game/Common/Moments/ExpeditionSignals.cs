namespace BrindleCove.Game.Common.Moments;

public sealed record ExpeditionActivatedSignal(string MapIndex);
public sealed record ExpeditionSeenFirstTimeSignal(string MapIndex);
public sealed record ExpeditionCompletedSignal(string MapIndex, bool InformPlayer);
public sealed record ExpeditionFinishedSignal(string MapIndex);

/// <summary>The journey begins; the old map still stands.</summary>
public sealed record ExpeditionChangeStartedSignal(string UnloadedMapIndex, string LoadedMapIndex);

/// <summary>The new map and its people are there, but the screen is still covered.</summary>
public sealed record ExpeditionChangedSignal(string UnloadedMapIndex, string LoadedMapIndex);

/// <summary>The player sees the new map and can touch it.</summary>
public sealed record ExpeditionVisibleSignal(string UnloadedMapIndex, string LoadedMapIndex, bool IsFromHint);
