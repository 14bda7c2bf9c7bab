namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Base of the game's own popups.</summary>
public abstract class BrcBasePopup : BasePopup
{
    public override float BlockerTransparency => 0.75f;

    /// <summary>Whether the map behind it becomes a still picture while it is open.</summary>
    public virtual bool CanFreezeCamera => true;

    /// <summary>
    /// No counter or button shines through, as it dims the game or has no room for them. Those that it needs lie in front of it.
    /// </summary>
    public virtual bool HidesCounters => IsBlockerVisible && BlockerTransparency > 0;
}
