using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>One move at a time, of which everybody is told. How somebody covers the path is up to the figure.</summary>
public abstract class PathMoveController : Component, ICharacterMoveController
{
    /// <summary>On the screen a step straight to the side is so much longer than one to the next cell, and takes as much longer.</summary>
    private const float _horizontalLength = 1.7320508f;

    [Inject] protected readonly SignalBus SignalBus = null!;

    public CharacterAnimationController AnimationController { get; set; } = null!; // set by the template

    protected CharacterModel Model { get; private set; } = null!; // set by Init

    /// <summary>Of the latest move.</summary>
    protected NavigationPath CurrentPath { get; set; } = new([]);

    /// <summary>None: they stand still.</summary>
    protected Sequence? MoveSequence { get; set; }

    /// <summary>Nobody sees them until they turn up again, at their goal or shortly before.</summary>
    protected bool IsTeleporting { get; set; }

    public virtual void Init(CharacterModel model) => Model = model;

    public bool IsMoving() => MoveSequence != null;

    public abstract void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete);

    /// <summary>They stay on the cell that they reached last.</summary>
    public void StopMoveSequence()
    {
        if (MoveSequence == null) return;
        MoveSequence.Kill();
        MoveSequence = null;
        if (IsTeleporting) AnimationController.FadeIn(() => { }); // or nobody would ever see them again
        IsTeleporting = false;
        SignalBus.Fire(new CharacterMoveCanceledSignal(Model, CurrentPath));
    }

    protected override void OnDestroy()
    {
        MoveSequence?.Kill();
        MoveSequence = null;
    }

    /// <summary>In steps of the usual length.</summary>
    protected static float GetStepLength(Vector2I from, Vector2I to) => from.X + from.Y == to.X + to.Y ? _horizontalLength : 1;

    protected void EnterCell(Vector2I cell)
    {
        Model.CellPosition = cell;
        SignalBus.Fire(new CharacterModelPositionChangedSignal(Model));
    }

    protected void LookAlong(Vector2I from, Vector2I to) => SignalBus.Fire(new CharacterFacingChangeSignal(Model, from, to));
}
