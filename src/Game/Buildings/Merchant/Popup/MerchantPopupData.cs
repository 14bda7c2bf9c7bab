using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <param name="mapItemDefinition">The market.</param>
public sealed class MerchantPopupData(MapItemDefinition mapItemDefinition) : PopupData(nameof(MerchantPopup))
{
    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}

/// <summary>What the chest shows when it opens.</summary>
/// <param name="Rewards">What is in it.</param>
/// <param name="OnCompleted">Called once they have been taken.</param>
public sealed record MerchantRewardAnimData(IReadOnlyList<PromisedReward> Rewards, Action OnCompleted);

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
