/*
 * Stands in for the handling of touches on the island while scenes are written. All its touch
 * handlers are empty, and no item is ever reported as locked. The methods that return lock bins
 * still give real ones, so that code which takes a lock works without knowing the difference.
 */
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Wildlife;
using BrindleCove.Tools.Designer.Idle;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Touches mean nothing to the island: they choose cells. Locks are taken and hold nothing.</summary>
public sealed class CutsceneEditorMapInteractionManager : IdleManager, IMapInteractionManager
{
    public bool IsMapItemTouchAllowed { get; set; } = true;

    public void OnMapItemTouchBegin(MapItem mapItem) { }
    public void OnMapItemTouchDrag(MapItem mapItem) { }
    public void OnMapItemTouchEnd(MapItem mapItem) { }
    public void OnGroundTouchBegin(GroundColliderType groundColliderType) { }
    public void OnGroundTouchDrag(GroundColliderType groundColliderType) { }
    public void OnGroundTouchEnd(GroundColliderType groundColliderType) { }
    public void OnStaticItemTouch(GroundColliderType groundColliderType) { }
    public void OnWildLifeItemTouchBegin(WildLifeItem wildLifeItem) { }

    public bool IsMapItemLocked(MapItem? mapItem) => false;
    /// <summary>
    /// This and the other bins are made anew at each call. A lock put into one is therefore not
    /// seen by the next caller, and nothing has to be released for the island to go on.
    /// </summary>
    public StringLockBin GetAllMapItemInteractionsLockBin() => new();
    public LockBin<MapItem> GetMapItemInteractionsLockBin() => new();
    public LockBin<MapItem> GetMapItemInteractionsReverseLockBin() => new();
    public StringLockBin GetOtherInteractionsLockBin() => new();
}
