namespace BrindleCove.Game.Decorations;

/// <summary>The player has one more, or one that they have gives more.</summary>
public sealed record DecorationItemEarnedSignal(DecorationItemModel DecorationItemModel);
public sealed record DecorationItemPlacedSignal(
    DecorationItemSlotModel DecorationItemSlotModel, DecorationItemModel DecorationItemModel, DecorationItemInfo DecorationItemInfo);
public sealed record DecorationItemRemovedSignal(DecorationItemSlotModel DecorationItemSlotModel, DecorationItemModel DecorationItemModel);
public sealed record DecorationItemRewardClaimedSignal(DecorationItemModel DecorationItemModel);

/// <summary>It can give again.</summary>
public sealed record DecorationItemCooldownFinishedSignal(string DecorationItemId);
