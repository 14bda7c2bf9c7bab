using System.Collections;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Celebrates finished quests, one after the other: the rewards fly, and the row makes room. The panel with the seal comes only to whoever
/// reads it already or clicks the row: it would lie over what they have just done.
/// </summary>
public sealed class QuestCompletion : Component
{
    private const string LockName = "QuestComplete";
    private const string AreaLockName = "AnimateCompletedQuestDetail";

    /// <summary>From the end of the deed to the celebration: the eye follows what was found.</summary>
    private const float RestSeconds = 0.5f;

    /// <summary>What was done before it came is new to the player: they read what it was about.</summary>
    private const float SecondsToRead = 2;

    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly QuestStage _stage = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    private IQuestModel? _clicked;
    private IQuestModel? _rejoicing;

    public BaseQuestsArea Area { get; set; } = null!; // both are set by the scene
    public ParticleEmitter Confetti { get; set; } = null!;

    /// <summary>A finished quest has the stage; new ones wait.</summary>
    public bool IsQuestCompletedDetailAnimationPlaying { get; private set; }

    /// <summary>The panel belongs to a finished quest, and the list is locked.</summary>
    public bool IsSettingSeal => Area.InteractableLockBin.ContainsLockHash(AreaLockName);

    /// <param name="quest">It is finished, and its rewards are committed.</param>
    /// <param name="onClaimed">
    /// Called for each reward that the player has; once for a quest that has none, whose rewards wait in a window, or that has left the
    /// list with its island before it could rejoice.
    /// </param>
    public void StartQuestCompletedSequence(IQuestModel quest, Action onClaimed) => StartRoutine(Play(quest, onClaimed));

    /// <summary>
    /// The player clicks a quest that is done: at once if it rejoices already, else when its turn has come. Not during a lesson.
    /// </summary>
    public void ShowPanel(IQuestModel quest, QuestAreaItem row)
    {
        _clicked = quest;
        if (_rejoicing != quest) return;
        _rejoicing = null;
        row.Hold(true);
        SetSeal(quest, row, () => row.Hold(false));
    }

    /// <summary>Frees the buttons, also when the player has sailed away before the end.</summary>
    public void ReleaseLocks()
    {
        _hudController.RemoveInteractableLockFromAll(LockName);
        Area.InteractableLockBin.Remove(AreaLockName);
    }

    // The area leaves with its scene, and the routines that would give the stage back end with it.
    protected override void OnDisable()
    {
        (_clicked, _rejoicing) = (null, null);
        if (!IsQuestCompletedDetailAnimationPlaying) return;
        IsQuestCompletedDetailAnimationPlaying = false;
        ReleaseLocks();
    }

    private IEnumerator Play(IQuestModel quest, Action onClaimed)
    {
        var questId = quest.GetQuestInfo().QuestId;
        var endsDeed = _stage.GetDeeds().Count > 0;
        var isNew = Area.NewQuests.IsAwaited(quest);
        while (!Area.IsCompletelyShown()) yield return null;
        while (Area.Rows.Find(questId) == null && Area.NewQuests.IsAwaited(quest))
        {
            Area.NewQuests.TryShowNewQuests();
            yield return null;
        }

        if (Area.Rows.Find(questId) is not { } row)
        {
            yield return null; // its rewards may be promised only later in this call
            Pay(quest, onClaimed);
            yield break;
        }

        row.EnableHiddenQuestArea();
        if (_stage.IsLessonActive || _stage.IsPartOfLesson(questId) || Area.IsAnyTutorialQuestActive())
        {
            yield return WaitForRest(endsDeed);
            while (_stage.IsSceneComing || _stage.IsTaken || !Area.IsCompletelyShown()) yield return null;
            if (Area.Rows.Find(questId) != row)
            {
                Pay(quest, onClaimed);
                yield break;
            }

            Area.Details.HideTheDetail(null); // it might lie over what the lesson shows next
            RejoiceAlone(quest, row, () => Leave(questId), onClaimed);
            yield break;
        }

        while (IsQuestCompletedDetailAnimationPlaying) yield return null;
        IsQuestCompletedDetailAnimationPlaying = true;
        Area.NewQuests.StopIntroduction();
        yield return WaitForRest(endsDeed);
        if (isNew) yield return Wait.Seconds(SecondsToRead);
        yield return null; // the scene that this quest brings may not have been heard of yet
        while (_stage.IsSceneFirst || _stage.IsTaken || !Area.IsCompletelyShown()) yield return null;
        if (Area.Rows.Find(questId) != row)
        {
            Pay(quest, onClaimed); // the player has left its island meanwhile, and the row may be another quest's by now
            End(quest);
            yield break;
        }

        if (Area.Details.Panel.GetShownQuest() == quest || _clicked == quest)
        {
            SetSeal(quest, row, () => Rejoice(quest, row, () => End(quest), onClaimed, withRibbon: false));
            yield break;
        }

        _rejoicing = quest;
        RejoiceAlone(quest, row, () => End(quest), onClaimed);
    }

    /// <summary>Nobody sees it rejoice.</summary>
    private void Pay(IQuestModel quest, Action onClaimed)
    {
        _settler.Settle(quest.Promises);
        onClaimed();
    }

    private IEnumerator WaitForRest(bool endsDeed)
    {
        yield return _stage.WaitUntilSeen();
        if (endsDeed) yield return Wait.Seconds(RestSeconds);
    }

    /// <summary>Nothing opens over what the player sees, and nothing closes that they read: only the row itself rejoices.</summary>
    private void RejoiceAlone(IQuestModel quest, QuestAreaItem row, Action onEnd, Action onClaimed)
    {
        Area.Rows.MoveToTop(row);
        Area.Rows.GoToTop(() => Rejoice(quest, row, onEnd, onClaimed, withRibbon: true));
    }

    /// <summary>In its panel, which closes then.</summary>
    private void SetSeal(IQuestModel quest, QuestAreaItem row, Action onClosed)
    {
        var details = Area.Details;
        details.IsDetailShowAnimationPlaying = true;
        _hudController.AddInteractableLock(LockName, HudAreaType.Map);
        Area.InteractableLockBin.Add(AreaLockName);
        Area.Rows.View.CanDrag = false;
        Area.Rows.MoveToTop(row);
        Area.Rows.GoToTop(() => details.Panel.ShowCompletedQuestDetail(quest, row, () => details.HideTheDetail(onClosed)));
    }

    private void Rejoice(IQuestModel quest, QuestAreaItem row, Action onEnd, Action onClaimed, bool withRibbon)
    {
        if (QuestRewardFlight.IsGreat(quest))
        {
            Confetti.Transform.Position = row.QuestImage.Transform.Position;
            Confetti.Play();
        }

        row.AnimateFinish(quest, onEnd, onClaimed, withRibbon);
    }

    private void End(IQuestModel quest)
    {
        Area.Rows.View.CanDrag = true;
        IsQuestCompletedDetailAnimationPlaying = false;
        _rejoicing = null;
        if (_clicked == quest) _clicked = null; // or it is one whose turn is still to come
        ReleaseLocks();
        Leave(quest.GetQuestInfo().QuestId);
    }

    private void Leave(int questId)
    {
        Area.Rows.RemoveQuestItem(questId);
        Area.NewQuests.TryShowNewQuests();
    }
}
