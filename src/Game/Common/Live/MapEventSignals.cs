using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Common.Live;

public sealed record EventStartedSignal;
/// <summary>Its islands close.</summary>
public sealed record EventEndSignal;
public sealed record EventQuestActivatedSignal;
public sealed record EventQuestFinishedSignal;

/// <summary>The journey to another island of the event begins.</summary>
public sealed record EventNextMapLoadStartedSignal(MapInfo MapInfo);

/// <summary>Nothing is kept of that island any more.</summary>
public sealed record EventMapDataRemovedSignal(MapInfo MapInfo);

/// <summary>The player has done all that its islands asked for.</summary>
public sealed record EventMapCompletedSignal;
