/*
 * Fills a turn of a settled player who has no story left. At home TryAny goes down a fixed list,
 * from decorations and upgrades over trade and visits to a journey, and stops at the first deed
 * that succeeds, so one call does at most one of them. Away from home it clears the nearest thing,
 * and sails back once that fails. Every awaited deed ends in Now, which throws if the deed is
 * still pending, so the player must have hands that finish at once, as TestHands do.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Support.LongPlay;

/// <summary>What is left when the story is told: to adorn the island and build on, to trade, and to see the other islands again.</summary>
internal sealed class Leisure(TestGame game, MachinePlayer player)
{
    /// <summary>Gems that they keep for a rainy day.</summary>
    private const int Savings = 10;

    private readonly Surroundings _around = player.Around;
    private readonly Errands _errands = player.Errands;
    private readonly Trade _trade = player.Trade;
    /// <summary>
    /// Entries last as long as this object, so Travel tries each island at most once.
    /// </summary>
    private readonly HashSet<string> _seen = [];

    /// <summary>False: nothing can be done just now.</summary>
    public bool TryAny() => _around.IsHome
        ? Adorn() || Enlarge() || _trade.Load().Now() || _trade.Cook().Now() || _trade.Serve().Now() || player.Household.VisitAny().Now()
        || Travel()
        : player.Clearing.TryNearest().Now() || _around.Sail(MapTypeHelper.BaseMapIndex).Now();

    /// <summary>
    /// One step a turn: a ripe reward comes before a purchase, and a purchase before placing. What
    /// is bought now is therefore set up in a later turn.
    /// </summary>
    private bool Adorn()
    {
        var decorations = game.Get<IDecorationManager>();
        if (decorations.GetAllDecorationItemModels()
            .Find(item => item.PlacedCount > 0 && decorations.CanClaimDecorationItemReward(item.DecorationItemDefinitionId)) is { } ripe)
        {
            decorations.ClaimDecorationItemReward(ripe.DecorationItemDefinitionId, ripe.Type, _around.Anywhere.Position);
            return Worked();
        }

        // Only the first decoration that is for sale and not yet owned counts. At a price of 25
        // gems they must hold 35; with 34 they go on to what is in store.
        if (decorations.GetAllDecorationItemInfoList().FirstOrDefault(info => decorations.IsForSaleNow(info)
            && !decorations.IsDecorationItemBought(info.Type)) is { } wish
            && game.Count(ExchangeType.Score, ScoreType.Gem) >= wish.GemValue + Savings)
            return decorations.BuyDecorationItemWithGem(wish.Type, wish.GemValue) && Worked();

        // Needs both a stored piece and a free stand within reach; without either the turn passes
        // on to Enlarge.
        return decorations.GetAllDecorationItemModels().Find(item => decorations.IsAnyUnPlacedItemExist(item.Type)) is { } stored
            && decorations.GetAllDecorationItemSlotsOfCurrentMap().Find(IsFree) is { } stand && _errands.Decorate(stand, stored.Type).Now();

        bool IsFree(MapItem stand) =>
            _around.CanReach(stand) && decorations.GetSlotModel(stand.Definition.Id!).State == DecorationItemSlotState.Empty;
    }

    /// <summary>
    /// Each check comes before its errand, and a failed errand lets the next one try. Any stops at
    /// the first workshop that is improved.
    /// </summary>
    private bool Enlarge()
    {
        var upgrades = game.Get<IBuildingUpgradeManager>();
        return (game.Get<InventoryUpgradeController>().CanUpgradeInventory() && _errands.EnlargeStorage().Now())
            || (game.Get<IEnergyCapacityManager>().CanUpgradeEnergyCapacity() && _errands.EnlargeLamp().Now())
            || _around.Working(MapItemType.ProductionBuilding).Where(workshop => upgrades.CanUpgradeBuilding(workshop.Definition))
                .Any(workshop => _errands.Improve(workshop).Now())
            || _trade.BuyShip().Now();
    }

    /// <summary>To an island where they haven't been today.</summary>
    private bool Travel() =>
        game.Get<IExpeditionManager>().GetOpenExpeditionMapIndexes().Exists(map => _seen.Add(map) && _around.Sail(map).Now());

    /// <summary>
    /// Gives the game two seconds after a deed done through a manager instead of the hands. It
    /// returns true so that it can close a condition.
    /// </summary>
    private bool Worked()
    {
        game.Seconds(2);
        return true;
    }
}
