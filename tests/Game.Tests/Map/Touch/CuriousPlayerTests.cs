/*
 * Checks the clicks of players who want to know what a thing is before they lose it. A remark or a
 * question in the shared tooltip comes in place of the removal, and only a further click orders
 * it, so the tests read the tooltip and the removal queue side by side. A chest behind leaves and
 * the clues of two quests are covered as well. The touch tests click through Click, which lets the
 * mouse rest first, while the quest tests start a whole game and jump to the quest.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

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
        // The remark hangs on the picture and not on the single tree. Both pines must share it, or
        // the last step would prove nothing about having heard it before.
        var picture = Ornaments.PictureOf(pine)!;
        Assert.Equal(picture, Ornaments.PictureOf(next));
        game.Get<MapItemInfoManager>().GetInfo(pine.Definition)!.Curiosities.Add(picture);
        // With the mouse resting there a click would order at once. The curiosity makes this one
        // only speak, so the queue stays empty.
        Click(game, game.PlaceOf(6, 6));
        Assert.True(game.Removals.IsQueueEmpty());
        Assert.StartsWith("look." + picture, game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        // A tap 0.6 seconds later counts as an answer to the remark and clears the pine.
        game.Loop.Seconds(0.6f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        // Same picture, and the player has cleared one after hearing about it, so one click is
        // enough.
        Click(game, game.PlaceOf(10, 4));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    /// <summary>Meanwhile they may look at something else. Whoever turns away for good is asked anew.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_they_are_asked_stands_there_for_as_long_as_a_click_says_yes(bool isMeant)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 4));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        // Marks the pine as something to ask about, so the first click raises a question in place
        // of an order.
        game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!.IsTreasure = true;
        var question = game.Get<TooltipComponent>();
        Click(game, game.PlaceOf(6, 6));
        game.Loop.Seconds(1);
        var place = question.Transform.Position;
        // Resting the mouse on another tree for 6 seconds must neither close the question nor move
        // it there.
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(10, 4)));
        game.Loop.Seconds(6);
        Assert.Equal((true, place), (question.IsShowing, question.Transform.Position));

        // A click on the pine says yes and orders it. One at (3, 12) only closes the question.
        if (!isMeant) Click(game, game.PlaceOf(3, 12));
        else Click(game, game.PlaceOf(6, 6));
        Assert.Equal((false, isMeant), (question.IsShowing, !game.Removals.IsQueueEmpty()));
        if (isMeant) return;
        // Turning away took back the earlier click, so this one asks again and orders nothing.
        Click(game, game.PlaceOf(6, 6));
        Assert.Equal((true, true), (question.IsShowing, game.Removals.IsQueueEmpty()));
    }

    [Fact]
    public void A_chest_half_behind_a_tree_opens_where_the_leaves_hide_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Chest, "Sea-Chest", 7, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, chest, camera) = (game.ItemAt(6, 6)!, game.ItemAt(7, 6)!, game.Camera.GetCamera());
        var box = camera.PlaceOf(chest.GetActiveMapItemCollider()!.MeshCollider);
        // Searches the chest's box on the screen in a grid of 20 by 20 for a spot where the pine
        // is hit first and the chest behind it. For i = 45 that is column 5, row 2: a quarter of
        // the width and a tenth of the height. First throws if there is no such spot.
        var leaves = Enumerable.Range(0, 400).Select(i => new Vector2(box.X, box.Y) + (box.Size * new Vector2(i % 20, i / 20) / 20))
            .First(place => ThingsAt(place) is [var first, ..] things && first == pine && things.Contains(chest));
        Click(game, leaves);
        game.UntilCleared();
        // The chest behind has gone and the pine in front still stands, so the click went through
        // the leaves.
        Assert.Equal((pine, null), (game.ItemAt(6, 6), game.ItemAt(7, 6)));

        List<MapItem?> ThingsAt(Vector2 place)
        {
            // Lists what a ray through this place hits, in the order RayAll gives, which the
            // search above takes as front to back. Colliders that belong to no map item become
            // null.
            var hits = new List<Hit>();
            Picking.RayAll(camera.ScreenToWorld(place), camera.Forward, hits);
            return hits.ConvertAll(hit => hit.Collider.Object.Get<MapItemCollider>()?.MapItem);
        }
    }

    /// <summary>They have a tent painted on them. A click says so, and names the quest that comes first.</summary>
    [Fact]
    public void A_clue_waits_for_its_quest_and_makes_one_curious()
    {
        using var game = PlayQuest(2101);
        var stone = FindAll(game, "CampStone")[0];
        // Fires the touch itself, so the stone need not be in sight or have a place on the screen.
        game.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(stone));
        Assert.True(game.Get<IMapItemRemoveManager>().IsQueueEmpty());
        Assert.Contains("painted", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    /// <summary>There are others beside the path. Somebody blew one up, and it was the wrong one.</summary>
    [Fact]
    public void Only_the_banyan_that_a_quest_means_bears_an_arrow()
    {
        using var game = PlayQuest(2105);
        var banyans = FindAll(game, "Banyan");
        // The cell named by the quest's first task is the only one where the marked picture may
        // stand.
        var goal = game.Get<StoryQuestManager>().GetStoryQuestModel(2105)!.TaskModels[0].TaskInfo.Cell();
        // With a single banyan the next check would hold without telling anything.
        Assert.True(banyans.Count > 1);
        Assert.Equal([goal], banyans.Where(item => Ornaments.PictureOf(item) == "banyan-2").Select(item => item.Definition.Rect.Position));
    }

    /// <summary>
    /// The caller owns the game and has to dispose of it.
    /// </summary>
    private static TestGame PlayQuest(int quest)
    {
        var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        return game;
    }

    private static List<MapItem> FindAll(TestGame game, string kind) => [.. game.Get<MapLoadManager>().GetActiveMap()!
        .MapItemsController.GetAllMapItems().Where(item => item.Definition.ItemSubType == kind)];

    /// <summary>
    /// The half second lets the game notice the resting mouse, so that the tap after it can order
    /// without an earlier one.
    /// </summary>
    private static void Click(TouchGame game, Vector2 place)
    {
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(place);
    }
}
