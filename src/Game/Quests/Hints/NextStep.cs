using System.Collections;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Shows the player once for each step of a quest where to do it, unless they find it by themselves: once they have had time to look round
/// and nothing else wants their eyes, the goal is marked, and if it is out of sight, a picture at the edge of the screen shows the way.
/// Whoever has cleared something for a quest is shown what comes next for it. Whoever likes to find things has much longer for all that,
/// and is shown it again. When a workshop is done, all who wait for it are told as soon as they rest. What lies on another island, or must
/// be bought, waits for the hint button; but whoever has nothing left to do at home is led on.
/// </summary>
public sealed class NextStep : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly GoalMarks _goalMarks = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;

    private readonly HashSet<QuestTaskModel> _shown = [];
    private IQuestModel? _clearedFor;
    private double _clearedAt;

    /// <summary>Goods that workshops have made since the player could last be told.</summary>
    private readonly HashSet<int> _ready = [];

    /// <summary>They know that this waits for them.</summary>
    private int _toldReady;

    /// <summary>Since when they could have begun with it.</summary>
    private (QuestTaskModel? Task, double At) _sought;

    /// <summary>The game has just begun, or a quest has ended: they may wonder where the story goes on.</summary>
    private bool _mayWonder = true;

    /// <summary>The last wish of this island has come true since they came.</summary>
    private bool _hasGrantedAll;

    /// <summary>The player themselves wanted to know the way that is shown now, or was last.</summary>
    private bool _hasAskedForGuide;

    protected override void OnStart() => StartRoutine(Attempt.Run(Watch(), error => LogManager.sendLogErrorEvent(
        "Can't show the next step", LogPriority.NORMAL, nameof(NextStep), nameof(Watch), error.GetExtra())));

    protected override void OnCreate()
    {
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (!signal.IsCompletelyRemoved) return;
            _clearedFor = _stories.OpenHere.FirstOrDefault(quest => IsFor(quest, signal.MapItem.Definition)) ?? _clearedFor;
            _clearedAt = Time.SceneNow;
        });
        Listen<MapItemTouchSuccessSignal>(signal =>
        {
            // They have something else in mind
            if (_clearedFor is { } quest && !IsFor(quest, signal.MapItem.Definition)) _clearedFor = null;
        });
        Listen<ProductionCompletedSignal>(signal =>
        {
            if (signal.SlotModel.ResourceItemType != _toldReady) _ready.Add(signal.SlotModel.ResourceItemType);
        });
        Listen<ProductionClaimedSignal>(() => _toldReady = 0);
        Listen<GuideStartedSignal>(() => _hasAskedForGuide = _goalView.IsAsked);
        Listen<StoryQuestFinishedSignal>(() => _mayWonder = true);
        Listen<MapAllSideQuestsCompletedSignal>(() => _hasGrantedAll = true);
        Listen<ExpeditionChangeStartedSignal>(() => _mayWonder = _hasGrantedAll = false); // they know where they want to go
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (_titleCard.IsPlaying) _restingPlayer.NoteProgress(); // whoever reads that sees no island yet
            if (_ready.Count > 0 && MayTellReady) TellReady();
            if (!_quietMoment.IsNow || _titleCard.IsPlaying || _guideManager.IsAnyContinuousGuideActive()) continue;
            if (_hasAskedForGuide && _guideManager.IsAnyGuideActive()) continue; // however long they look at the arrow
            GoOn();
            var next = _stories.OpenHere.Select(quest => quest.GetFirstUnfinishedTaskModel())
                .FirstOrDefault(task => task != null && !_shown.Contains(task) && _goalMarks.IsHere(task));
            if (next == null)
            {
                LeadOn();
                if (_restingPlayer.IsFinder && _restingPlayer.SeeksInVain(since: 0) && !_guideManager.IsAnyGuideActive())
                    _shown.Clear(); // they have lost sight of it
                continue;
            }

            if (IsSoughtInVain(next)) ShowOnce(next);
        }
    }

    /// <summary>A guide ends at the click on its tree, but whoever needs more wood is led on afterwards.</summary>
    private bool MayTellReady => _quietMoment.IsCalm && _restingPlayer.IsResting && !_titleCard.IsPlaying
        && !_guideManager.IsAnyGuideActive() && !_guideManager.IsAnyContinuousGuideActive();

    /// <summary>Whoever is busy elsewhere would not look there by themselves.</summary>
    private void TellReady()
    {
        var task = _stories.OpenHere.Select(quest => quest.GetFirstUnfinishedTaskModel()).FirstOrDefault(task =>
            task != null && _ready.Contains(task.TaskInfo.Goods()) && _goalMarks.IsHere(task)
                && _productionManager.IsProductCompletedInAnyBuilding(task.TaskInfo.Goods()));
        if (task == null)
        {
            _ready.Clear();
            return;
        }

        _toldReady = task.TaskInfo.Goods();
        _ready.Remove(_toldReady);
        Show(task);
    }

    private void ShowOnce(QuestTaskModel task)
    {
        _shown.Add(task);
        Show(task);
    }

    /// <summary>One thing after the other: this is to be found first.</summary>
    private void Show(QuestTaskModel task)
    {
        _goalMarks.Show(task);
        _restingPlayer.NoteProgress();
    }

    private bool IsSoughtInVain(QuestTaskModel task)
    {
        if (_sought.Task != task) _sought = (task, Time.SceneNow);
        return _restingPlayer.SeeksInVain(_sought.At);
    }

    /// <summary>
    /// To the island where the story goes on: from home once after each start and each quest that ends, from another island once all its
    /// wishes are granted.
    /// </summary>
    private void LeadOn()
    {
        var here = _mapLoadManager.GetActiveMapIndex()!;
        if (!(MapTypeHelper.IsBaseMap(here) ? _mayWonder : _hasGrantedAll)) return;
        if (_restingPlayer.IsFinder && !_restingPlayer.SeeksInVain(since: 0)) return;
        if (_storyAhead.Next is not { } next) return;
        _mayWonder = _hasGrantedAll = false;
        if (_storyAhead.Open.Any(quest => quest.MapIndex == here)) return;
        _guideManager.ResetGuide();
        _goalView.ShowUnasked(() => _guideManager.AddExpeditionGuide(CutscenePlayQueue.MapAfter(next), indicateExpeditionArea: true));
    }

    /// <summary>Unless the next thing for the quest is marked already.</summary>
    private void GoOn()
    {
        if (_clearedFor is not { } quest || !_restingPlayer.SeeksInVain(_clearedAt)) return;
        _clearedFor = null;
        var marked = _basicMapItemInteractionHandler.GetFocusedInteractionUI()?.MapItem;
        if (marked != null && IsFor(quest, marked.Definition)) return;
        if (quest.GetFirstUnfinishedTaskModel() is { } task && _goalMarks.IsHere(task)) ShowOnce(task);
    }

    /// <summary>Clearing it is what the quest asks for, or gives that.</summary>
    private bool IsFor(IQuestModel quest, MapItemDefinition item)
    {
        if (!item.ItemType.IsBasicMapItem() || quest.GetFirstUnfinishedTaskModel()?.TaskInfo is not { } task) return false;
        return task.Goods() is not 0 and var goods
            ? _mapItemInfoManager.GetInfo(item)?.HasResourceInBaseRewards(goods) == true
            : task.WantsCleared(item);
    }
}
