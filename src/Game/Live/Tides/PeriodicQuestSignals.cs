using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides;

public sealed record PeriodicQuestEventActivatedSignal;

/// <summary>Its time is over.</summary>
public sealed record PeriodicQuestEventExpiredSignal(int EventId);

/// <summary>Nothing of it counts any more.</summary>
public sealed record PeriodicQuestEventEndSignal(int EventId);
public sealed record PeriodicQuestNoMoreNewEventSignal;
public sealed record PeriodicQuestGroupActivatedSignal(int GroupId);
public sealed record PeriodicQuestGroupExpiredSignal(int GroupId);

/// <summary>Another day took the place of one that still ran. Nothing in the game brings that about yet.</summary>
public sealed record PeriodicQuestGroupChangedSignal(string OldGroupId, string NewGroupId);

/// <summary>No more quests this week.</summary>
public sealed record PeriodicQuestAllGroupsEndSignal;
public sealed record PeriodicQuestActivatedSignal(PeriodicQuestModel QuestModel);
public sealed record PeriodicQuestCompletedSignal(PeriodicQuestModel QuestModel);
public sealed record PeriodicQuestTaskProgressSignal(PeriodicQuestModel QuestModel, QuestTaskModel TaskModel);
public sealed record PeriodicQuestTaskCompletedSignal(PeriodicQuestModel QuestModel, QuestTaskModel TaskModel);
public sealed record PeriodicQuestPopupClosedSignal;
