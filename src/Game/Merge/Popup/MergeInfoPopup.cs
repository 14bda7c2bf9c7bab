using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>How the table is played, in four pictures.</summary>
public sealed class MergeInfoPopup : BrcBasePopup
{
    public override void OnOutsideClick() => PopupManager.Hide(this);
}
