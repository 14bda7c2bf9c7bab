using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Tasks that are done again and again in one building. Its own reports tell how far they are.</summary>
public abstract class BuildingDeedTaskHandler : BasicTaskHandler
{
    protected abstract MapItemType Building { get; }

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(Building, task.TaskInfo.SubType());
}
