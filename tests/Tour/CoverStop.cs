/*
 * Arranges the home island for a single picture. Buildings are mended first, then the animal
 * houses are filled and the camera is placed; after a wait for the effects, the counters are set
 * and all that would clutter the view is removed. Two characters are put on the beach last. The
 * order matters, because mending and waiting can bring up new effects, counts and bubbles that the
 * later steps overwrite or hide.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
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
    /// <summary>
    /// These are compared with ItemSubType, so their order has no effect, and a name that matches
    /// nothing is passed over silently.
    /// </summary>
    private static readonly string[] Mended =
        ["Sail", "Jetty", "NetLoft", "Lighthouse", "Merchant", "Poultry", "Cowshed", "Watermill", "Bridge", "StoneStairs"];

    /// <summary>
    /// Used both to start the game and to work out the experience, so that the bar fits the level
    /// shown.
    /// </summary>
    private const int Level = 10;
    private const string LaterGuest = "OctaviasPost";

    public int Order => 900;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.Content) =
                ((1280, 720), "Base", Level, content => content.LiftFog("Base")));
        game.TapTitleAway();
        var home = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.Index;
        // ToList takes the matching buildings out before the first is restored, so the loop
        // doesn't walk through the map's own collection while the restoration may be changing it.
        foreach (var building in game.Get<IMapPlacementDataManager>().GetMapDataModel(home)!.MapItemDefinitionsByMainPosition.Values
            .Where(item => Mended.Contains(item.ItemSubType))
                .ToList()) game.Get<IRestorationManager>().AutoCompleteRestoration(home, building);
        // The houses are mended above before anything is put into them.
        foreach (var (house, count) in new[] { ("Poultry", 5), ("Cowshed", 5) }) Fill(game, home, house, count);
        game.Get<ICameraController>().SetPositionAndZoom(new(13, 86), 0.42f);
        game.Seconds(15); // until the work is done, and the stars over it are gone
        // Set after the long wait, so that whatever the mending has paid out is overwritten by
        // these amounts.
        FillPurse(game);
        game.Seconds(3); // the counters run
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems())
        {
            game.Get<IStationaryGuideManager>().RemoveStationaryGuide(item); // they have their beds, and have been to the market today
            if (item.Definition.ItemSubType == LaterGuest) item.Object.SetActive(false);
        }

        // The bubbles over the buildings are switched off as objects, so what they offer remains
        // unclaimed.
        foreach (var bubble in Scenes.All<ClaimableMapItemInteractionUI>()) bubble.Object.SetActive(false);
        Receive(game);
        game.Seconds(1);
        album.Add(game, "cover");
    }

    /// <summary>Maren and Arlen stand on the beach and look at whoever comes.</summary>
    private static void Receive(TestGame game)
    {
        var people = game.Get<ICharacterManager>();
        // Everybody is sent away first, so that only these two stand in the picture.
        people.DespawnAllCharacters();
        people.SpawnCharacter(new("Maren", new(5, 79), CharacterFacing.Down.ToRotation()), null);
        people.SpawnCharacter(new("Arlen", new(6, 82), CharacterFacing.Down.ToRotation()), null);
    }

    private static void FillPurse(TestGame game)
    {
        var purse = game.Get<InventoryManager>();
        Hold(ScoreType.Energy, purse.GetValue(ExchangeType.Score, ScoreType.MaxEnergy));
        // The ratio puts the experience bar at six tenths of level 10.
        Hold(ScoreType.Experience, game.Get<ExperienceManager>().GetTotalExperienceFromRatio(Level, 0.6f));
        Hold(ScoreType.Coin, 1240);
        Hold(ScoreType.Gem, 85);

        // SetValue replaces the amount and doesn't add to it, so the result is the same whatever
        // the purse held.
        void Hold(int score, int count) => purse.SetValue(ExchangeType.Score, score, count);
    }

    private static void Fill(TestGame game, string home, string house, int count)
    {
        // First throws if the map has no such house, so a wrong name is noticed at once.
        var building = game.Get<IMapPlacementDataManager>()
            .GetMapDataModel(home)!.MapItemDefinitionsByMainPosition.Values.First(item => item.ItemSubType == house);
        var animal = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(house).Recipes[0];
        // Stops at the count or as soon as the house is full, whichever comes first: with count 5
        // and three free places, three animals go in.
        for (var i = 0; i < count && !game.Get<IAnimalBuildingManager>().IsFull(building); i++)
            game.Get<IAnimalBuildingManager>().AddToSlot(building, animal);
    }
}
