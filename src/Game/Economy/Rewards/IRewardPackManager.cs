using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Draws rewards from the packs that the designers made. A pack that doesn't exist is empty. While none can be read, nobody gets to
/// the island: whatever they took there would be used up and bring nothing.
/// </summary>
public interface IRewardPackManager : INeededForPlay
{
    RewardPack Get(string packName);
    RewardPack Get(int id);

    List<ExchangeData> GetRewards(string packName);
    List<ExchangeData> GetRewards(int id);

    /// <summary>As <see cref="GetRewards(string)"/>, but no more of anything than the player has a use for.</summary>
    List<ExchangeData> GetCappedRewards(string packName);

    /// <inheritdoc cref="GetCappedRewards(string)"/>
    List<ExchangeData> GetCappedRewards(int id);

    /// <summary>Copies, with the amounts cut to what the player has a use for. What is left out stays in the list, with 0.</summary>
    List<ExchangeData> FilterCappedResources(IReadOnlyList<ExchangeData> resources);
}
