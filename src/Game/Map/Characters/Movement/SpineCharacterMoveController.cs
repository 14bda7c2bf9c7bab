using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>For flat figures: they have one pace, and a long way they simply skip.</summary>
public class SpineCharacterMoveController : Component, ICharacterMoveController
{
    /// <summary>A step along the screen is longer than it looks from above.</summary>
    private const float _horizontalLength = 1.7320508f;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private CharacterModel _model = null!; // set by Init
    private NavigationPath _currentPath = new([]);
    private Sequence? _moveSequence;
    private int _teleportStepThreshold;
    private bool _isTeleporting;

    public CharacterAnimationController AnimationController { get; set; } = null!; // set by the template
    public float MoveStepDuration { get; set; } = 0.3f;

    public void Init(CharacterModel model)
    {
        _model = model;
        _teleportStepThreshold = _configurationManager.GetIntConfiguration("Character.Teleport.Threshold", 0);
    }

    public bool IsMoving() => _moveSequence != null;

    public float GetMoveStepDuration(Vector2I stepStart, Vector2I stepEnd) =>
        MoveStepDuration * (stepStart.X + stepStart.Y == stepEnd.X + stepEnd.Y ? _horizontalLength : 1);

    public void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete)
    {
        _currentPath = path;
        _signalBus.Fire(new CharacterMoveStartedSignal(_model, path, run));
        _moveSequence = Tween.Sequence();
        _isTeleporting = teleport && path.GetLength() > Math.Max(1, _teleportStepThreshold);
        if (_isTeleporting) AddTeleport(_moveSequence, path);
        else AddWalk(_moveSequence, path);
        _moveSequence.OnComplete(() => Arrive(isUserMove, onComplete));
    }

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

    private void AddTeleport(Sequence sequence, NavigationPath path)
    {
        AnimationController.FadeOut(() => { });
        var (first, second) = (path.Get(0), path.Get(1));
        LookAlong(first, second);
        sequence.Append(Transform.MoveTo(CellPlaces.CenterOf(second), GetMoveStepDuration(first, second)).Eased(Ease.Linear));
    }

    private void AddWalk(Sequence sequence, NavigationPath path)
    {
        var time = 0f;
        for (var i = 0; i + 1 < path.GetLength(); i++)
        {
            var (cell, next) = (path.Get(i), path.Get(i + 1));
            var seconds = GetMoveStepDuration(cell, next);
            sequence.CallAt(time, () => LookAlong(cell, next));
            sequence.CallAt(time + (seconds / 2), () => EnterCell(next));
            sequence.Insert(time, Transform.MoveTo(CellPlaces.CenterOf(next), seconds).Eased(Ease.Linear));
            time += seconds;
        }
    }

    private void Arrive(bool isUserMove, Action? onComplete)
    {
        _moveSequence = null;
        var hasTeleported = _isTeleporting;
        _isTeleporting = false;
        if (hasTeleported)
        {
            EnterCell(_currentPath.GetLastCell());
            Transform.Position = CellPlaces.CenterOf(_currentPath.GetLastCell());
        }

        _signalBus.Fire(new CharacterMoveEndedSignal(_model, _currentPath, isUserMove));
        if (hasTeleported) AnimationController.FadeIn(() => { });
        onComplete?.Invoke();
    }

    private void EnterCell(Vector2I cell)
    {
        _model.CellPosition = cell;
        _signalBus.Fire(new CharacterModelPositionChangedSignal(_model));
    }

    private void LookAlong(Vector2I from, Vector2I to) => _signalBus.Fire(new CharacterFacingChangeSignal(_model, from, to));
}

/// <summary>The same for figures that consist of single pictures.</summary>
public sealed class SpriteCharacterMoveController : SpineCharacterMoveController;
