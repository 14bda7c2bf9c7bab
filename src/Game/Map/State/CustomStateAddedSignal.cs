/*
 * Carries one item's custom state to listeners, whether stored or not.
 */
namespace BrindleCove.Game.Map.State;

public sealed record CustomStateAddedSignal(string MapIndex, string MapItemDefinitionId, string CustomStateKey, string CustomStateValue);
