namespace BrindleCove.Game.Common.Deeds;

/// <summary>Whether a report adds to a task's progress or replaces it.</summary>
public enum QuestNotifyStrategy
{
    Adding = 0,
    Changing = 1,
}
