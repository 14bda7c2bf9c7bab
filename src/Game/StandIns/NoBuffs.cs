using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.StandIns;

/// <summary>No advantages.</summary>
public sealed class NoBuffs : StandIn<IBuffManager>, IBuffManager
{
    public float GetBuff(BuffType buffType) => 0;
    public int GetTotalBuffValue(string buffName) => 0;
}
