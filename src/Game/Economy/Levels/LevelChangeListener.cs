using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>Celebrates each level with a line of its own, which pays its rewards, as soon as the player can see it and rests.</summary>
public sealed class LevelChangeListener : IInitializable
{
    /// <summary>Some hands never rest. It lies in nobody's way, so it comes in the end.</summary>
    private const double LongestWaitSeconds = 10;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly FestiveWindows _festiveWindows = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject(Optional = true)] private readonly IStoryQuestManager? _storyQuestManager = null;
    [Inject(Optional = true)] private readonly QuestLists? _questLists = null;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly SpeechBubbleCanvasHandler? _speechBubbles = null;
    [Inject(Optional = true)] private readonly RestingPlayer? _restingPlayer = null;

    private readonly StringLockBin _lockBin = new();
    private int _waiting;

    /// <summary>A new level waits for its line. Whoever is about to take the player's time lets it come first.</summary>
    public bool IsDue => _waiting > 0 && !_lockBin.IsLocked() && !IsCelebrating;

    private bool IsCelebrating => _popupManager.IsOpenOrInQueue<LevelUpPopup>();

    public void Initialize()
    {
        _signalBus.Subscribe<LevelChangedSignal>(OnLevelChanged);
        _signalBus.Subscribe<LevelCheatStartedSignal>(OnLevelCheatStarted);
        _signalBus.Subscribe<LevelCheatFinishedSignal>(OnLevelCheatFinished);

        // Levels reached while there was no scene to celebrate them in.
        foreach (var level in _experienceManager.GetUnpaidLevels()) StartLevelUpSequence(level - 1, level);
    }

    /// <summary>Holds the popups back until the name is removed.</summary>
    public void AddLock(string name) => _lockBin.Add(name);
    public void RemoveLock(string name) => _lockBin.Remove(name);

    /// <summary>Gives what is missing to the maximum.</summary>
    public void FillEnergy()
    {
        if (_energyManager.GetMaxGainAmount(ScoreType.Energy) is > 0 and var missing)
            _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Energy, missing),
                LogConstants.LEVELUP_REWARD);
    }

    /// <summary>The line wouldn't be seen, or the player looks at something else.</summary>
    private bool HasNoEyes => _tutorialManager.IsAnyTutorialActive() || _lockBin.IsLocked() || IsCelebrating
        || _questLists?.IsCelebrating == true || _cutscenePlayQueue?.IsIdle == false
        || _speechBubbles?.IsAnybodyTalking == true
        || _festiveWindows.IsTitleShown || _hudController.IsHudAreaHidden(HudAreaType.Level) || _popupManager.IsAnyPopupOpen();

    private void OnLevelCheatStarted() => _signalBus.TryUnsubscribe<LevelChangedSignal>(OnLevelChanged);
    private void OnLevelCheatFinished() => _signalBus.Subscribe<LevelChangedSignal>(OnLevelChanged);

    private void OnLevelChanged(LevelChangedSignal signal)
    {
        LogManager.LogAction(LogConstants.LEVEL_UP, signal.CurrentLevel, new Dictionary<string, object?>
        {
            ["Inventory_Status"] = _resourceItemManager.GetLogExtraForLevelUp(),
            ["Active_Quests"] = _storyQuestManager?.GetLogExtraForLevelUp(),
        });
        StartLevelUpSequence(signal.PreviousLevel, signal.CurrentLevel);
    }

    // The popups' own host runs it: without it there is nothing to show them.
    private void StartLevelUpSequence(int previousLevel, int level) => _popupManager.StartRoutine(LevelUpSequence(previousLevel, level));

    private IEnumerator LevelUpSequence(int previousLevel, int level)
    {
        _waiting++;
        IService[] needed = [_energyManager, _exchangeManagerWrapper, _tutorialManager, _popupManager, _experienceManager];
        while (Array.Exists(needed, service => !service.IsReady())) yield return null;
        var latest = Time.SceneNow + LongestWaitSeconds;
        while (HasNoEyes || (_restingPlayer?.IsResting == false && Time.SceneNow < latest)) yield return null;
        _festiveWindows.OpenLevel(new(previousLevel, level, _experienceManager.GetRewardsForLevel(previousLevel))
        {
            Promises = [.. _experienceManager.GetOwedFor(level).Select(_exchangeManagerWrapper.Hold)],
        });
        _waiting--;
    }
}
