using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>How far one task of one quest is. Progress may pass the target.</summary>
public sealed class QuestTaskModel(BaseQuestInfo questInfo, TaskInfo taskInfo)
{
    public BaseQuestInfo QuestInfo { get; } = questInfo;
    public TaskInfo TaskInfo { get; } = taskInfo;
    public int Progress { get; private set; }

    /// <summary>The only island where it counts what they do; none: any will do.</summary>
    public string? OnlyMapIndex =>
        QuestInfo is MapSideQuestInfo || MapTypeHelper.IsEventMap(QuestInfo.MapIndex) ? QuestInfo.MapIndex : null;

    /// <summary>As players read it: never more than it asks for.</summary>
    public int Done => Math.Clamp(Progress, 0, TaskInfo.Target);

    public bool IsProgressComplete() => Progress >= TaskInfo.Target;
    public void AddProgress(int amount) => Progress += amount;
    public void ChangeProgress(int amount) => Progress = amount;

    public void DoProgress(QuestNotifyStrategy strategy, int amount)
    {
        if (strategy == QuestNotifyStrategy.Adding) AddProgress(amount);
        else ChangeProgress(amount);
    }
}
