using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>Opens the sea chart, from the point of the story at which there is one.</summary>
public sealed class ExpeditionArea : HudAreaBaseComponent
{
    private const string IgnoreLockKey = "map_icon_lock_ignore";
    private const string UnlockQuestKey = "map_icon_unlocked_quest_id";
    private const int UnlockQuest = 41;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ScriptedReveals _reveals = null!;

    private bool _isLocked;

    public VelButton Button { get; set; } = null!; // this and the following: set by the scene
    public SceneObject ExpeditionView { get; set; } = null!;
    public SceneObject LockedView { get; set; } = null!;

    public override void RefreshView() { }

    /// <summary>The story has come to the chart.</summary>
    public bool CheckQuest(int questId) => _storyQuestManager.IsFinished(questId) || _storyQuestManager.IsActive(questId);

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
        Listen<StoryQuestActivatedSignal>(Refresh);
        Listen<LevelChangedSignal>(Refresh);
        Refresh();
    }

    private IEnumerator SetUp()
    {
        while (!_popupManager.IsReady() || !_storyQuestManager.IsReady() || !_configurationManager.IsReady() || !_remoteConfig.IsReady()) yield return null;
        _isLocked = !_remoteConfig.GetBool(IgnoreLockKey, true) && !CheckQuest(_configurationManager.GetIntConfiguration(UnlockQuestKey, UnlockQuest));
        ExpeditionView.SetActive(!_isLocked);
        LockedView.SetActive(_isLocked);
    }

    private void OnClick()
    {
        if (_reveals.IsCutscenePossibleToShow()) return;
        if (_isLocked) _tooltip.AnimateShow("powerup.hud.unavailable");
        else _popupManager.Queue(new ExpeditionPopupData());
    }

    /// <summary>The last island that there is ends with a gift to put up at home. Then there are more to come.</summary>
    private void CheckAllExpeditionsCompleted(StoryQuestModel finished)
    {
        var isLastIsland = _expeditionManager.GetLastPlayableExpeditionInfo()?.TemplateName is { Length: > 0 } last && last == _mapLoadManager.GetActiveMapIndex();
        if (isLastIsland && finished.QuestInfo.Tasks.Exists(task => task.TaskParameters.HasParam(TaskParameterConstants.DECORATION_ITEM_TYPE)))
            StartRoutine(AnnounceMore());
    }

    private IEnumerator AnnounceMore()
    {
        yield return Wait.Frames(2);
        if (!_popupManager.IsOpen<MapComingSoonPopup>() && !_popupManager.IsInQueue<MapComingSoonPopup>())
            _popupManager.Queue(new MapComingSoonPopupData());
    }
}
