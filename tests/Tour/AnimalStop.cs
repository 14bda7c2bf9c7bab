/*
 * Builds a henhouse on a farm, brings its three hens into different states, and takes a picture of
 * what a tap on each one opens. LetHensIn sets the states by slot, and Tap finds a hen by the same
 * slot number, so the names of the pictures in Visit depend on the order there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The henhouse: three hens, each in another mood.</summary>
public sealed class AnimalStop : ITourStop
{
    private const int Feed = 160;
    private const int HoneyOats = 1210;

    public int Order => 350;

    public void Visit(Album album)
    {
        // The house covers the cells from (16, 60) to (20, 64). The camera goes to its middle,
        // (18, 62), and House looks it up by (17, 61), so all three must move together.
        using var game =
            new FarmGame(island => island.With(MapItemType.AnimalBuilding, "Poultry", 16, 60, width: 5, height: 5), picture: Album.Size);
        // The building must be restored before it can take hens.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", House(game).Definition);
        game.Give(ExchangeType.ResourceItem, Feed, 5);
        game.Give(ExchangeType.ResourceItem, HoneyOats, 2);
        game.Whole.CloseFor(1);
        game.Whole.TapTitleAway();
        game.Get<ICameraController>().SetPositionAndZoom(new(18, 62), 0.2f);
        LetHensIn(game);
        game.Whole.Seconds(3);
        album.Add(game.Whole, "hens");
        foreach (var (hen, name) in new[] { (1, "hungry"), (2, "busy"), (0, "egg") })
        {
            Tap(game, hen);
            album.Add(game.Whole, name);
            game.Whole.Press(Key.Escape);
            game.Whole.Seconds(1);
        }
        // Give has to set the amount here, not add to it: with 0 the hungry hen is tapped again
        // while there is no feed.
        game.Give(ExchangeType.ResourceItem, Feed, 0);
        Tap(game, 1);
        album.Add(game.Whole, "no-feed");
    }

    /// <summary>One has laid an egg, one is hungry, one eats.</summary>
    private static void LetHensIn(FarmGame game)
    {
        var (house, animals) = (House(game), game.Get<IAnimalBuildingManager>());
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        for (var i = 0; i < 3; i++) animals.TryPurchaseAnimal(house, hen);
        var hens = animals.GetSlotModels(house.Definition);
        // Slot 0 starts and is finished at once, so its egg waits; slot 2 starts and is still
        // busy; slot 1 is left alone and stays hungry.
        animals.StartProduction(house.Definition, hens[0]);
        animals.CompleteWithGem(house.Definition, hens[0]);
        animals.StartProduction(house.Definition, hens[2]);
    }

    private static void Tap(FarmGame game, int hen)
    {
        var slot = House(game).Behavivours.OfType<AnimalBuildingItemBehaviour>().Single().GetSlot(hen)!;
        // The slot lies in the world, so its anchor goes through the camera to become a point for
        // the finger. The hen must be in view.
        game.Whole.Loop.Finger.Tap(Camera.Main!.WorldToScreen(slot.GetUIAnchorPosition()));
        game.Whole.Seconds(1.2f);
    }

    private static MapItem House(FarmGame game) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(17, 61))!;
}
