using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>Somebody went in with a tool.</summary>
public sealed record MineStartedSignal(MapItemDefinition MapItemDefinition);

/// <summary>The player has seen the work end: the finds can be fetched.</summary>
public sealed record MineCompletedSignal(MapItemDefinition MapItemDefinition);

public sealed record MineClaimedSignal(MapItemDefinition MapItemDefinition, MineSlotReward ClaimedSlotReward, int RemainsSlotCount);

/// <summary>The player fetches the finds by a call over the mine.</summary>
public sealed record MineCollectUIButtonClickedSignal;
