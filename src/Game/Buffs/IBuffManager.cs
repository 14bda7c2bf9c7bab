using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs;

/// <summary>The advantages that the player has for a while.</summary>
public interface IBuffManager : IService
{
    /// <summary>The value of the first active buff of this type; without one, what changes nothing.</summary>
    float GetBuff(BuffType buffType);

    /// <summary>All that this building has of it together.</summary>
    float GetBuff(MapItemDefinition mapItemDefinition, BuffType buffType);

    /// <summary>All buffs of this name together, without fractions. The name is that of its handler, such as "IncreaseEnergyCap".</summary>
    int GetTotalBuffValue(string buffName);
}
