using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <param name="mapItemDefinition">The market.</param>
public sealed class MerchantPopupData(MapItemDefinition mapItemDefinition) : PopupData(nameof(MerchantPopup))
{
    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}

/// <summary>May this customer be sent away?</summary>
public sealed class MerchantOrderDeleteConfirmationPopupData(MerchantOrderModel merchantOrder)
    : PopupData(nameof(MerchantOrderDeleteConfirmationPopup))
{
    public MerchantOrderModel MerchantOrder { get; } = merchantOrder;
}

/// <summary>May the film be taken off the board?</summary>
public sealed class MerchantAdDeleteConfirmationPopupData(Action onRemoveCallback) : PopupData(nameof(MerchantOrderDeleteConfirmationPopup))
{
    public Action OnRemoveCallback { get; } = onRemoveCallback;
}
