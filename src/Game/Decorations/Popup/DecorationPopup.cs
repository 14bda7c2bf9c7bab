using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Decorations.Popup;

public sealed class DecorationPopup : GamePopup<DecorationPopupData>
{
}
