/*
 * Shuts off the map, the screen, the HUD, the calls over items and the cutscene queue while
 * dynamite burns, and opens them again. Hold and Release are a pair: the caller must follow each
 * Hold with a Release, also when a blast is broken off, or the game stays locked.
 */
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.PowerUps.Blast;

/// <summary>From the lighting of a fuse until its smoke has gone, there is nothing else to see or to touch.</summary>
public sealed class BlastLocks
{
    /// <summary>
    /// Locks are added and removed by this name, so both methods have to use the same one.
    /// </summary>
    private const string LOCK_NAME = "PowerupManagerLock";

    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    public void Hold()
    {
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(LOCK_NAME);
        _mapInteractionManager.GetOtherInteractionsLockBin().Add(LOCK_NAME);
        _screenInteractionHandler.LockBin.Add(LOCK_NAME);
        _hudController.AddInteractableLockToAll(LOCK_NAME);
        _hudController.AddHideLockToAll(LOCK_NAME);
        _callsOverItems.HideLockBin.Add(LOCK_NAME);
        _cutscenePlayQueue.PlayLockBin.Add(LOCK_NAME);
        _priceBubbles.ClearAll(); // or the player pays for what is about to go
    }

    /// <summary>
    /// Mirrors Hold lock by lock: one added there needs its removal here. The price bubbles are the
    /// exception; they were cleared, not locked, and aren't brought back.
    /// </summary>
    public void Release()
    {
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(LOCK_NAME);
        _mapInteractionManager.GetOtherInteractionsLockBin().Remove(LOCK_NAME);
        _screenInteractionHandler.LockBin.Remove(LOCK_NAME);
        _hudController.RemoveInteractableLockFromAll(LOCK_NAME);
        _hudController.RemoveHideLockFromAll(LOCK_NAME);
        _callsOverItems.HideLockBin.Remove(LOCK_NAME);
        _cutscenePlayQueue.PlayLockBin.Remove(LOCK_NAME);
    }
}
