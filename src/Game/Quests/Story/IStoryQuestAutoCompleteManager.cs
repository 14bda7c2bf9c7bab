namespace BrindleCove.Game.Quests.Story;

/// <summary>Ready once the quests that lie behind the player have ended.</summary>
public interface IStoryQuestAutoCompleteManager : IService;
