namespace BrindleCove.Game.Cheats;

/// <summary>A tool of the makers begins to end quests.</summary>
public sealed record StoryQuestCheatStartedSignal;
