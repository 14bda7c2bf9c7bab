using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.List;

/// <summary>While the player reads the panel of a quest, nothing points at anything but what that is about.</summary>
public sealed class GoalBesidePanel : Component
{
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    /// <summary>The panel is about to open.</summary>
    public void Uncover(IQuestModel quest)
    {
        _priceBubbles.FoldChests();
        _stationaryGuideManager.PointOnlyAt(Find(quest));
    }

    protected override void OnCreate()
    {
        Listen<StoryQuestDetailHideStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
        Listen<MapLoadingStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
    }

    /// <summary>The one thing that the quest is about, or one of them that is marked already.</summary>
    private MapItemDefinition? Find(IQuestModel quest)
    {
        if (_requirementFinder.Find(quest, isCompleted: false)?.Building is { } building) return building;
        var goal = quest.GetFirstUnfinishedTaskModel() is { } task ? _taskGoals.Find(task) : null;
        return (goal ?? _priceBubbles.GetFocusedInteractionUI()?.MapItem)?.Definition;
    }
}
