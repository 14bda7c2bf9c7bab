using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.List;

/// <summary>Lets the player see what a quest is about while he reads its panel.</summary>
public sealed class GoalBesidePanel : Component
{
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly TaskGoals _taskGoals = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly DeedView _deedView = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    /// <summary>The panel is about to open. What it would cover gives way, and no arrow points at anything else.</summary>
    public void Uncover(IQuestModel quest, BaseQuestsArea area)
    {
        _priceBubbles.FoldChests();
        var goal = Find(quest);
        _stationaryGuideManager.PointOnlyAt(goal);
        _goalView.GiveWay(comesBack: _deedView.UncoverNext(goal, area.Rect(), area.Details.Panel.Rect().Rect.Width));
    }

    /// <summary>The panel has opened by itself. As soon as the player rests, a goal that is out of sight comes beside it.</summary>
    public void Bring(IQuestModel quest)
    {
        if (FindHere(quest) is not { } goal) return;
        _goalView.GiveWay(comesBack: true);
        _goalView.ShowUnasked(mayMove: true, () => _goalView.MoveTo(goal.GetRectCenterWorldPosition()));
    }

    /// <summary>And once that has gone, it comes back if it had been pushed out of sight.</summary>
    protected override void OnCreate()
    {
        Listen<StoryQuestDetailHideStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
        Listen<MapLoadingStartedSignal>(() => _stationaryGuideManager.PointOnlyAt(null));
        Listen<StoryQuestDetailHideEndedSignal>(signal =>
        {
            if (!signal.StoryQuestModel.AreAllProgressesComplete() && FindHere(signal.StoryQuestModel) is { } goal)
                _goalView.ComeBack(goal.GetRectCenterWorldPosition());
        });
    }

    private MapItemDefinition? FindHere(IQuestModel quest) => Find(quest) is { } goal && goal.MapIndex == _mapLoadManager.GetActiveMapIndex() ? goal : null;

    /// <summary>The one thing on this island that the quest is about, or one of them that is marked already.</summary>
    private MapItemDefinition? Find(IQuestModel quest)
    {
        if (_requirementFinder.Find(quest, isCompleted: false)?.Building is { } building) return building;
        var goal = quest.GetFirstUnfinishedTaskModel() is { } task ? _taskGoals.Find(task) : null;
        return (goal ?? _priceBubbles.GetFocusedInteractionUI()?.MapItem)?.Definition;
    }
}
