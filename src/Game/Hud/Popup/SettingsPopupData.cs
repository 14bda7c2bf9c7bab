using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Hud.Popup;

/// <summary>Opens the settings.</summary>
public sealed class SettingsPopupData() : PopupData("SettingsPopup");
