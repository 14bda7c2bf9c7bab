/*
 * Gives zero for every buff, whether asked by type, by map item or by name.
 */
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>No advantages.</summary>
public sealed class NoBuffs : StandIn, IBuffManager
{
    public float GetBuff(BuffType buffType) => 0;
    public float GetBuff(MapItemDefinition mapItemDefinition, BuffType buffType) => 0;
    public int GetTotalBuffValue(string buffName) => 0;
}
