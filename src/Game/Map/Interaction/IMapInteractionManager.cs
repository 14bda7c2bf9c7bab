using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Wildlife;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Hears of every touch on the map and tells what it means. Whoever needs the map still holds a lock of its own.</summary>
public interface IMapInteractionManager : IService
{
    /// <summary>The player's click was heard.</summary>
    const string TapSound = "itemTap";

    /// <summary>Something is taken up, or set down.</summary>
    const string DropSound = "dragDrop";

    /// <summary>Off: nothing on the map can be touched.</summary>
    bool IsMapItemTouchAllowed { get; set; }

    void OnMapItemTouchBegin(MapItem mapItem);
    void OnMapItemTouchDrag(MapItem mapItem);
    void OnMapItemTouchEnd(MapItem mapItem);
    void OnGroundTouchBegin(GroundColliderType groundColliderType);
    void OnGroundTouchDrag(GroundColliderType groundColliderType);
    void OnGroundTouchEnd(GroundColliderType groundColliderType);
    void OnStaticItemTouch(GroundColliderType groundColliderType);

    /// <summary>Animals don't wait for the end of the touch.</summary>
    void OnWildLifeItemTouchBegin(WildLifeItem wildLifeItem);

    bool IsMapItemLocked(MapItem? mapItem);

    /// <summary>Any name held: no item can be touched.</summary>
    StringLockBin GetAllMapItemInteractionsLockBin();

    /// <summary>The items that can't be touched.</summary>
    LockBin<MapItem> GetMapItemInteractionsLockBin();

    /// <summary>While it holds an item, only what it holds can be touched.</summary>
    LockBin<MapItem> GetMapItemInteractionsReverseLockBin();

    /// <summary>Any name held: neither ground nor scenery can be touched, and no item can be held.</summary>
    StringLockBin GetOtherInteractionsLockBin();
}
