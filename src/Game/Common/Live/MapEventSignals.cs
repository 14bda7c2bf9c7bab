using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Common.Live;

/// <summary>An event is played from now on, or goes on after a start of the game.</summary>
public sealed record EventStartedSignal(string EventName);

/// <summary>Its islands close.</summary>
public sealed record EventEndSignal;

/// <summary>The event is over, and none can follow it any more in its time.</summary>
public sealed record EventGroupEndSignal;

/// <summary>The calendar was looked at: what runs now, or comes next, may be another event.</summary>
public sealed record EventRefreshSignal;

/// <summary>The player has more tokens.</summary>
public sealed record EventRewardProgressSignal(int RewardProgress);

public sealed record EventQuestActivatedSignal(EventQuestModel EventQuestModel);

/// <summary>Something counted for a task, or its true progress was found to be another.</summary>
public sealed record EventQuestTaskProgressSignal(EventQuestModel EventQuestModel, QuestTaskModel QuestTaskModel);
public sealed record EventQuestTaskCompleteSignal(EventQuestModel EventQuestModel, QuestTaskModel QuestTaskModel);

/// <summary>Its tasks are done.</summary>
public sealed record EventQuestFinishedSignal(EventQuestModel EventQuestModel);

/// <summary>The player has clicked on its rewards.</summary>
/// <param name="ClaimPosition">Where, in the world.</param>
public sealed record EventQuestUserClickedClaimSignal(EventQuestModel QuestModel, Vector3 ClaimPosition);

/// <summary>Its rewards are given or committed.</summary>
public sealed record EventQuestClaimedSignal(EventQuestModel EventQuestModel);

/// <summary>The story of an island is told.</summary>
/// <param name="MapIndex">The name of the event, not that of the island.</param>
public sealed record EventMapCompletedSignal(string MapIndex);

/// <summary>The stories of all islands of the event are told.</summary>
public sealed record EventAllMapsCompletedSignal(string TemplateName);

/// <summary>The journey to another island of the event begins.</summary>
public sealed record EventNextMapLoadStartedSignal(MapInfo MapInfo);

/// <summary>Nothing is kept of that island any more.</summary>
public sealed record EventMapDataRemovedSignal(MapInfo MapInfo);

/// <summary>The player has seen a reward of a step arrive, or the end of a step whose rewards wait in the event's window.</summary>
public sealed record EventQuestRewardedSignal(EventQuestModel EventQuestModel);
