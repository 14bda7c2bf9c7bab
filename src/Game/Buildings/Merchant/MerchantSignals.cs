using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>A new order hangs on the board. Without one: none was drawn, but somebody who waited may have got a place.</summary>
public sealed record MerchantOrderAddedSignal(MerchantModel MerchantModel, MerchantOrderModel? OrderModel);

/// <param name="MapItemDefinition">The market.</param>
/// <param name="MerchantModel">As it is now.</param>
/// <param name="MerchantOrderModel">What was delivered.</param>
/// <param name="IsMerchantOrderProgressCompleted">It brought the chest.</param>
/// <param name="OldTarget">What the chest asked for before.</param>
public sealed record MerchantOrderCompletedSignal(
    MapItemDefinition MapItemDefinition, MerchantModel MerchantModel, MerchantOrderModel MerchantOrderModel,
    bool IsMerchantOrderProgressCompleted,
    int OldTarget);

/// <summary>The customer was sent away; the next one is on the way.</summary>
public sealed record MerchantOrderDeleteStartedSignal(MerchantOrderModel MerchantOrderModel);

/// <summary>The next customer is there.</summary>
/// <param name="MerchantModel">The market.</param>
/// <param name="MerchantOrderModel">Of the one who was sent away, not of the next one.</param>
public sealed record MerchantOrderDeletedSignal(MerchantModel MerchantModel, MerchantOrderModel MerchantOrderModel);

public sealed record MerchantProgressCompletedSignal;

/// <summary>The time in which the chest can be reached begins anew.</summary>
public sealed record MerchantRewardTimerRestartedSignal(string MapItemIndex, MerchantModel MerchantModel);

/// <inheritdoc cref="MerchantOrderCompletedSignal"/>
public sealed record MerchantAdCompletedSignal(MerchantModel MerchantModel, bool IsMerchantOrderProgressCompleted, int OldTarget);
public sealed record MerchantAdDeletedSignal;

/// <summary>There may be a film again.</summary>
public sealed record MerchantAdRemoveTimerEndSignal;

/// <summary>Somebody has changed the board: it is to be read again.</summary>
public sealed record MerchantOrdersRefreshSignal(MerchantModel? MerchantModel);
