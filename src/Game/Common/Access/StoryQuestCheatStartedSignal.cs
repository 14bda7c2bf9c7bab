namespace BrindleCove.Game.Common.Access;

/// <summary>A tool of the makers begins to end quests.</summary>
public sealed record StoryQuestCheatStartedSignal;
