namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Another popup is on top, or none.</summary>
public sealed record PopupStateChangeSignal(BasePopupData? PopupData);

/// <summary>A popup begins to appear.</summary>
/// <param name="Popup">The popup.</param>
/// <param name="StateLength">Seconds until it stands; 0 without an animation.</param>
public sealed record PopupShowStartedSignal(BasePopup Popup, float StateLength);

/// <summary>A popup stands.</summary>
public sealed record PopupShowEndedSignal(BasePopup Popup);

/// <summary>A popup begins to leave.</summary>
/// <param name="Popup">The popup.</param>
/// <param name="StateLength">Seconds until it is gone; 0 without an animation.</param>
public sealed record PopupHideStartedSignal(BasePopup Popup, float StateLength);

/// <summary>A popup is gone.</summary>
public sealed record PopupHideEndedSignal(BasePopup Popup);
