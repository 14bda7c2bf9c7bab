/*
 * Plays a work animation on one character when a signal names their template, and holds cutscenes,
 * the HUD, their moves and their idling back until it ends. Begin takes the locks and End gives
 * them back, both under the same LockName. The signal kept in _current tells whether anything is
 * held, so End may be called at any time: by the finished animation, by the next signal or when
 * the component is disabled.
 */
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>
/// Shows somebody at work on a building that is being mended. Meanwhile there is nothing else to see, and nobody sends them elsewhere.
/// </summary>
public sealed class CharacterRestorableAnimationBehaviour : Component
{
    private const string LockName = nameof(CharacterRestorableAnimationBehaviour);

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly IHudController? _hudController = null;

    private CharacterRestoreAnimationSignal? _current;
    /// <summary>
    /// Means something only while _current has a Sorting.
    /// </summary>
    private int _sortingBackup;

    public CharacterController CharacterController { get; set; } = null!; // both are set by the template
    public CharacterView View { get; set; } = null!;

    protected override void OnStart() => Listen<CharacterRestoreAnimationSignal>(signal =>
    {
        if (signal.CharacterTemplateName == CharacterController.GetModel().TemplateName) Begin(signal);
    });

    /// <summary>Whoever leaves in the middle of it must not take the counters with them.</summary>
    protected override void OnDisable() => End();

    private void Begin(CharacterRestoreAnimationSignal signal)
    {
        // Frees what an earlier signal still holds and calls its FinishCallback. It also puts the
        // old drawing order back, so the backup below never saves the earlier signal's sorting.
        End();
        _current = signal;
        if (signal.Sorting is { } sorting)
        {
            _sortingBackup = View.Body.Order;
            View.Body.Order = sorting;
            View.SetRefreshLock(true);
        }

        _cutscenePlayQueue?.PlayLockBin.Add(LockName);
        _hudController?.AddHideLockToAll(LockName);
        _characterMoveManager.LockCharacterMove(signal.CharacterTemplateName, LockName);
        // The lock stops their idle routine at once, so no stroll or pastime starts over the work.
        CharacterController.Object.Get<DefaultIdleBehaviour>()?.LockBin.Add(LockName);
        _characterAnimationManager.PlayCustomAnimation(CharacterController, signal.AnimationName, () =>
        {
            // After OnDisable _current is null, so a late end of the animation stops here too.
            if (!ReferenceEquals(_current, signal)) return; // two buildings may ask for the same, one right after the other
            CharacterController.GetModel().TurnToPlayer();
            End();
            // Only an animation that ran to its end gets here, with the locks already gone.
            // FinishCallback, in contrast, also runs when the work is replaced or broken off.
            _signalBus.Fire<CharacterRestoreAnimationEndedSignal>();
        });
    }

    private void End()
    {
        if (_current is not { } ended) return;
        // Cleared before anything else, so if the callback below leads back here, nothing is
        // released twice.
        _current = null;
        if (ended.Sorting != null)
        {
            View.SetRefreshLock(false);
            View.Body.Order = _sortingBackup;
        }

        _cutscenePlayQueue?.PlayLockBin.Remove(LockName);
        _hudController?.RemoveHideLockFromAll(LockName);
        _characterMoveManager.UnlockCharacterMove(ended.CharacterTemplateName, LockName);
        CharacterController.Object.Get<DefaultIdleBehaviour>()?.LockBin.Remove(LockName);
        ended.FinishCallback?.Invoke();
    }
}
