/*
 * Plays a path of cells as one tween sequence, either walked cell by cell or cut short by a
 * teleport. StartMoveSequence stores the path and the teleport flag, and Arrive reads both when
 * the sequence completes. Init has to run first, as it loads the threshold that decides between
 * the two.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>For flat figures: they have one pace, and where they may cut a long way short they skip all of it.</summary>
public class SpineCharacterMoveController : PathMoveController
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private int _teleportStepThreshold;

    public float MoveStepDuration { get; set; } = 0.3f;

    public override void Init(CharacterModel model)
    {
        base.Init(model);
        _teleportStepThreshold = _configurationManager.GetIntConfiguration(CharacterMoveSettings.TELEPORT_THRESHOLD_KEY, 0);
    }

    /// <summary>
    /// Time grows with distance: at 0.3, a step of length 2 takes 0.6 seconds.
    /// </summary>
    public float GetMoveStepDuration(Vector2I stepStart, Vector2I stepEnd) =>
        MoveStepDuration * GetStepLength(stepStart, stepEnd);

    /// <summary>
    /// The run flag only reaches the signal; the pace stays the same.
    /// </summary>
    public override void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete)
    {
        CurrentPath = path;
        SignalBus.Fire(new CharacterMoveStartedSignal(Model, path, run));
        MoveSequence = Tween.Sequence();
        // The minimum of 1 guarantees two cells, which AddTeleport reads. With a threshold of 5,
        // five cells are walked and six are skipped.
        IsTeleporting = teleport && path.GetLength() > Math.Max(1, _teleportStepThreshold);
        if (IsTeleporting) AddTeleport(MoveSequence, path);
        else AddWalk(MoveSequence, path);
        MoveSequence.OnComplete(() => Arrive(isUserMove, onComplete));
    }

    private void AddTeleport(Sequence sequence, NavigationPath path)
    {
        // They fade while making the first step only; Arrive covers the rest of the way.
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
            // The cell changes halfway: with steps of 0.3 seconds, at 0.15, 0.45 and so on.
            sequence.CallAt(time + (seconds / 2), () => EnterCell(next));
            sequence.Insert(time, Transform.MoveTo(CellPlaces.CenterOf(next), seconds).Eased(Ease.Linear));
            time += seconds;
        }
    }

    private void Arrive(bool isUserMove, Action? onComplete)
    {
        MoveSequence = null;
        // Kept in a local because the state is reset before the signal and onComplete, either of
        // which may start another move.
        var hasTeleported = IsTeleporting;
        IsTeleporting = false;
        if (hasTeleported)
        {
            EnterCell(CurrentPath.GetLastCell());
            Transform.Position = CellPlaces.CenterOf(CurrentPath.GetLastCell());
        }

        SignalBus.Fire(new CharacterMoveEndedSignal(Model, CurrentPath, isUserMove));
        // Only now, when they already stand on the last cell.
        if (hasTeleported) AnimationController.FadeIn(() => { });
        onComplete?.Invoke();
    }
}

/// <summary>The same for figures that consist of single pictures.</summary>
public sealed class SpriteCharacterMoveController : SpineCharacterMoveController;
