using System.Collections;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Knows when the player has come to rest. Only then may the view go where he hasn't sent it: a tap on its way would land on something
/// else, and cost him.
/// </summary>
public sealed class RestingPlayer : Component
{
    private const float RestSeconds = 1.5f;

    /// <summary>Beyond a rest. Whoever still works at something takes his time between two touches, and keeps his view.</summary>
    private const float SecondsToBeDone = 2.5f;

    /// <summary>
    /// Beyond a rest, too: by then he has nothing in mind that he could lose out of sight. Until then the picture at the edge of the screen is
    /// hint enough.
    /// </summary>
    private const float SecondsToKeepView = 30;

    /// <summary>Whoever has moved the view himself looks for something.</summary>
    private const float SecondsToLookAround = 5;

    /// <summary>Some take long from one thing to the next. Whoever takes still longer has left.</summary>
    private const double LongestPace = 12;

    /// <summary>One quick touch doesn't make a quick player.</summary>
    private const double PaceKept = 0.8;

    private double _busyUntil;
    private double _touchedAt = double.NegativeInfinity;
    private double _touchedBefore = double.NegativeInfinity;
    private double _pace;
    private Vector2 _pointer;

    /// <summary>He has touched nothing for a while, and nothing that he ordered has just ended: then he goes on by himself.</summary>
    public bool IsResting => Time.SceneNow >= _busyUntil;

    /// <summary>He touches one thing after the other.</summary>
    public bool IsAtWork => Time.SceneNow < _touchedAt + RestSeconds;

    /// <summary>He has done nothing for some seconds, and for longer than he usually takes.</summary>
    public bool HasLongRested => Time.SceneNow >= _busyUntil + SecondsUntilDone;

    /// <summary>When he last chose himself what he sees.</summary>
    public double MovedViewAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Leaves him a whole rest from now on. Stop the routine to call it off.</summary>
    public Routine Await(Action action) => AwaitRest(action, () => 0);

    /// <summary>For what moves his view: he must have done nothing for so long that he seems to wait for something.</summary>
    /// <inheritdoc cref="Await"/>
    public Routine AwaitLongRest(Action action) => AwaitRest(action, () => Math.Max(SecondsToKeepView, SecondsUntilDone));

    protected override void OnCreate()
    {
        Listen<MapItemTouchSuccessSignal>(NotePace);
        Listen<AnyScreenInteractionStartedSignal>(() =>
        {
            if (Input.TouchCount > 0 && Input.GetTouch(0).Phase == TouchPhase.Began) (_touchedBefore, _touchedAt) = (_touchedAt, Time.SceneNow);
            StayBusy(RestSeconds);
        });
        Listen<MapItemRemoveProcessEndedSignal>(() => StayBusy(RestSeconds));
        Listen<CameraDragStartedWithTouchSignal>(LookAround);
        Listen<CameraZoomStartedSignal>(LookAround);
        Listen<CameraMovedWithKeysSignal>(LookAround);
        Listen<MapUnloadingStartedSignal>(StopAllRoutines); // they meant places on this island
        Listen<TutorialStepStartedSignal>(StopAllRoutines); // from now on a lesson says what is to be seen
    }

    /// <summary>Whoever moves his mouse is about to click.</summary>
    protected override void OnUpdate()
    {
        if (Input.MousePosition == _pointer) return;
        _pointer = Input.MousePosition;
        StayBusy(RestSeconds);
    }

    private double SecondsUntilDone => Math.Max(SecondsToBeDone, _pace);

    /// <summary>Between two touches, of which the second one is for the island: whoever reads is no slow player.</summary>
    private void NotePace()
    {
        var gap = _touchedAt - _touchedBefore;
        if (gap <= LongestPace) _pace = Math.Max(gap, _pace * PaceKept);
    }

    private void LookAround()
    {
        MovedViewAt = Time.SceneNow;
        StayBusy(SecondsToLookAround);
    }

    private void StayBusy(float seconds) => _busyUntil = Math.Max(_busyUntil, Time.SceneNow + seconds);

    private Routine AwaitRest(Action action, Func<double> longer)
    {
        StayBusy(RestSeconds);
        return StartRoutine(WaitFor(action, longer));
    }

    private IEnumerator WaitFor(Action action, Func<double> longer)
    {
        while (Time.SceneNow < _busyUntil + longer()) yield return null;
        action();
    }
}
