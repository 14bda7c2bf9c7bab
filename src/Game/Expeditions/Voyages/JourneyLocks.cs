using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>Holds the game still while one map takes the place of another.</summary>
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

    public void HoldPlayer()
    {
        _cutscenePlayQueue?.PlayLockBin.Add(Name);
        _hudController?.AddInteractableLockToAll(Name);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Add(Name);
    }

    /// <summary>Windows that waited may open before the map can be touched again.</summary>
    public void ReleaseAll()
    {
        _cutscenePlayQueue?.PlayLockBin.Remove(Name);
        ReleasePopups();
        _hudController?.RemoveInteractableLockFromAll(Name);
        _mapInteractionManager.GetAllMapItemInteractionsLockBin().Remove(Name);
    }
}
