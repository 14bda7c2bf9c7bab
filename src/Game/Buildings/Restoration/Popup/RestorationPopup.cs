using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Buildings.Restoration.Popup;

public sealed class RestorationPopup : BrcBasePopup;
