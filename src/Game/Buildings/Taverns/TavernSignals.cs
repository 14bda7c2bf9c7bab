using BrindleCove.Game.Buildings.Taverns.Popup;

namespace BrindleCove.Game.Buildings.Taverns;

public sealed record TavernOpenedSignal(string MapItemDefinitionId);
public sealed record TavernClosedSignal(string MapItemDefinitionId);

/// <summary>It closed because its time was over.</summary>
public sealed record TavernUpTimeEndedWithTimeSignal;

/// <summary>An order was cooked.</summary>
public sealed record TavernSlotClosedSignal(int SlotId);

/// <summary>The pot is clean again.</summary>
public sealed record TavernSlotOpenedSignal(int SlotId);

/// <inheritdoc cref="TavernSlotOpenedSignal"/>
public sealed record TavernSlotOpenedWithTimeSignal(int SlotId);
public sealed record TavernRewardTrackProgressionSignal(string MapItemDefinitionId, int TrackProgress);

/// <summary>The last gift was reached.</summary>
public sealed record TavernRewardTrackCompletedSignal(string MapItemDefinitionId);

/// <summary>A pot was served.</summary>
/// <param name="CompletedOrderItem">Its card, if the window is open.</param>
public sealed record TavernOrderCompletedSignal(TavernOrderItem? CompletedOrderItem);
