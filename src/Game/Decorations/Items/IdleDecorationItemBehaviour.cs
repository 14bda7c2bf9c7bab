using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations.Popup;

namespace BrindleCove.Game.Decorations.Items;

/// <summary>Just stands there. A tap lets the player choose another one.</summary>
public sealed class IdleDecorationItemBehaviour : DecorationItemBehaviour
{
    [Inject] private readonly PopupManager _popupManager = null!;

    public override bool OnClick()
    {
        _popupManager.Show<DecorationPopup>(new DecorationPopupData(DecorationItem.DecorationSlotMapItem));
        return true;
    }
}
