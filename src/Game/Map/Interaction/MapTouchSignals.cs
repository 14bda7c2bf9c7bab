using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>An item was tapped.</summary>
public sealed record MapItemTouchSuccessSignal(MapItem MapItem);

/// <summary>An item was touched that is locked just now.</summary>
public sealed record LockedMapItemTouchedSignal(MapItem MapItem);

/// <summary>The mouse rests on something that has a price. None: it has gone on.</summary>
public sealed record PricePointedAtSignal(MapItem? MapItem);

/// <summary>Something was tapped, or its picture over the fog, and nobody gets there yet.</summary>
public sealed record UnreachableItemTouchedSignal(MapItemDefinition Item);

/// <summary>The finger rests on the item: it may become a hold.</summary>
public sealed record MapItemHoldStartedSignal(MapItem MapItem);

/// <summary>The item was held long enough. The finger is still down.</summary>
public sealed record MapItemHoldSuccessSignal(MapItem MapItem);

/// <summary>The hold ended too early.</summary>
public sealed record MapItemHoldCanceledSignal(MapItem MapItem);

/// <summary>The finger was lifted after the item was held long enough.</summary>
public sealed record MapItemHoldEndedSignal(MapItem MapItem);

/// <summary>The ground was tapped.</summary>
public sealed record GroundTouchSuccessSignal(GroundColliderType GroundColliderType);

/// <summary>Everybody has heard of <see cref="GroundTouchSuccessSignal"/>.</summary>
public sealed record GroundTouchSuccessPostSignal(GroundColliderType GroundColliderType);

/// <summary>Scenery was pressed.</summary>
public sealed record StaticItemTouchSuccessSignal(GroundColliderType GroundColliderType);

/// <summary>Where the ground was tapped.</summary>
/// <param name="GroundColliderType">What lies there.</param>
/// <param name="WorldPosition">On the plane of the camera.</param>
/// <param name="HitPosition">On the ground.</param>
/// <param name="CellPosition">The cell of the ground.</param>
public sealed record GroundTouchPositionsCalculatedSignal(
    GroundColliderType GroundColliderType, Vector3 WorldPosition, Vector3 HitPosition, Vector2I CellPosition);
