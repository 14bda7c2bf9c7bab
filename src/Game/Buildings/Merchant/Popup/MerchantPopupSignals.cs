using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>A note was chosen.</summary>
/// <param name="MapItemDefinition">The market.</param>
/// <param name="MerchantModel">Its board.</param>
/// <param name="MerchantOrderModel">What the note asks for.</param>
/// <param name="MerchantOrderItem">The note.</param>
/// <param name="IsAutoSelected">Nobody has touched it.</param>
public sealed record MerchantOrderItemSelectedSignal(
    MapItemDefinition MapItemDefinition, MerchantModel MerchantModel, MerchantOrderModel MerchantOrderModel,
    MerchantOrderItem MerchantOrderItem,
    bool IsAutoSelected);

/// <summary>The film was chosen.</summary>
public sealed record MerchantAdItemSelectedSignal(
    MapItemDefinition MapItemDefinition, MerchantModel MerchantModel, RewardedAdInfo RewardedAdInfo, MerchantAdItem MerchantAdItem);

/// <summary>The player hands the goods over.</summary>
public sealed record MerchantOrderCompleteStartedSignal(MerchantOrderModel MerchantOrderModel);
public sealed record MerchantPopupShownSignal;
public sealed record MerchantPopupClosedSignal;
