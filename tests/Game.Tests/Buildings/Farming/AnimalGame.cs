/*
 * Starts a farm game with one restored animal house and some feed, so tests can read slot states
 * and sweep things across slots. NewGame comes first, since the other helpers look up the house it
 * places, and it leaves the camera there for Sweep's screen positions.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Buildings.Farming;

/// <summary>A house with room for animals, and what they eat.</summary>
internal static class AnimalGame
{
    public const int Feed = 160;
    public const int HoneyOats = 1210;
    public const int Clover = 2040;

    public static FarmGame NewGame(string houseType = "Poultry", Action<SmallIsland>? fill = null, Action<TestContent>? change = null)
    {
        var game = new FarmGame(island =>
        {
            island.With(MapItemType.AnimalBuilding, houseType, 16, 60, width: 4, height: 4);
            fill?.Invoke(island);
        }, change);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", House(game).Definition);
        game.Give(ExchangeType.ResourceItem, Feed, 4);
        game.Give(ExchangeType.ResourceItem, HoneyOats, 2);
        game.Whole.CloseFor(1);
        Look(game);
        return game;
    }

    public static void Look(FarmGame game)
    {
        // The 4 by 4 house is placed at 16, 60, so its middle is 16 + 2, 60 + 2.
        game.Get<ICameraController>().SetPositionAndZoom(new(18, 62), 0.2f);
        game.Whole.Seconds(1);
    }

    /// <summary>
    /// Cell 17, 61 must stay inside the placed house, or the lookup misses it.
    /// </summary>
    public static MapItem House(FarmGame game) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(17, 61))!;
    /// <summary>
    /// Select is lazy: State is read on enumeration, so copy to a list for a snapshot.
    /// </summary>
    public static IEnumerable<AnimalState> States(FarmGame game) =>
        game.Get<IAnimalBuildingManager>().GetSlotModels(House(game).Definition).Select(slot => slot.State);

    public static Vector2 PlaceOf(FarmGame game, int slot) => Camera.Main!.WorldToScreen(
        House(game).Behavivours.OfType<AnimalBuildingItemBehaviour>().Single().GetSlot(slot)!.GetUIAnchorPosition());

    public static void Sweep(FarmGame game, string thing, params int[] slots)
    {
        // Slots become screen points before the sweep starts, in the order given.
        game.Whole.Sweep(thing, [.. slots.Select(slot => PlaceOf(game, slot))], 0.2f);
        game.Whole.Seconds(1);
    }
}
