using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>Which note the player had chosen when they left, until the game ends.</summary>
public sealed class MerchantLastSelection
{
    private readonly Dictionary<string, int> _chosen = new(StringComparer.Ordinal);

    /// <summary>Counted along the places of the board.</summary>
    public int Of(MapItemDefinition market) => _chosen.GetValueOrDefault(market.ItemSubType);
    public void Remember(MapItemDefinition market, int note) => _chosen[market.ItemSubType] = Math.Max(0, note);
}
