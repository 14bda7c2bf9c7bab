using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>Opens the sea chart, from the point of the story at which there is one.</summary>
public sealed class ExpeditionArea : HudAreaBaseComponent
{
    private const string IgnoreLockKey = "map_icon_lock_ignore";
    private const string UnlockQuestKey = "map_icon_unlocked_quest_id";
    private const int UnlockQuest = 41;
    private const int UnlockQuestOnOtherPath = 1132;
    private const float SecondsOfRest = 2;

    /// <summary>Noted as long as the player has yet to hear that the story is told.</summary>
    private const string DuePrefix = "Announcement";
    private const string EndOfStory = "EndOfStory";

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly UntoldScenes _untoldScenes = null!;
    [Inject] private readonly ScriptedReveals _reveals = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _paths = null!;

    private bool _isLocked;
    private Routine? _announcement;

    public VelButton Button { get; set; } = null!; // this and the following: set by the scene
    public SceneObject ExpeditionView { get; set; } = null!;
    public SceneObject LockedView { get; set; } = null!;

    public override void RefreshView() { }

    /// <summary>The story has come to this quest.</summary>
    public bool CheckQuest(int questId) => _storyQuestManager.IsReached(questId);

    public void Refresh() => StartRoutine(SetUp());

    protected override void OnStart()
    {
        base.OnStart();
        Button.Clicked.Add(OnClick);
        Listen<StoryQuestFinishedSignal>(signal =>
        {
            Refresh();
            CheckAllExpeditionsCompleted(signal.StoryQuestModel);
        });
        Listen<MainSceneVisibleSignal>(() =>
        {
            if (_unlockManager.IsUnlocked(DuePrefix, EndOfStory)) Announce(); // they ended the game before they heard it
        });
        Listen<StoryQuestActivatedSignal>(Refresh);
        Listen<LevelChangedSignal>(Refresh);
        Refresh();
    }

    private IEnumerator SetUp()
    {
        while (!_popupManager.IsReady() || !_storyQuestManager.IsReady() || !_configurationManager.IsReady() || !_remoteConfig.IsReady())
            yield return null;
        var ignoreQuests = _remoteConfig.GetBool(IgnoreLockKey, true);
        var hasStoryCome = CheckQuest(FindUnlockQuest());
        _isLocked = !ignoreQuests && !hasStoryCome;
        ExpeditionView.SetActive(!_isLocked);
        LockedView.SetActive(_isLocked);
        HideWhile(_isLocked, _configurationManager);
    }

    /// <summary>Of the path that the player takes: the quests of the other one count as finished from the beginning.</summary>
    private int FindUnlockQuest()
    {
        var unlockQuest = _configurationManager.GetIntConfiguration(UnlockQuestKey, UnlockQuest);
        return _paths.IsOppositeQuestline(unlockQuest) ? UnlockQuestOnOtherPath : unlockQuest;
    }

    private void OnClick()
    {
        if (_reveals.IsCutscenePossibleToShow()) return;
        if (_isLocked) Remark("powerup.hud.unavailable");
        else _popupManager.QueueOnce(new ExpeditionPopupData());
    }

    private void CheckAllExpeditionsCompleted(StoryQuestModel questModel)
    {
        if (_storyAhead.Leads(questModel)) Announce();
    }

    private void Announce()
    {
        _announcement?.Stop();
        _announcement = StartRoutine(AnnounceMore());
    }

    /// <summary>
    /// If the whole story is told, up to the last island that there is, the player hears whether another is to come, as soon as nothing
    /// else wants their eyes.
    /// </summary>
    private IEnumerator AnnounceMore()
    {
        yield return Wait.Frames(2); // what follows has begun by then
        if (_storyAhead.IsOver) _unlockManager.SetUnlocked(DuePrefix, EndOfStory);
        do
        {
            while (!_quietMoment.IsCalm) yield return null;
            yield return Wait.Seconds(SecondsOfRest);
        }
        while (!_quietMoment.IsCalm || _untoldScenes.FindAll().Count > 0); // one may wait at home for a player who has sailed away
        if (_storyAhead.IsOver && _expeditionManager.GetLastPlayableExpeditionInfo() is { } last
            && _expeditionManager.GetExpeditionState(last.TemplateName) >= ExpeditionState.Playing)
            _popupManager.Queue(new MapComingSoonPopupData { ComesByItself = true });
        while (_popupManager.IsInQueue<MapComingSoonPopup>()) yield return null; // they may end the game before it is its turn
        _unlockManager.SetLocked(DuePrefix, EndOfStory);
    }
}
