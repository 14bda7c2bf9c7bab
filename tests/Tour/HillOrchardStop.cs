/*
 * Jumps to a quest at which the orchard exists, buys beds until no place is left, and photographs
 * them empty and then planted. The coins must be set before the buying and the beds bought before
 * the planting. Look gives both pictures the same view, so they can be compared.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>The orchard of the cove with every bed that can be bought: none may hide another, or the bees.</summary>
public sealed class HillOrchardStop : ITourStop
{
    private const int NutStove = 2063;
    private const int AppleTree = 601;
    private const int PlumTree = 602;

    public int Order => 365;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, Album.Size));
        game.JumpTo(NutStove);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 9000);
        new Beachcomber(game).ListenToStory();

        var (placement, trees) = (game.Get<TreeFarmPlacement>(), game.Get<ITreeFarmManager>());
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        // Single demands exactly one such post. The loop below asks for a free place anew after
        // each purchase and ends when there is none; it relies on Buy taking up the place it was
        // given.
        var post = items.GetAllMapItems().Single(item => item.Definition.ItemType == MapItemType.TreeFarmPost).Definition;
        while (placement.GetAvailableTreeBedPosition(post) is { } place) placement.Buy(post, place);
        Look("orchard-empty");

        // The list is made before planting, so changes to the map's items cannot disturb the loop.
        // A bed that refuses the apple tree gets a plum tree instead.
        foreach (var bed in items.GetAllMapItems().Select(item => item.Definition).Where(item => item.ItemType.IsTreeFarmBed()).ToList())
            if (!trees.PlantTree(bed, AppleTree)) trees.PlantTree(bed, PlumTree);
        Look("orchard-planted");

        void Look(string name)
        {
            // The wait comes before the camera is set, so that whatever moves the view in those
            // three seconds is overruled; the picture follows 0.1 seconds later.
            game.Seconds(3);
            game.Get<ICameraController>().SetPositionAndZoom(new(87, 90), 0.2f); // the quest's balloon lies on the left
            game.Seconds(0.1f);
            album.Add(game, name);
        }
    }
}
