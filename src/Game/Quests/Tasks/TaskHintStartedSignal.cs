namespace BrindleCove.Game.Quests.Tasks;

/// <summary>The way to a task is shown, whether the player asked for it or not.</summary>
public sealed record TaskHintStartedSignal(QuestTaskModel TaskModel);
