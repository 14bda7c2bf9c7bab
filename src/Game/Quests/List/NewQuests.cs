using System.Collections;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Quests that have begun but aren't in the list yet. They enter together, and a star stays at each that the player hasn't opened yet.
/// Unless a setting wants more, only the first quest of an island opens its panel by itself, when the player does nothing. It stays until
/// they close it.
/// </summary>
public sealed class NewQuests : Component
{
    private const float WaitSeconds = 1.5f;
    private const float SecondsAtTop = 5;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly QuestStage _stage = null!;
    [Inject] private readonly FestiveWindows _festiveWindows = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly BadgeManager _badgeManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;

    private readonly Queue<IQuestModel> _waiting = [];
    private Routine? _entering;
    private Routine? _introducing;

    public BaseQuestsArea Area { get; set; } = null!; // set by the scene

    /// <summary>Quests are about to enter the list, or a panel is about to open.</summary>
    public bool IsBusy => _entering != null || _introducing != null;

    /// <summary>It is still to come into the list.</summary>
    public bool IsAwaited(IQuestModel quest) => _waiting.Contains(quest);

    /// <summary>Each one that comes lets the others wait for it.</summary>
    public void Add(IQuestModel quest)
    {
        _waiting.Enqueue(quest);
        _entering?.Stop();
        _entering = StartRoutine(IEShowNewQuest());
    }

    /// <summary>Nothing happens while a finished quest has the stage, or while the player reads about another one.</summary>
    public void TryShowNewQuests()
    {
        if (!CanShowNewQuests()) return;
        if (Area.Details.Panel.IsShown())
        {
            _entering ??= StartRoutine(IEShowNewQuest());
            return;
        }

        IQuestModel? last = null;
        while (_waiting.TryDequeue(out var quest))
            if (IsListedHere(quest)) Area.Rows.CreateQuestItem(last = quest);
        if (last == null) return;
        Area.SortItems();
        Present(last);
    }

    /// <summary>Opens the panel of a quest that the player hasn't opened yet, once they have long rested.</summary>
    public void ShowNewQuestDetail(IQuestModel quest, bool showHint)
    {
        StopIntroduction();
        var routine = StartRoutine(IntroduceWhenFree(quest, showHint));
        _introducing = routine.IsRunning ? routine : null;
    }

    public void StopIntroduction()
    {
        _introducing?.Stop();
        _introducing = null;
    }

    protected override void OnDisable() => (_entering, _introducing) = (null, null);

    private bool CanShowNewQuests() => _waiting.Count > 0 && !Area.IsCompleteAnimationPlaying();

    private IEnumerator IEShowNewQuest()
    {
        var deeds = _stage.GetDeeds();
        yield return Wait.Seconds(WaitSeconds);
        // They ended the quest before this one
        while (_stage.IsAnyUnderWay(deeds) || _stage.IsAnybodyWaking || _stage.IsBuildingRising) yield return null;
        while (_stage.IsSceneComing || !Area.IsCompletelyShown() || _mapLoadManager.GetActiveMap() == null || Area.Details.Panel.IsShown())
            yield return null;
        _entering = null;
        TryShowNewQuests();
    }

    /// <summary>The player may have left the island of an event meanwhile. When they come back, its list has the quest.</summary>
    private bool IsListedHere(IQuestModel quest) =>
        quest is not EventQuestModel || quest.GetQuestInfo().MapIndex == _mapLoadManager.GetActiveMapIndex();

    private void Present(IQuestModel last)
    {
        var rows = Area.Rows;
        if (last.GetQuestInfo().MapIndex == _mapLoadManager.GetActiveMapIndex())
        {
            rows.MoveToTop(rows.Find(last.GetQuestInfo().QuestId)!);
            rows.TopQuestModel = last;
        }
        // One of elsewhere keeps its place, and the list presents what stands at its top
        var presented = rows.TopQuestModel ??= last;
        var row = rows.Find(presented.GetQuestInfo().QuestId)!;
        // What is done rejoices at the top: it would have to step down for the new one, and up again
        foreach (var done in rows.All.Where(listed => listed.GetModel().AreAllProgressesComplete())) rows.MoveToTop(done);
        if (!row.IsVisible || Area.IsQuestCompleted(presented.GetQuestInfo().QuestId))
        {
            rows.GoToTop();
            return;
        }
        row.HideUntilEntrance();
        rows.GoToTop(() => row.AnimateNew(() =>
        {
            if (Area.BeginsChapter(presented)) ShowNewQuestDetail(presented, showHint: false);
            if (presented is StoryQuestModel quest && !_storyAhead.Leads(quest)) StartRoutine(StepDown(presented));
        }));
    }

    /// <summary>
    /// It was seen to come. From then on it stands in its place, or the story would seem to wait for it. If another one has come since,
    /// that has put it there already.
    /// </summary>
    private IEnumerator StepDown(IQuestModel quest)
    {
        yield return Wait.Seconds(SecondsAtTop);
        while (_entering != null || Area.IsCompleteAnimationPlaying() || Area.Details.Panel.IsShown()) yield return null;
        if (Area.Rows.TopQuestModel == quest) Area.SortItems();
    }

    /// <summary>Where the panel would open.</summary>
    private bool IsHandThere => Input.HasMouse && Input.MousePosition.X < Area.EndOfPanel;

    private IEnumerator IntroduceWhenFree(IQuestModel quest, bool showHint)
    {
        var questId = quest.GetQuestInfo().QuestId;
        if (_mapLoadManager.GetActiveMapIndex() is { } map && !MapTypeHelper.IsTutorialMap(map) && !_stage.IsLessonActive
            && !_stage.IsIntroducedByLesson(questId))
        {
            while (Area.IsCompleteAnimationPlaying() || !_stage.IsFreeForNews || !Area.IsCompletelyShown() || !_restingPlayer.HasLongRested
                || IsHandThere) yield return null;
            var isUnread = _badgeManager.HasBadge(QuestBadges.Of(questId)) && !Area.Details.Panel.IsShown() && !_stage.IsLessonActive
                && !_festiveWindows.HadOneLately; // its star in the list is enough then
            if (isUnread && Area.Rows.Find(questId) != null
                && !Area.Rows.All.Any(listed => _stage.IsIntroducedByLesson(listed.GetModel().GetQuestInfo().QuestId)))
            {
                if (showHint && quest.GetFirstUnfinishedTaskModel() is { } task && !GoalMarks.IsJourney(task))
                    Area.ShowHint(task);
                Area.ShowDetails(quest);
            }
        }
        _introducing = null;
    }
}
