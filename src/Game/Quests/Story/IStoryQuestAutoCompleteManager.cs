namespace BrindleCove.Game.Quests.Story;

/// <summary>Ready once the quests behind the player have ended, as far as they can by themselves.</summary>
public interface IStoryQuestAutoCompleteManager : IService;
