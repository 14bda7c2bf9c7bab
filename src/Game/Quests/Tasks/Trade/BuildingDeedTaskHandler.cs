using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Deeds in one building, counted as it reports them.</summary>
public abstract class BuildingDeedTaskHandler : BasicTaskHandler
{
    protected abstract MapItemType Building { get; }

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(Building, task.TaskInfo.SubType());
}
