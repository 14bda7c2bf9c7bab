using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Expeditions.Chart;

public sealed class ExpeditionPopupData() : PopupData(nameof(ExpeditionPopup));

public sealed record ExpeditionPopupOpenedSignal;

/// <summary>It stands still: one can point at its islands.</summary>
public sealed record ExpeditionPopupReadySignal;
public sealed record ExpeditionPopupClosedSignal;
