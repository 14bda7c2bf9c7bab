/*
 * Turns a path into timed tweens, one for each step, and reports start, cells entered, facing and
 * arrival by signals. StartMoveSequence chooses between walking all the way and a teleport that
 * ends in a short walk; both finish in its Arrive function. MoveSequence holds the running part,
 * and the base class stops a move by killing it, so a stopped move never arrives.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>Walks, runs or disappears and turns up again; tells everybody of each step.</summary>
public sealed class CharacterMoveController : PathMoveController
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private CharacterMoveSettings _settings;

    public Gait Gait { get; set; } = null!; // set by the template

    public override void Init(CharacterModel model)
    {
        base.Init(model);
        // Read once for each Init, so values that change later don't reach a controller already in
        // use.
        _settings = CharacterMoveSettings.Read(_configurationManager, _remoteConfig);
    }

    public override void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete)
    {
        CurrentPath = path;
        var length = path.GetLength();
        if (teleport && length > _settings.TeleportThreshold)
        {
            // Both parts share the cell where they turn up. With 10 cells and a distance of 3, end
            // is 7: cells 0 to 6 are teleported, cells 6 to 9 walked. The clamp keeps end at 1 or
            // more, so that end - 1 is a valid index.
            var end = length - Math.Clamp(_settings.TeleportDistanceFromTarget, 0, length - 1);
            SignalBus.Fire(new CharacterMoveStartedSignal(Model, path, run));
            Teleport(path.GetSubPath(0, end), () => Walk(path.GetSubPath(end - 1, length - end + 1), run, Arrive));
            return;
        }

        // The length counts the starting cell. With a threshold of 10 a tap makes them run from 11
        // cells on, which is 10 steps.
        var isRunning = run || (isUserMove && length > _settings.RunThreshold);
        SignalBus.Fire(new CharacterMoveStartedSignal(Model, path, isRunning));
        Walk(path, isRunning, Arrive);

        void Arrive()
        {
            SignalBus.Fire(new CharacterMoveEndedSignal(Model, CurrentPath, isUserMove));
            onComplete?.Invoke();
        }
    }

    private float SecondsOf(Vector2I from, Vector2I to, bool isRunning) =>
        (isRunning ? Gait.RunStepDuration : Gait.WalkStepDuration) * GetStepLength(from, to);

    private void Walk(NavigationPath path, bool isRunning, Action onComplete)
    {
        // One cell or none is no way to go: the callback runs at once, before StartMoveSequence
        // returns.
        if (path.GetLength() < 2)
        {
            onComplete();
            return;
        }

        var sequence = MoveSequence = Tween.Sequence();
        LookAlong(path.Get(0), path.Get(1));
        var time = 0f;
        for (var i = 0; i + 1 < path.GetLength(); i++)
        {
            var (from, to) = (path.Get(i), path.Get(i + 1));
            var seconds = SecondsOf(from, to, isRunning);
            // The model changes cells halfway through the step. With two straight steps of 0.4
            // seconds the cells are entered at 0.2 and 0.6 seconds.
            sequence.CallAt(time + (seconds / 2), () => EnterCell(to));
            var step = Transform.MoveTo(CellPlaces.CenterOf(to), seconds).Eased(Ease.Linear);
            // They turn at the end of a step towards the next one. The last step has no next cell,
            // so they keep their facing.
            if (i + 2 < path.GetLength())
            {
                var next = path.Get(i + 2);
                step.OnComplete(() => LookAlong(to, next));
            }

            sequence.Insert(time, step);
            time += seconds;
        }

        sequence.OnComplete(() => EndSequence(onComplete));
    }

    private void Teleport(NavigationPath path, Action onComplete)
    {
        if (path.GetLength() < 2)
        {
            onComplete();
            return;
        }

        var (first, last) = (path.Get(1), path.GetLastCell());
        MoveSequence = Tween.Sequence();
        // Lets StopMoveSequence know that it must fade the figure in again.
        IsTeleporting = true;
        LookAlong(path.Get(0), first);
        AnimationController.FadeOut(() => { });
        // Only the first step is seen, at running speed, while they fade. The model stays on the
        // starting cell until the sequence ends and then enters the last cell directly; no cell
        // between is reported.
        MoveSequence.Append(Transform.MoveTo(CellPlaces.CenterOf(first), SecondsOf(path.Get(0), first, isRunning: true))
            .Eased(Ease.Linear));
        MoveSequence.OnComplete(() => EndSequence(() =>
        {
            IsTeleporting = false;
            EnterCell(last);
            Transform.Position = CellPlaces.CenterOf(last);
            LookAlong(path.Get(path.GetLength() - 2), last);
            AnimationController.FadeIn(() => { });
            onComplete();
        }));
    }

    private void EndSequence(Action onComplete)
    {
        // Cleared before the callback, which may start the next sequence: the walk after a
        // teleport would lose its own if this came second. Listeners to the arrival also find
        // IsMoving false.
        MoveSequence = null;
        onComplete();
    }
}
