/*
 * Plays cutscenes island by island, each island in a new game with its fog lifted. MendAll first
 * completes the buildings that can be restored, so that the scenes play among mended houses. Watch
 * then queues one scene at a time, photographs it until the play queue is idle and taps its
 * speeches onward. The scenes of an island share one game, so each starts from what the last one
 * left.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The great moments of the story, each on its island.</summary>
public sealed class MomentsStop : ITourStop
{
    private const float BetweenPictures = 2.5f;

    private static readonly (string Island, string[] Scenes)[] Moments =
    [
        ("TreasureIsland", ["cs_2106_post", "cs_2108_post"]),
        ("GardensOfGold", ["cs_3005_post", "cs_798_post"]),
        ("BramsDen", ["cs_3105_post", "cs_3106_post"]),
        ("GlimmerLake", ["cs_3202_post", "cs_3204_post", "cs_3206_post"]),
        ("HiddenLibrary", ["cs_3207_post", "cs_3304_post", "cs_3306_post", "cs_3307_post", "cs_3309_post"]),
        ("Base", ["cs_928_post", "cs_854_post", "cs_2007_post", "cs_992_post", "cs_2030_post", "cs_2031_post"]),
    ];

    public int Order => 540;

    public void Visit(Album album)
    {
        foreach (var (island, scenes) in Moments)
        {
            using var game = TestGame.Start(options =>
                (options.Picture, options.Island, options.Content) = (Album.Size, island, content => content.LiftFog(island)));
            game.TapTitleAway();
            MendAll(game, island);
            foreach (var scene in scenes) Watch(game, album, scene);
        }
    }

    private static void MendAll(TestGame game, string island)
    {
        var restorations = game.Get<IRestorationManager>();
        // ToList takes a copy of the definitions, so the loop does not depend on the map's own
        // collection while restorations are being completed.
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .ToList())
        {
            // The type is tested first, so the manager is asked only about buildings.
            if (item.ItemType.IsBuilding() && restorations.IsRestorableMapItem(item)) restorations.AutoCompleteRestoration(island, item);
        }
    }

    private static void Watch(TestGame game, Album album, string scene)
    {
        SmallStory.Queue(game, scene);
        // One picture for each round of 2.5 seconds: a scene that runs for ten gives about four,
        // all under its name.
        while (!game.Get<ICutscenePlayQueue>().IsIdle)
        {
            game.Seconds(BetweenPictures);
            album.Add(game, scene);
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
        }
    }
}
