namespace BrindleCove.Game.Quests.Story;

public sealed record StoryQuestActivatedSignal(StoryQuestModel StoryQuestModel);

/// <summary>Its rewards are committed, and the save knows of it.</summary>
public sealed record StoryQuestFinishedSignal(StoryQuestModel StoryQuestModel);

/// <summary>The player has its rewards. Fires once per reward.</summary>
public sealed record StoryQuestClaimedSignal(StoryQuestModel StoryQuestModel);
