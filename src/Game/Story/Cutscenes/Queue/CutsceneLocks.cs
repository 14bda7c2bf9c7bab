using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>Keeps the player's hands off the map while a scene is about to begin, and their eyes on it while it is played.</summary>
public sealed class CutsceneLocks
{
    private const string Name = "CutsceneQueuePlay";

    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;
    [Inject] private readonly IBuildingInteractionHandler _buildingInteractionHandler = null!;
    [Inject] private readonly CallsOverItems _callsOverItems = null!;

    /// <summary>Queued windows come after the scene: what the scene waits for must not wait for them.</summary>
    public bool HoldsPopups { get; private set; }

    public void HoldPopups()
    {
        if (HoldsPopups) return; // that lock counts
        HoldsPopups = true;
        _popupManager.AddQueueLock(Name);
    }

    /// <summary>From now on the player's hands are off the map, until <see cref="RemoveLocks"/>.</summary>
    public void OnAnimationWaitStarted()
    {
        _basicMapItemInteractionHandler.ClearAll();
        _buildingInteractionHandler.Clear();
        _mapItemRemoveManager.MakeInteractableAllQueuedItems();
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(Name);
        _mapInteractionManager.GetOtherInteractionsLockBin().Add(Name);
        _hudController.AddInteractableLockToAll(Name);
        HoldPopups();
    }

    public void HoldEyes()
    {
        _hudController.AddHideLockToAll(Name);
        _cameraController.LockMove(Name);
        _callsOverItems.HideLockBin.Add(Name); // they would lie on the picture
    }

    public void RemoveLocks()
    {
        _hudController.RemoveHideLockFromAll(Name); // first: whoever clicks once too often finds no button that isn't seen yet
        _hudController.RemoveInteractableLockFromAll(Name);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(Name);
        _mapInteractionManager.GetOtherInteractionsLockBin().Remove(Name);
        _cameraController.UnlockMove(Name);
        _callsOverItems.HideLockBin.Remove(Name);
        ReleasePopups();
    }

    public void ReleasePopups()
    {
        if (!HoldsPopups) return;
        HoldsPopups = false;
        _popupManager.RemoveQueueLock(Name);
    }
}
