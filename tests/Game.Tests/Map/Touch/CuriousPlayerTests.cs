using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>They click on things to see what these are, and want to lose none.</summary>
public sealed class CuriousPlayerTests
{
    /// <summary>Both are the same picture. Whoever has heard the joke and clears one all the same clears the next at once.</summary>
    [Fact]
    public void What_one_may_only_want_to_look_at_has_something_to_say_before_it_goes()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 4));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, next) = (game.ItemAt(6, 6)!, game.ItemAt(10, 4)!);
        var picture = Ornaments.PictureOf(pine)!;
        Assert.Equal(picture, Ornaments.PictureOf(next));
        game.Get<MapItemInfoManager>().GetInfo(pine.Definition)!.Curiosities.Add(picture);
        Click(game, game.PlaceOf(6, 6));
        Assert.True(game.Removals.IsQueueEmpty());
        Assert.StartsWith("look." + picture, game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        game.Loop.Seconds(0.6f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        Click(game, game.PlaceOf(10, 4));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void A_chest_half_behind_a_tree_opens_where_the_leaves_hide_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Chest, "Sea-Chest", 7, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, chest, camera) = (game.ItemAt(6, 6)!, game.ItemAt(7, 6)!, game.Camera.GetCamera());
        var box = camera.PlaceOf(chest.GetActiveMapItemCollider()!.MeshCollider);
        var leaves = Enumerable.Range(0, 400).Select(i => new Vector2(box.X, box.Y) + (box.Size * new Vector2(i % 20, i / 20) / 20))
            .First(place => ThingsAt(place) is [var first, ..] things && first == pine && things.Contains(chest));
        Click(game, leaves);
        game.UntilCleared();
        Assert.Equal((pine, null), (game.ItemAt(6, 6), game.ItemAt(7, 6)));

        List<MapItem?> ThingsAt(Vector2 place)
        {
            var hits = new List<Hit>();
            Picking.RayAll(camera.ScreenToWorld(place), camera.Forward, hits);
            return hits.ConvertAll(hit => hit.Collider.Object.Get<MapItemCollider>()?.MapItem);
        }
    }

    private static void Click(TouchGame game, Vector2 place)
    {
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(place);
    }
}
