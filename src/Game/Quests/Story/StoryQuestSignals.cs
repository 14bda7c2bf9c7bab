using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

public sealed record StoryQuestActivatedSignal(StoryQuestModel StoryQuestModel);

/// <summary>Something counted for a task, or its true progress was found to be another.</summary>
public sealed record StoryQuestTaskProgressSignal(StoryQuestModel StoryQuestModel, QuestTaskModel QuestTaskModel);

public sealed record StoryQuestTaskCompleteSignal(StoryQuestModel StoryQuestModel, QuestTaskModel QuestTaskModel);

/// <summary>The save knows of it. Its rewards are committed; one that has ended by itself has given what it could, or gives none.</summary>
public sealed record StoryQuestFinishedSignal(StoryQuestModel StoryQuestModel);

/// <summary>The player has one of its rewards. Fires once for a quest from which none flies.</summary>
public sealed record StoryQuestClaimedSignal(StoryQuestModel StoryQuestModel);

/// <summary>A quest of the great story has begun, or one of the story of an event's island. Small jobs of an event are neither.</summary>
public sealed record AnyStoryQuestActivatedSignal(IQuestModel Quest);

/// <summary>Such a quest is done.</summary>
public sealed record AnyStoryQuestFinishedSignal(IQuestModel Quest);
