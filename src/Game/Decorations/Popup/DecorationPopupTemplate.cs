using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Decorations.Popup;

public static class DecorationPopupTemplate
{
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DecorationPopup), b => b.Popup<DecorationPopup>(1780, 322, footer: false));
}
