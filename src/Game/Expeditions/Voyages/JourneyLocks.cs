using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>Holds the game still while one map takes the place of another, or the merge table that of the map.</summary>
public sealed class JourneyLocks
{
    private const string Name = ExpeditionKeys.ChangeLock;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly IHudController? _hudController = null;

    private bool _holdsPopups;

    public void HoldPopups()
    {
        _holdsPopups = true;
        _popupManager.AddQueueLock(Name);
    }

    public void ReleasePopups()
    {
        if (!_holdsPopups) return;
        _holdsPopups = false;
        _popupManager.RemoveQueueLock(Name);
    }

    /// <summary>No scene begins, and neither the map nor the screen takes a touch.</summary>
    /// <param name="name">Two ways may overlap: each has a lock of its own.</param>
    public void HoldPlayer(string name = Name)
    {
        _cutscenePlayQueue?.PlayLockBin.Add(name);
        _hudController?.AddInteractableLockToAll(name);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(name);
        _mapInteractionManager.GetOtherInteractionsLockBin().Add(name);
    }

    public void ReleasePlayer(string name)
    {
        ReleaseScenes(name);
        ReleaseHands(name);
    }

    /// <summary>Windows that waited may open before the map can be touched again.</summary>
    public void ReleaseAll()
    {
        ReleaseScenes(Name);
        ReleasePopups();
        ReleaseHands(Name);
    }

    private void ReleaseScenes(string name) => _cutscenePlayQueue?.PlayLockBin.Remove(name);

    private void ReleaseHands(string name)
    {
        _hudController?.RemoveInteractableLockFromAll(name);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(name);
        _mapInteractionManager.GetOtherInteractionsLockBin().Remove(name);
    }
}
