/*
 * Grows one tree on a small map made for it, with a bed and a post, and takes a picture at each
 * stage. The steps lean on each other: coins come before planting, water before feeding, and 400
 * seconds before the fruit, so their order has to stay.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The orchard: planting, thirst, blossoms, fruit, and the post.</summary>
public sealed class OrchardStop : ITourStop
{
    private const int Water = 2090;
    private const string Bed = "TreeFarmBed_TreeFarmBed_1_1";
    private const string Post = "TreeFarmPost_Main_1_1";

    public int Order => 360;

    public void Visit(Album album)
    {
        // Both things get fixed ids here, because Tap and PlaceOnMap find them by these.
        using var farm = new FarmGame(
            island => island.With(MapItemType.TreeFarmBed, "TreeFarmBed", 16, 60, bed => bed.Id = Bed, width: 3, height: 3)
                .With(MapItemType.TreeFarmPost, "Main", 21, 61, post => post.Id = Post)
                .WithMeta(MetaType.TreeFarmBedPivot, 16, 65, "Main").WithMeta(MetaType.TreeFarmBedPivot, 21, 65, "Main"),
            picture: Album.Size);
        var game = farm.Whole;
        game.TapTitleAway();
        farm.Get<ICameraController>().SetPositionAndZoom(new(19, 63), 0.2f);
        farm.Give(ExchangeType.Score, ScoreType.Coin, 900);
        game.Seconds(1);

        Open("plant");
        Sweep("Tree_601");
        // Opened before any water is given, so that the lack of it shows.
        Open("no-water");
        farm.Give(ExchangeType.ResourceItem, Water, 3);
        game.Seconds(0.5f);
        album.Add(game, "thirsty");
        Sweep("TreeFarmFeedArea");
        Open("blossoms");
        game.Press(Key.Escape);
        game.Seconds(400);
        Open("fruit");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap(Post);
        game.Seconds(1);
        album.Add(game, "post");
        game.Tap("BuildButton");
        game.Seconds(1);
        album.Add(game, "built");

        void Open(string name)
        {
            game.Tap(Bed);
            game.Seconds(1);
            album.Add(game, name);
        }

        void Sweep(string thing)
        {
            // The bed's place is asked for at each sweep, since it depends on where the camera
            // stands.
            game.Sweep(thing, [game.PlaceOnMap(Bed)], 0.3f);
            game.Seconds(1);
        }
    }
}
