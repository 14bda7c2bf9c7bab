using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tutorial.Lessons.FirstIsland;

/// <summary>
/// The last errand of the first island. Whoever reaches a new level with it celebrates at home, once they have finished their first quest
/// there.
/// </summary>
public sealed class EscapeTutorial() : ErrandLesson(nameof(EscapeTutorial), QUEST_ID, TRANSLATION_KEY)
{
    private const int QUEST_ID = 1145;
    private const string TRANSLATION_KEY = "tutorial.step.sails";

    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;

    /// <summary>No new level may be celebrated before the journey.</summary>
    protected override bool ComesAtOnce => true;

    /// <summary>They have little energy left, and won't come back.</summary>
    protected override string? ReasonToLeaveRest => "travel.chests.later";

    /// <summary>
    /// Whoever puts the voyage off, or gives the lesson up, sails without it and celebrates at home all the same: that lock outlives it.
    /// </summary>
    protected override void Begin()
    {
        base.Begin();
        Listen<GoodbyePutOffSignal>(LetGo);
        _levelChangeListener.AddLock(LockName);
        SignalBus.TryUnsubscribe<StoryQuestFinishedSignal>(OnQuestFinished); // it may begin several times
        SignalBus.Subscribe<StoryQuestFinishedSignal>(OnQuestFinished);
    }

    private void OnQuestFinished(StoryQuestFinishedSignal signal)
    {
        if (!MapTypeHelper.IsBaseMap(signal.StoryQuestModel.QuestInfo.MapIndex)) return;
        _levelChangeListener.RemoveLock(LockName);
        SignalBus.Unsubscribe<StoryQuestFinishedSignal>(OnQuestFinished);
    }
}
