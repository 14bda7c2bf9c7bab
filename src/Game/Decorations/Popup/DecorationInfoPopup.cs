/*
 * Closes by its accept button just as by a click outside, since both run OnOutsideClick.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>How decorating works.</summary>
public sealed class DecorationInfoPopup : BrcBasePopup
{
    public override bool CanFreezeCamera => false;
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart() => AcceptButton!.Clicked.Add(OnOutsideClick);
}
