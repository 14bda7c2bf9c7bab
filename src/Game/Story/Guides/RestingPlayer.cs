using System.Collections;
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

    /// <summary>Whoever has moved the view himself looks for something.</summary>
    private const float SecondsToLookAround = 5;

    private double _busyUntil;
    private Vector2 _pointer;

    /// <summary>He has touched nothing for a while, and nothing that he ordered has just ended: then he goes on by himself.</summary>
    public bool IsResting => Time.SceneNow >= _busyUntil;

    /// <summary>He has done nothing for some seconds: his view may move.</summary>
    public bool HasLongRested => Time.SceneNow >= _busyUntil + SecondsToBeDone;

    /// <summary>When he last chose himself what he sees.</summary>
    public double MovedViewAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Leaves him a whole rest from now on. Stop the routine to call it off.</summary>
    public Routine Await(Action action) => AwaitRest(action, 0);

    /// <summary>For what moves his view: he must have done nothing for some seconds.</summary>
    /// <inheritdoc cref="Await"/>
    public Routine AwaitLongRest(Action action) => AwaitRest(action, SecondsToBeDone);

    protected override void OnCreate()
    {
        Listen<AnyScreenInteractionStartedSignal>(() => StayBusy(RestSeconds));
        Listen<MapItemRemoveProcessEndedSignal>(() => StayBusy(RestSeconds));
        Listen<CameraDragStartedWithTouchSignal>(LookAround);
        Listen<CameraZoomStartedSignal>(LookAround);
        Listen<CameraMovedWithKeysSignal>(LookAround);
        Listen<MapUnloadingStartedSignal>(StopAllRoutines); // they meant places on this island
    }

    /// <summary>Whoever moves his mouse is about to click.</summary>
    protected override void OnUpdate()
    {
        if (Input.MousePosition == _pointer) return;
        _pointer = Input.MousePosition;
        StayBusy(RestSeconds);
    }

    private void LookAround()
    {
        MovedViewAt = Time.SceneNow;
        StayBusy(SecondsToLookAround);
    }

    private void StayBusy(float seconds) => _busyUntil = Math.Max(_busyUntil, Time.SceneNow + seconds);

    private Routine AwaitRest(Action action, float longer)
    {
        StayBusy(RestSeconds);
        return StartRoutine(WaitFor(action, longer));
    }

    private IEnumerator WaitFor(Action action, float longer)
    {
        while (Time.SceneNow < _busyUntil + longer) yield return null;
        action();
    }
}
