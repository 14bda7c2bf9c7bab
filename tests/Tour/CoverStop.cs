using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The picture for the front page (docs/cove.jpg): home at level 10, its buildings mended and its houses full.</summary>
public sealed class CoverStop : ITourStop
{
    private static readonly string[] Mended =
        ["Sail", "Jetty", "Lighthouse", "Merchant", "Poultry", "Cowshed", "Watermill", "Bridge", "StoneStairs"];

    private const string LaterGuest = "OctaviasPost";

    public int Order => 900;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.Content) =
                ((1280, 720), "Base", 10, content => content.LiftFog("Base")));
        game.TapTitleAway();
        var home = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.Index;
        foreach (var building in game.Get<IMapPlacementDataManager>().GetMapDataModel(home)!.MapItemDefinitionsByMainPosition.Values
            .Where(item => Mended.Contains(item.ItemSubType))
                .ToList()) game.Get<IRestorationManager>().AutoCompleteRestoration(home, building);
        foreach (var (house, count) in new[] { ("Poultry", 5), ("Cowshed", 5) }) Fill(game, home, house, count);
        game.Get<ICameraController>().SetPositionAndZoom(new(13, 86), 0.42f);
        game.Seconds(15); // until the work is done, and the stars over it are gone
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, game.Count(ExchangeType.Score, ScoreType.MaxEnergy));
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
        {
            game.Get<IStationaryGuideManager>().RemoveStationaryGuide(item); // they have their beds, and have been to the market today
            if (item.Definition.ItemSubType == LaterGuest) item.Object.SetActive(false);
        }

        foreach (var bubble in Scenes.All<ClaimableMapItemInteractionUI>()) bubble.Object.SetActive(false);
        Receive(game);
        game.Seconds(1);
        album.Add(game, "cover");
    }

    /// <summary>Maren and Arlen stand on the beach and look at whoever comes.</summary>
    private static void Receive(TestGame game)
    {
        var people = game.Get<ICharacterManager>();
        people.DespawnAllCharacters();
        people.SpawnCharacter(new("Maren", new(5, 79), CharacterFacing.Down.ToRotation()), null);
        people.SpawnCharacter(new("Arlen", new(6, 82), CharacterFacing.Down.ToRotation()), null);
    }

    private static void Fill(TestGame game, string home, string house, int count)
    {
        var building = game.Get<IMapPlacementDataManager>()
            .GetMapDataModel(home)!.MapItemDefinitionsByMainPosition.Values.First(item => item.ItemSubType == house);
        var animal = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(house).Recipes[0];
        for (var i = 0; i < count && !game.Get<IAnimalBuildingManager>().IsFull(building); i++)
            game.Get<IAnimalBuildingManager>().AddToSlot(building, animal);
    }
}
