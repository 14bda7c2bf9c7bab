namespace BrindleCove.Game.Reviews;

/// <summary>When one kind of review is asked for.</summary>
/// <param name="StoryQuestFinishTriggerRequirement">So many points have to come from quests of the story.</param>
/// <param name="EventQuestFinishTriggerRequirement">So many from those of events.</param>
/// <param name="TotalTriggerRequirement">And so many in all.</param>
/// <param name="CooldownStopTotalTriggerRequirement">So many would end the peace early, if anything counted towards them.</param>
/// <param name="Cooldown">Seconds of peace after an answer.</param>
public sealed record RateAppConfiguration(
    int StoryQuestFinishTriggerRequirement, int EventQuestFinishTriggerRequirement, int TotalTriggerRequirement,
    int CooldownStopTotalTriggerRequirement, int Cooldown);
