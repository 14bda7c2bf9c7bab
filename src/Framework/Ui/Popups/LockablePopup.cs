using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Framework.Ui.Popups;

/// <summary>A popup that can be kept open: by a lesson, or as long as something in it is on its way to the player.</summary>
public abstract class LockablePopup<TData> : GamePopup<TData> where TData : BasePopupData
{
    /// <summary>While it holds a key, the player can't close the popup.</summary>
    public StringLockBin CloseLockBin { get; } = new();

    /// <summary>The player wants to leave, in whatever way.</summary>
    public void RequestHide() => TryHide();

    /// <summary>For whoever leads the player away from here.</summary>
    /// <returns>False: it stays open, or is closing already.</returns>
    public bool TryHide()
    {
        if (CloseLockBin.IsLocked() || IsClosing) return false;
        PopupManager.Hide(this);
        return true;
    }

    public override void OnCrossPressed() => RequestHide();
    public override void OnEscapePressed() => RequestHide();
    public override void OnOutsideClick() => RequestHide();
}
