namespace BrindleCove.Game.Quests.Tasks;

/// <summary>A task's handler leads to it, mostly because the player has asked. What is only marked where it lies isn't told.</summary>
public sealed record TaskHintStartedSignal(QuestTaskModel TaskModel);
