using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.StandIns;

/// <summary>No step of the story ends by itself.</summary>
public sealed class NoQuestAutoCompletion : StandIn<IStoryQuestAutoCompleteManager>, IStoryQuestAutoCompleteManager;
