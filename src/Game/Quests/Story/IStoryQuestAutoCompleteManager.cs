namespace BrindleCove.Game.Quests.Story;

/// <summary>Ends steps of the story that a new version of the game has made impossible.</summary>
public interface IStoryQuestAutoCompleteManager : IService;
