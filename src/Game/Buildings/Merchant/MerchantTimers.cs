/*
 * Builds the identifiers of the market's timers in one spot, so that whoever starts a timer and
 * whoever asks for it later arrive at the same group and key. Keys come from an order's id or from
 * the market's ids joined by semicolons.
 */
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>The names of the market's timers. Saves know them.</summary>
internal static class MerchantTimers
{
    public const string Group = "MerchantManager";
    public const string ChestGroup = "MerchantManagerReward";

    private const string PackingGroup = "MerchantManagerSending";
    private const string AdPauseKey = "MerchantRemoveEnd";
    private const char Separator = ';';

    public static readonly string[] Groups = [Group, PackingGroup, ChestGroup];

    /// <summary>
    /// Shares its group with the timers for next customers, so only the key tells them apart.
    /// </summary>
    public static TimerIdentifier AdPause { get; } = new(Group, AdPauseKey);

    /// <summary>Runs until the next customer takes the place of this order.</summary>
    public static TimerIdentifier NextCustomer(MerchantOrderModel order) => new(Group, order.OrderId);

    public static TimerIdentifier Packing(MerchantModel merchant) =>
        new(PackingGroup, merchant.MapItemDefinitionId + Separator + merchant.MerchantBuildingType);

    public static TimerIdentifier Chest(string mapIndex, MerchantModel merchant) =>
        new(ChestGroup, string.Join(Separator, mapIndex, merchant.MapItemDefinitionId, merchant.MerchantBuildingType));

    /// <summary>
    /// "3;stall;fish" gives ("3", "stall"); the type is dropped. A key without a separator gives
    /// null. Neither of the first two parts may hold a semicolon, or the split would cut it short.
    /// </summary>
    public static (string MapIndex, string Id)? ReadChest(TimerIdentifier timer) =>
        timer.KeyName.Split(Separator) is [var mapIndex, var id, ..] ? (mapIndex, id) : null;
}
