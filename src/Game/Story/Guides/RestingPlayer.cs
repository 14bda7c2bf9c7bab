using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Knows when the player has come to rest. What they haven't asked for waits for that, or a tap would land on it.
/// </summary>
public sealed class RestingPlayer : Component
{
    public const string SecondsToHesitateKey = "resting.player.seconds.hesitation";

    private const float RestSeconds = 1.5f;

    /// <summary>Well after most would have found it by themselves.</summary>
    private const float SecondsToHesitate = 20;

    /// <summary>Looking round an island takes such a share of that, and a long search so many looks.</summary>
    private const float ShareToLookRound = 0.4f;
    private const float LongSearch = 4;

    /// <summary>Whoever likes to find things has so many times that for it.</summary>
    private const float SearchOfFinders = 4;

    /// <summary>Beyond a rest. Whoever still works at something takes their time between two touches, and keeps their view.</summary>
    private const float SecondsToBeDone = 2.5f;

    /// <summary>Whoever has moved the view themselves looks for something.</summary>
    private const float SecondsToLookAround = 5;

    /// <summary>Some take long from one thing to the next. Whoever takes still longer has left.</summary>
    private const double LongestPace = 12;

    /// <summary>One quick touch doesn't make a quick player.</summary>
    private const double PaceKept = 0.8;

    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private float? _secondsOfHesitation;
    private double _busyUntil;
    private double _touchedAt = double.NegativeInfinity;
    private double _touchedBefore = double.NegativeInfinity;
    private double _lookedAroundAt = double.NegativeInfinity;
    private double _pace;
    private double _gotOnAt;
    private Vector2 _pointer;

    /// <summary>
    /// They have touched nothing for a while, and nothing that they ordered has just ended: then they go on by themselves.
    /// </summary>
    public bool IsResting => Time.SceneNow >= _busyUntil;

    /// <summary>They have touched something or moved the view.</summary>
    /// <param name="time">Of the scene.</param>
    public bool HasActedSince(double time) => Math.Max(_touchedAt, _lookedAroundAt) > time;

    /// <summary>They have done nothing for some seconds, and for longer than they usually take.</summary>
    public bool HasLongRested => Time.SceneNow >= _busyUntil + SecondsUntilDone;

    /// <summary>They have done nothing for so long that they don't seem to know what comes next.</summary>
    public bool Hesitates => HasLongRested && HasRestedFor(SecondsOfHesitation);

    /// <summary>
    /// With a mouse, and once they know the first island, people find what a quest asks for by themselves: that is half of the game. They
    /// are shown it when they ask for it, or have got nowhere for long.
    /// </summary>
    public bool IsFinder => Input.HasMouse && !MapTypeHelper.IsTutorialMap(_mapLoadManager.GetActiveMapIndex());

    /// <summary>They have had time to find it by themselves, and haven't. Some never keep their mouse still meanwhile.</summary>
    /// <param name="since">When there was something to find, in the scene's time.</param>
    public bool SeeksInVain(double since) => IsFinder
        ? Time.SceneNow >= Math.Max(since, _gotOnAt) + SecondsToFind
        : Time.SceneNow >= _gotOnAt + SecondsToLookRound
            && (HasRestedFor(SecondsToLookRound) || Time.SceneNow > since + (LongSearch * SecondsToLookRound));

    /// <summary>They have got on, or have just been shown something: they need no more help for a while.</summary>
    public void NoteProgress() => _gotOnAt = Time.SceneNow;

    /// <summary>They haven't touched anything for so long, nor moved their mouse.</summary>
    public bool HasRestedFor(float seconds) => Time.SceneNow >= _busyUntil - RestSeconds + seconds;

    /// <summary>Leaves them a whole rest from now on. Stop the routine to call it off.</summary>
    public Routine Await(Action action)
    {
        StayBusy(RestSeconds);
        return StartRoutine(WaitFor(action));
    }

    protected override void OnCreate()
    {
        Listen<MapItemTouchSuccessSignal>(NotePace);
        Listen<AnyScreenInteractionStartedSignal>(() =>
        {
            if (InputHelper.NewTouch != null) (_touchedBefore, _touchedAt) = (_touchedAt, Time.SceneNow);
            StayBusy(RestSeconds);
        });
        Listen<MapItemRemoveProcessEndedSignal>(() => StayBusy(RestSeconds));
        Listen<CutsceneQueuePlayFinishedSignal>(() => StayBusy(RestSeconds));
        Listen<CameraDragStartedWithTouchSignal>(LookAround);
        Listen<CameraZoomStartedSignal>(LookAround);
        Listen<CameraMovedWithKeysSignal>(LookAround);
        ListenForDeeds();
        Listen<MapUnloadingStartedSignal>(StopAllRoutines); // they meant places on this island
        Listen<TutorialStepStartedSignal>(StopAllRoutines); // from now on a lesson says what is to be seen
    }

    /// <summary>Whoever moves their mouse is about to click, and whoever holds something isn't done with it.</summary>
    protected override void OnUpdate()
    {
        if (Input.MousePosition == _pointer && !IsHolding) return;
        _pointer = Input.MousePosition;
        StayBusy(RestSeconds);
    }

    private static bool IsHolding =>
        Input.TouchCount > 0 && Input.GetTouch(0).Phase is TouchPhase.Moved or TouchPhase.Stationary;

    /// <summary>Whatever they do: somebody who tends their fields doesn't look for anything.</summary>
    private void ListenForDeeds()
    {
        Listen<MapItemRemoveProcessEndedSignal>(NoteProgress);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.ResourceItem) NoteProgress();
        });
        Listen<AnyStoryQuestActivatedSignal>(NoteProgress);
        Listen<PopupStateChangeSignal>(NoteProgress);
        Listen<CutsceneQueuePlayFinishedSignal>(NoteProgress);
        Listen<TutorialStepEndedSignal>(NoteProgress);
        Listen<ExpeditionVisibleSignal>(NoteProgress);
    }

    private double SecondsUntilDone => Math.Max(SecondsToBeDone, _pace);

    /// <summary>Between two touches, of which the second one is for the island: whoever reads is no slow player.</summary>
    private void NotePace()
    {
        var gap = _touchedAt - _touchedBefore;
        if (gap <= LongestPace) _pace = Math.Max(gap, _pace * PaceKept);
    }

    private float SecondsToFind => SearchOfFinders * SecondsOfHesitation;

    private float SecondsToLookRound => ShareToLookRound * SecondsOfHesitation;

    private float SecondsOfHesitation =>
        _secondsOfHesitation ??= _userManager.getSettings(SecondsToHesitateKey).ParseOrDefaultFloat(SecondsToHesitate);

    private void LookAround()
    {
        _lookedAroundAt = Time.SceneNow;
        StayBusy(SecondsToLookAround);
    }

    private void StayBusy(float seconds) => _busyUntil = Math.Max(_busyUntil, Time.SceneNow + seconds);

    private IEnumerator WaitFor(Action action)
    {
        while (!IsResting) yield return null;
        action();
    }
}
