/*
 * Watches for a resting player and lets one handler at a time show the next touch. Initialization
 * reads the settings and subscribes to signals; map and level signals then start or stop a routine
 * that looks once a second. That routine picks the first handler that can activate and keeps it in
 * _activeIdleGuide, which also blocks a second guide. Touches, cutscenes, lesson steps, story
 * quest changes and popup changes all go through EndGuide, while the routine runs on and waits for
 * the next rest.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>
/// When the player has rested for a while, a hand shows the next step. Any touch sends it away. It only comes at the levels that the
/// settings name.
/// </summary>
public sealed class IdleGuideManager : Manager
{
    /// <summary>The name of its own hand.</summary>
    public const string Hand = "IdleGuideHand";

    private const string IDLE_GUIDE_ACTIVATE_DURATION = "idle.guide.activate.duration";
    private const string IDLE_GUIDE_MIN_LEVEL = "idle.guide.min.level";
    private const string IDLE_GUIDE_MAX_LEVEL = "idle.guide.max.level";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly List<IIdleGuideHandler> _idleGuideHandlers = [];
    [Inject] private readonly IdleGuideHandController _idleGuideHandController = null!;
    [Inject] private readonly TutorialHandController _otherHand = null!;

    private readonly Wait _waitCheckDuration = Wait.Seconds(1);
    private float _activateDuration;
    private int _minLevel;
    private int _maxLevel;
    private IIdleGuideHandler? _activeIdleGuide;
    private Routine? _checking;

    /// <summary>
    /// Initialization reads from both: the player's switch, and the duration and level limits in
    /// Begin.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _configurationManager];

    protected override IEnumerator InitializeManager()
    {
        // With the setting off nothing is subscribed, so the routine never starts, yet the manager
        // still reports ready.
        if (_userManager.IsSettingOn("IdleGuideEnabled", usual: true)) Begin();
        SetManagerReady();
        yield break;
    }

    private void Begin()
    {
        _activateDuration = _configurationManager.GetFloatConfiguration(IDLE_GUIDE_ACTIVATE_DURATION, 5);
        _minLevel = _configurationManager.GetIntConfiguration(IDLE_GUIDE_MIN_LEVEL, 8);
        _maxLevel = _configurationManager.GetIntConfiguration(IDLE_GUIDE_MAX_LEVEL, 999);
        // Highest number first, because Check takes the first handler that can activate: a window
        // guide at 1000 comes before the map guide at 10.
        _idleGuideHandlers.Sort((a, b) => b.GetPriority() - a.GetPriority());
        Listen<AnyScreenInteractionStartedSignal>(EndGuide);
        Listen<MainSceneVisibleSignal>(CheckGuides);
        Listen<LevelChangedSignal>(CheckGuides);
        Listen<CutsceneQueuePlayStartedSignal>(EndGuide);
        Listen<TutorialStepStartedSignal>(EndGuide);
        Listen<AnyStoryQuestFinishedSignal>(EndGuide);
        Listen<AnyStoryQuestActivatedSignal>(EndGuide);
        Listen<PopupStateChangeSignal>(EndGuide);
    }

    private void CheckGuides()
    {
        var level = _levelManager.GetLevel();
        // Both limits are included: with the fallback values, level 7 gets no guide and level 8
        // does.
        if (level >= _minLevel && level <= _maxLevel)
        {
            // Both signals may come repeatedly while the level fits; a routine that already runs
            // is kept, so there are never two.
            _checking ??= StartRoutine(Check());
            return;
        }
        EndGuide();
        _checking?.Stop();
        // Cleared so that a later signal with a fitting level can start the routine anew.
        _checking = null;
    }

    private IEnumerator Check()
    {
        while (true)
        {
            yield return _waitCheckDuration;
            // Without an active guide the comparison is null == false, which does not hold. A
            // guide that ends here frees the field, so another may start in this same round if the
            // player still rests.
            if (_activeIdleGuide?.CanActivate() == false) EndGuide();
            // Since this is looked at once a second, a limit of 5 seconds brings the hand about 5
            // to 6 seconds after the last touch.
            if (!_restingPlayer.HasRestedFor(_activateDuration) || _activeIdleGuide != null) continue;
            if (_tutorialManager.IsAnyTutorialActive() || _cutscenePlayQueue.IsPlaying() || _otherHand.IsShown) continue;
            _activeIdleGuide = _idleGuideHandlers.Find(handler => handler.CanActivate());
            _activeIdleGuide?.StartGuide();
        }
    }

    private void EndGuide()
    {
        // Also called when no guide is active; then only the hand is told to hide.
        _activeIdleGuide?.EndGuide();
        _activeIdleGuide = null;
        _idleGuideHandController.Hide();
    }
}
