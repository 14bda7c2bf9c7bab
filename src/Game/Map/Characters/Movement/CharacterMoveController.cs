using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>Walks, runs or disappears and turns up again; tells everybody of each step.</summary>
public sealed class CharacterMoveController : Component, ICharacterMoveController
{
    /// <summary>A step along the screen is longer than it looks from above.</summary>
    private const float _horizontalLength = 1.7320508f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private CharacterModel _model = null!; // set by Init
    private CharacterMoveSettings _settings;
    private NavigationPath _currentPath = new([]);
    private Sequence? _moveSequence;
    private bool _isTeleporting;

    public CharacterAnimationController AnimationController { get; set; } = null!; // both set by the template
    public Gait Gait { get; set; } = null!;

    public void Init(CharacterModel model)
    {
        _model = model;
        _settings = CharacterMoveSettings.Read(_configurationManager, _remoteConfig);
    }

    public bool IsMoving() => _moveSequence != null;

    public void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete)
    {
        _currentPath = path;
        var length = path.GetLength();
        if (teleport && length > _settings.TeleportThreshold)
        {
            var end = length - Math.Clamp(_settings.TeleportDistanceFromTarget, 0, length - 1);
            _signalBus.Fire(new CharacterMoveStartedSignal(_model, path, run));
            Teleport(path.GetSubPath(0, end), () => Walk(path.GetSubPath(end - 1, length - end + 1), run, Arrive));
            return;
        }

        var isRunning = run || (isUserMove && length > _settings.RunThreshold);
        _signalBus.Fire(new CharacterMoveStartedSignal(_model, path, isRunning));
        Walk(path, isRunning, Arrive);

        void Arrive()
        {
            _signalBus.Fire(new CharacterMoveEndedSignal(_model, _currentPath, isUserMove));
            onComplete?.Invoke();
        }
    }

    /// <summary>They stay on the cell that they reached last.</summary>
    public void StopMoveSequence()
    {
        if (_moveSequence == null) return;
        _moveSequence.Kill();
        _moveSequence = null;
        if (_isTeleporting) AnimationController.FadeIn(() => { }); // or nobody would ever see them again
        _isTeleporting = false;
        _signalBus.Fire(new CharacterMoveCanceledSignal(_model, _currentPath));
    }

    protected override void OnDestroy()
    {
        _moveSequence?.Kill();
        _moveSequence = null;
    }

    private static bool IsHorizontal(Vector2I from, Vector2I to) => from.X + from.Y == to.X + to.Y;

    private float SecondsOf(Vector2I from, Vector2I to, bool isRunning) =>
        (isRunning ? Gait.RunStepDuration : Gait.WalkStepDuration) * (IsHorizontal(from, to) ? _horizontalLength : 1);

    private void Walk(NavigationPath path, bool isRunning, Action onComplete)
    {
        if (path.GetLength() < 2)
        {
            onComplete();
            return;
        }

        var sequence = _moveSequence = Tween.Sequence();
        LookAlong(path.Get(0), path.Get(1));
        var time = 0f;
        for (var i = 0; i + 1 < path.GetLength(); i++)
        {
            var (from, to) = (path.Get(i), path.Get(i + 1));
            var seconds = SecondsOf(from, to, isRunning);
            sequence.CallAt(time + (seconds / 2), () => EnterCell(to));
            var step = Transform.MoveTo(CellPlaces.CenterOf(to), seconds).Eased(Ease.Linear);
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
        _moveSequence = Tween.Sequence();
        _isTeleporting = true;
        LookAlong(path.Get(0), first);
        AnimationController.FadeOut(() => { });
        _moveSequence.Append(Transform.MoveTo(CellPlaces.CenterOf(first), SecondsOf(path.Get(0), first, isRunning: true))
            .Eased(Ease.Linear));
        _moveSequence.OnComplete(() => EndSequence(() =>
        {
            _isTeleporting = false;
            EnterCell(last);
            Transform.Position = CellPlaces.CenterOf(last);
            LookAlong(path.Get(path.GetLength() - 2), last);
            AnimationController.FadeIn(() => { });
            onComplete();
        }));
    }

    private void EndSequence(Action onComplete)
    {
        _moveSequence = null;
        onComplete();
    }

    private void EnterCell(Vector2I cell)
    {
        _model.CellPosition = cell;
        _signalBus.Fire(new CharacterModelPositionChangedSignal(_model));
    }

    private void LookAlong(Vector2I from, Vector2I to) => _signalBus.Fire(new CharacterFacingChangeSignal(_model, from, to));
}
