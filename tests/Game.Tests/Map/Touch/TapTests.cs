using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Interaction.Ground;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Tests.Map.People;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class TapTests
{
    private readonly List<string> _heard = [];

    [Fact]
    public void Taps_holds_and_pans_are_told_apart()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        Listen(game);
        var tree = game.PlaceOf(6, 6);
        var finger = game.Loop.Finger;

        finger.Hold(tree, 2); // still: a tap, however long
        Expect("tap");
        finger.Press(tree);
        for (var i = 0; i < 30; i++) finger.MoveTo(tree + new Vector2(i % 2 * 16, 0));
        finger.Release();
        Expect("hold", "hold canceled");
        finger.Press(tree);
        for (var i = 0; i < 60; i++) finger.MoveTo(tree + new Vector2(i % 2 * 16, 0));
        finger.Release();
        Expect("hold", "held", "hold ended");
        finger.Drag(tree, tree + new Vector2(250, 0), seconds: 0.15f);
        Expect();
        finger.Press(tree);
        game.Loop.Window.Report(new PlatformEvent.Focused(false)); // the player is elsewhere
        game.Loop.Frames(2);
        Expect();

        game.Camera.SetPositionAndZoom(new(0, 0), 1); // the island's end: nothing moves below the finger
        finger.Drag(game.PlaceOf(6, 6), game.PlaceOf(6, 6) + new Vector2(0, 120), seconds: 0.15f);
        Expect();

        game.Camera.SetPositionAndZoom(new(6, 6), 0);
        game.Get<IMapInteractionManager>().GetOtherInteractionsLockBin().Add("Test");
        finger.Tap(game.PlaceOf(3, 3));
        Expect();
        finger.Tap(game.PlaceOf(6, 6));
        Expect("tap");
        game.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin().Add(game.ItemAt(6, 6)!);
        finger.Tap(game.PlaceOf(6, 6));
        Expect();
    }

    /// <summary>A quick hand lets go before anything has heard that it drags, and at the island's end nothing moves below it.</summary>
    [Fact]
    public void Whoever_throws_the_island_aside_has_clicked_nothing()
    {
        using var game = new TouchGame(TouchGame.Island());
        var part = new SceneObject("Part");
        part.Transform.Position = new(6.5f, 0, 6.5f);
        part.Add<BoxCollider>().Size = new(1);
        part.Add<ClickableBoxCollider>().Init(() => _heard.Add("part"));
        Listen(game);
        foreach (var (camera, zoom) in new[] { (new Vector2I(6, 6), 0f), (new Vector2I(0, 0), 1f) })
        {
            foreach (var (x, y, name) in new[] { (6, 6, "part"), (9, 4, "ground") })
            {
                game.Camera.SetPositionAndZoom(camera, zoom);
                var place = game.PlaceOf(x, y);
                game.Loop.Finger.Tap(place);
                Expect(name);
                game.Loop.Finger.Press(place);
                game.Loop.Finger.MoveTo(place + new Vector2(0, 120));
                game.Loop.Finger.Release();
                Expect();
                game.Loop.Seconds(1);
            }
        }
    }

    /// <summary>A window that closes carries out the click beside it when the finger has long gone.</summary>
    [Fact]
    public void What_is_cleared_between_two_touches_uses_up_neither()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Signals.Subscribe<ScreenInteractionSignal>(() => _heard.Add("touch"));
        game.Handler.OnRemoveItemClick(game.ItemAt(6, 6)!);
        game.Loop.Finger.Tap(game.PlaceOf(3, 3));
        Assert.Equal(["touch"], _heard);
    }

    /// <summary>It was meant for what has just gone.</summary>
    [Theory]
    [InlineData("view")]
    [InlineData("window")]
    [InlineData("scene")]
    public void A_click_right_after_something_has_ended_reaches_neither_the_map_nor_its_bubbles(string gone)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        if (gone == "scene") game.Signals.Fire(new CutscenePlayFinishedSignal(new(), false));
        else if (gone == "view")
            game.Camera.CameraPositionController.MoveToPosition(game.Camera.CameraPositionController.GetWorldPosition(), 0.2f, null);
        else
        {
            game.Whole.Press(Key.Escape); // does they want to leave?
            game.Loop.Seconds(1);
            game.Whole.Press(Key.Escape);
            game.Loop.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        }

        game.Loop.Seconds(0.25f);
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6)); // one more click pays
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Handler.GetFocusedInteractionUI()!.Face).Center);
        Assert.True(game.Removals.IsQueueEmpty());

        game.Loop.Seconds(0.6f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void Who_has_aimed_at_something_else_since_then_is_heard_at_once()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Loop.Frames(2);
        game.Signals.Fire(new CutscenePlayFinishedSignal(new(), false));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.2f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void What_the_mouse_points_at_is_cleared_by_one_click_and_tells_its_price_to_whoever_has_little()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3)
            .With(MapItemType.Flower, "Daisies", 3, 9));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (tool, marked) = (Scenes.All<ToolAtPointer>().Single().Tool, game.ItemAt(9, 3)!);
        game.Handler.ShowFocusedBasicMapItemUI(marked);
        PointAt(game.PlaceOf(6, 6));
        game.Loop.Seconds(0.6f);
        Assert.Equal(
            (game.ItemAt(6, 6), 0, true), (game.Bubbles.FocusedMapItem, game.Bubbles.FocusedBubble!.EnergySight.Alpha, tool.Enabled));
        Assert.False(game.Bubbles.FocusedBubble!.EnergySight.BlocksTouches); // or clicks beside the hand would be lost to it
        PointAt(new(30, 30));
        Assert.Equal(
            (marked, null, false), (game.Bubbles.FocusedMapItem, game.Bubbles.BubbleOf(game.ItemAt(6, 6)!), tool.Enabled));
        game.Give(ExchangeType.Score, ScoreType.Energy, 20);
        PointAt(game.PlaceOf(6, 6));
        game.Loop.Seconds(0.6f);
        Assert.Equal(1, game.Bubbles.FocusedBubble!.EnergySight.Alpha);
        PointAt(new(30, 30));

        // What costs nothing is outlined all the same, and the mark of the other stays where it was.
        PointAt(game.PlaceOf(3, 9));
        Assert.Equal((game.ItemAt(3, 9), marked), (game.Get<MapSortingManager>().LastMarked, game.Bubbles.FocusedMapItem));

        PointAt(game.PlaceOf(6, 6));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(tool.Enabled); // it is ordered
        game.UntilCleared();
        Assert.Equal((10, false), (game.Energy, tool.Enabled)); // nor does it hang where nothing is left

        // Who hasn't enough is told at once.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 9);
        PointAt(new(30, 30));
        PointAt(game.PlaceOf(9, 3));
        Assert.Equal(1, game.Bubbles.BubbleOf(marked)?.EnergySight.Alpha);

        void PointAt(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.2f);
        }
    }

    /// <summary>The outline below a mouse is nothing that one could close.</summary>
    [Fact]
    public void One_key_leads_out_wherever_the_mouse_rests()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(9, 3));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(1);
        game.Whole.Press(Key.Escape); // the other tree is still marked
        game.Loop.Seconds(1);
        Assert.False(game.Bubbles.IsAny || game.Get<PopupManager>().IsAnyPopupOpen());

        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6) + Vector2.One));
        game.Loop.Seconds(1);
        Assert.Equal(PriceSight.None, game.Bubbles.FocusedBubble?.Sight);
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void What_the_mouse_pointed_at_is_no_longer_meant_when_the_view_has_moved_on()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.2f);
        var tool = Scenes.All<ToolAtPointer>().Single().Tool;
        Assert.True(tool.Enabled);
        game.LookAt(12, 12);
        Assert.Equal((false, false), (tool.Enabled, game.Bubbles.IsAny));
    }

    [Fact]
    public void A_price_that_has_gone_below_the_mouse_comes_back_when_it_moves()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (tree, other) = (game.ItemAt(6, 6)!, game.ItemAt(9, 3)!);
        game.Signals.Fire(new MapItemShowUISignal(other, [other]));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.RunUntil(() => game.Bubbles.FocusedMapItem == tree);
        game.Loop.RunUntil(() => !game.Bubbles.IsAny, maxSeconds: 70);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6) + new Vector2(2, 0)));
        game.Loop.Seconds(0.2f);
        Assert.Equal(tree, game.Bubbles.FocusedMapItem);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_costs_much_or_looks_precious_is_only_cleared_by_a_second_click(bool isCostly)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, info) = (game.ItemAt(6, 6)!, game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!);
        if (isCostly) info.IsTreasure = true;
        else info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.True(game.Removals.IsQueueEmpty());
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void An_ornament_that_stays_needs_one_click()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, info) = (game.ItemAt(6, 6)!, game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!);
        info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        info.PickedPictures.Add("golden-pear-picked");
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    /// <summary>They click once more than the talk was long.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_talk_a_mouse_that_rests_fells_nothing(bool isLedElsewhere)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var tree = game.PlaceOf(6, 6);
        Input.Pretend(new PlatformEvent.MouseMoved(isLedElsewhere ? new(30, 30) : tree));
        game.Loop.Seconds(0.5f);
        game.Signals.Fire(new DialogueFinishedSignal(new()));
        game.Loop.Seconds(0.7f);
        Input.Pretend(new PlatformEvent.MouseMoved(tree));
        game.Loop.Frames(2);
        game.Loop.Finger.Tap(tree);
        Assert.Equal(!isLedElsewhere, game.Removals.IsQueueEmpty());
    }

    /// <summary>Also while its panel leaves, and also with a hand that isn't quite still.</summary>
    [Theory]
    [InlineData(0, 0.05f)]
    [InlineData(300, 0.05f)]
    [InlineData(300, 0.6f)]
    [InlineData(30, 1.4f)]
    public void A_quick_click_meant_for_a_talk_fells_nothing(float way, float seconds)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var tree = game.PlaceOf(6, 6);
        game.Get<DialogueManager>().StartDialog(new DialogueInfo
        {
            DialogueName = "short",
            Speeches = [new() { Id = 1, LeftSpeaker = new() { CharacterId = 1, Pose = "Talk", IsActive = true } }],
        });
        game.Loop.Seconds(3);
        Click(tree + new Vector2(way, 0));
        game.Loop.Seconds(seconds);
        Click(tree);
        Assert.True(game.Removals.IsQueueEmpty());
        game.Loop.Seconds(11);
        Click(tree);
        Assert.False(game.Removals.IsQueueEmpty());

        void Click(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Frames(2);
            game.Loop.Finger.Tap(place);
        }
    }

    /// <summary>The mouse gets there and clicks between two frames.</summary>
    [Fact]
    public void After_a_talk_a_quick_hand_is_heard_where_it_has_gone()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var elsewhere = game.PlaceOf(6, 6) + new Vector2(300, 0);
        Input.Pretend(new PlatformEvent.MouseMoved(elsewhere));
        game.Loop.Finger.Tap(elsewhere);
        game.Signals.Fire(new DialogueFinishedSignal(new()));
        game.Loop.Seconds(3);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    /// <summary>One line every two seconds, and one click too many.</summary>
    [Theory]
    [InlineData(MapItemType.Tree, "Pine", 0, true)]
    [InlineData(MapItemType.Tree, "Pine", 5, true)] // no hand is quite still
    [InlineData(MapItemType.Tree, "Pine", 100, false)]
    [InlineData(MapItemType.Chest, "Sea-Chest", 0, false)]
    public void A_mouse_that_stays_where_it_clicked_a_talk_away_fells_nothing(MapItemType type, string kind, float way, bool isDeaf)
    {
        using var game = new TouchGame(TouchGame.Island().With(type, kind, 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var place = game.PlaceOf(6, 6);
        game.Get<DialogueManager>().StartDialog(new DialogueInfo
        {
            DialogueName = "short",
            Speeches = [new() { Id = 1, LeftSpeaker = new() { CharacterId = 1, Pose = "Talk", IsActive = true } }],
        });
        game.Loop.Seconds(3);
        PointAt(place);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(1);
        PointAt(place + new Vector2(way, 0));
        PointAt(place);
        game.Loop.Seconds(1.5f);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(0.2f);
        Assert.Equal(isDeaf, game.Removals.IsQueueEmpty() && game.ItemAt(6, 6) != null);

        void PointAt(Vector2 there)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(there));
            game.Loop.Frames(2);
        }
    }

    [Fact]
    public void Nobody_proposes_an_ornament_and_each_of_them_is_asked_about()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Flower, "Daisies", 9, 6)
            .With(MapItemType.Flower, "Daisies", 6, 9));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (first, second) = (game.ItemAt(9, 6)!, game.ItemAt(6, 9)!);
        game.Get<MapItemInfoManager>().GetInfo(first.Definition)!.Ornaments
            .AddRange(new[] { first, second }.Select(item => ((SpriteRenderer)item.Renderers[0]).Sprite!.Name));
        Click(game.PlaceOf(6, 6));
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        Assert.False(game.Bubbles.IsAny);

        foreach (var ornament in new[] { first, second })
        {
            var place = game.PlaceOf(ornament.Definition.Rect.X, ornament.Definition.Rect.Y);
            Click(place);
            game.Loop.Finger.Tap(place); // out of habit
            Assert.True(game.Removals.IsQueueEmpty());
            game.Loop.Seconds(0.6f);
            game.Loop.Finger.Tap(place);
            Assert.False(game.Removals.IsQueueEmpty());
            game.UntilCleared();
        }

        void Click(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.5f);
            game.Loop.Finger.BeforePress = null;
            game.Loop.Finger.Tap(place);
        }
    }

    /// <summary>The mouse hasn't rested anywhere, so no price has come up before the click.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_quick_clicks_none_is_lost(bool isPriceSeen)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3)
            .With(MapItemType.Tree, "Pine", 4, 9).With(MapItemType.Tree, "Pine", 5, 8).With(MapItemType.Tree, "Pine", 6, 7));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null; // he is in a hurry
        var energy = game.Energy;
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        if (isPriceSeen) game.Loop.Seconds(0.5f);
        else game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        foreach (var (x, y) in new[] { (9, 3), (4, 9), (5, 8), (6, 7) })
        {
            Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(x, y)));
            game.Loop.Finger.Tap(game.PlaceOf(x, y));
            game.Loop.Seconds(0.1f);
        }

        game.UntilCleared();
        Assert.Equal(energy - 50, game.Energy);
    }

    /// <summary>The view has moved on, and under the mouse that has ordered a tree lies the next one.</summary>
    [Fact]
    public void One_click_is_enough_where_something_else_was_cleared_long_ago()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 12, 12));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        game.LookAt(6, 6);
        var place = game.PlaceOf(6, 6);
        foreach (var cell in (int[])[6, 12])
        {
            game.LookAt(cell, cell);
            Input.Pretend(new PlatformEvent.MouseMoved(place + new Vector2(60, 0)));
            game.Loop.Seconds(3);
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.5f);
            game.Loop.Finger.Tap(place);
            game.UntilCleared();
            Assert.Null(game.ItemAt(cell, cell));
        }
    }

    /// <summary>The mouse hardly moves from one to the other.</summary>
    [Fact]
    public void Two_quick_clicks_fell_two_trees_that_stand_close_together()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 6, 7));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (first, second) = (game.ItemAt(6, 6)!, game.ItemAt(6, 7)!);
        var edge = game.PlaceOf(6, 6);
        while (TreeAt(edge) != second) edge += Vector2.Normalize(game.PlaceOf(6, 7) - game.PlaceOf(6, 6));
        var beside = Enumerable.Range(0, 360).Select(degrees => edge + (5 * new Vector2(MathF.Cos(degrees), MathF.Sin(degrees))))
            .First(place => TreeAt(place) == first);
        game.Loop.Finger.BeforePress = null;
        foreach (var place in new[] { beside, edge })
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.1f);
            game.Loop.Finger.Tap(place);
        }

        game.UntilCleared();
        Assert.Equal((null, null), (game.ItemAt(6, 6), game.ItemAt(6, 7)));

        MapItem? TreeAt(Vector2 place)
        {
            var camera = game.Camera.GetCamera();
            return Picking.Ray(camera.ScreenToWorld(place), camera.Forward, out var hit)
                ? hit.Collider.Object.Get<MapItemCollider>()?.MapItem : null;
        }
    }

    [Fact]
    public void Somebody_walks_to_the_ground_that_is_tapped()
    {
        using var game = new TouchGame(TouchGame.Island(), people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        GroundTouchPositionsCalculatedSignal? tapped = null;
        game.Signals.Subscribe<GroundTouchPositionsCalculatedSignal>(signal => tapped = signal);

        game.Loop.Finger.Hold(game.PlaceOf(5, 3), 0.4f);
        Assert.Null(tapped); // too long for a tap
        game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(5.5f, 0, 3.5f)));
        Assert.Equal((GroundColliderType.Ground, new Vector2I(5, 3)), (tapped!.GroundColliderType, tapped.CellPosition));
        game.Loop.Seconds(0.3f);
        Assert.InRange(Scenes.All<GroundTouchEffect>().Single().Ripple!.Bounds.Size.Length(), 0.5f, 3); // about a cell
        game.Loop.RunUntil(() => arlen.GetModel().CellPosition == new Vector2I(5, 3));
        Assert.Empty(game.Loop.Errors);
    }

    [Theory]
    [InlineData(5, 5, null, true)]
    [InlineData(7, 7, null, false)]
    [InlineData(5, 5, MapItemType.AnimalBuilding, false)] // or he would stand on its roof
    [InlineData(5, 5, MapItemType.FarmBuilding, true)]
    [InlineData(5, 5, MapItemType.TreeFarmBed, true)]
    public void A_marked_item_covers_its_neighbours_but_nobody_who_stands_before_it(int x, int y, MapItemType? inFront, bool isBefore)
    {
        var island = TouchGame.Island();
        if (inFront is { } building) island.With(building, "Poultry", 2, 2, width: 3, height: 3);
        foreach (var (column, row) in new[] { (6, 6), (5, 6), (1, 1) })
            island.With(MapItemType.Tree, "Pine", column, row, pine => pine.BaseSortingValue = -10 * (column + row));
        using var game = new TouchGame(island, people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        game.Get<ICharacterMoveManager>().MoveSomeoneToCell(new(x, y), null);
        game.Loop.RunUntil(() => arlen.GetModel().CellPosition == new Vector2I(x, y) && !arlen.MoveController.IsMoving());
        var body = ((CharacterView)arlen.View).Body;
        var usual = body.Order;

        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6));
        game.Loop.Frames(2);
        var marked = game.ItemAt(6, 6)!.Renderers[0].Order;
        Assert.True(marked > game.ItemAt(5, 6)!.Renderers[0].Order);
        Assert.Equal(isBefore, body.Order > marked);

        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(1, 1));
        game.Loop.Frames(2);
        Assert.Equal(usual, body.Order);
    }

    [Fact]
    public void Nobody_is_sent_into_the_fog()
    {
        using var game = new TouchGame(DrawnIsland.WithGate(), people: ["Arlen"]);
        var (arlen, clouds) = (game.Get<ICharacterManager>().GetCharacterController("Arlen")!, game.Get<ICloudManager>());
        game.Get<IMapPlacementDataManager>().RemoveMapItem(game.ItemAt(6, 5)!.Definition); // somebody has begun to clear it
        game.Loop.Seconds(1);
        Tap();
        Assert.False(arlen.MoveController.IsMoving());

        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        clouds.RefreshComponents();
        game.Loop.Seconds(2);
        Tap();
        Assert.True(arlen.MoveController.IsMoving());

        void Tap()
        {
            game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(12.5f, 0, 5.5f)));
            game.Loop.Seconds(0.5f);
        }
    }

    [Fact]
    public void Whoever_taps_the_fog_hears_how_it_opens()
    {
        using var game = new TouchGame(DrawnIsland.WithGate(), people: ["Arlen"]);
        game.Whole.TapTitleAway();
        game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(12.5f, 0, 5.5f)));
        Assert.Contains("Nobody gets through there yet", game.Get<TooltipComponent>().Text.Text);
    }

    [Fact]
    public void Whoever_taps_what_nobody_gets_to_sees_what_to_clear_first()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var bramble = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(16, 86))!;
        game.Get<ICameraController>().SetPositionAndZoom(bramble.Definition.Rect.Position, 0.2f);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(KeenEye.FindVisiblePart(bramble)!.Value);
        game.Seconds(0.5f);
        var first = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.MapItem;
        Assert.NotEqual(bramble, first);
        Assert.True(game.Get<ClearableItems>().IsReachableBasicItem(first.Definition));
        Assert.StartsWith("This one is in the way", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_price_keeps_off_the_buttons()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        var button = UIUtils.GetWorldRect(game.Get<HomeArea>().Button.RectTransform);
        var (camera, eye) = (game.Camera.CameraPositionController, game.Camera.GetCamera());
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6));
        game.Loop.Seconds(1);
        var covered = UIUtils.GetWorldRect(game.Bubbles.FocusedBubble!.Face).Center - button.Center + new Vector2(50, 0);
        camera.MoveToPosition(camera.GetWorldPosition() + eye.OnGround(covered) - eye.OnGround(Vector2.Zero), 0.1f, null);
        game.Loop.Seconds(1);
        var face = UIUtils.GetWorldRect(game.Bubbles.FocusedBubble!.Face);
        Assert.InRange(Vector2.Distance(face.Center, button.Center), 40, 220);
        Assert.False(button.Overlaps(new(face.X + 1, face.Y + 1, face.Width - 2, face.Height - 2)));
    }

    /// <summary>Other prices would be those of any things in sight, and one of them would come next.</summary>
    [Fact]
    public void Players_see_one_price_and_then_that_of_the_neighbour()
    {
        var island = TouchGame.Island();
        foreach (var (x, y) in new[] { (5, 6), (6, 6), (3, 12), (8, 12), (12, 8), (12, 5), (10, 11) })
            island.With(MapItemType.Tree, "Pine", x, y);
        using var game = new TouchGame(island);
        game.Tap(5, 6);
        Assert.Equal(game.ItemAt(5, 6), Assert.Single(Shown(game)).MapItem);
        game.Tap(5, 6);
        game.UntilCleared();
        Assert.Equal(game.ItemAt(6, 6), Assert.Single(Shown(game)).MapItem);
    }

    /// <summary>Nobody has asked for it: whoever clicks beside the tree means what lies there.</summary>
    [Fact]
    public void The_price_that_comes_next_draws_no_clicks_of_its_neighbours()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 6, 6);
        using var game = new TouchGame(island, people: ["Arlen"]);
        game.Tap(4, 6);
        game.Tap(4, 6);
        game.UntilCleared();
        var next = game.ItemAt(6, 6)!;
        Assert.Equal(next, game.Bubbles.FocusedMapItem);

        var tree = game.Camera.GetCamera().PlaceOf(next.GetActiveMapItemCollider()!.MeshCollider);
        game.Loop.Finger.Tap(new(tree.XMax + 8, tree.Center.Y));
        Assert.Equal((40, true), (game.Energy, game.Removals.IsQueueEmpty()));
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal(30, game.Energy);
    }

    [Fact]
    public void Bubbles_follow_the_players_attention()
    {
        var island = TouchGame.Island();
        for (var i = 0; i < 5; i++) island.With(MapItemType.Tree, "Pine", 3 + (i * 2), 6);
        using var game = new TouchGame(island, prices: 3);

        game.Tap(5, 6);
        game.Loop.Seconds(0.5f); // bubbles grow
        var bubbles = Shown(game);
        Assert.Equal(3, bubbles.Count);
        Assert.Equal(game.ItemAt(5, 6), game.Bubbles.FocusedMapItem);

        var other = bubbles.Find(bubble => bubble != game.Bubbles.FocusedBubble)!;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)other.EnergyArea.Transform));
        Assert.Equal(other, game.Bubbles.FocusedBubble);
        Assert.Equal(50, game.Energy);

        game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(6.5f, 0, 2.5f)));
        Assert.All(bubbles, bubble => Assert.Equal(VisualState.Minimized, bubble.CurrentVisualState));
        Assert.Null(game.Bubbles.FocusedMapItem);

        game.Tap(5, 6);
        game.Tap(5, 6);
        Assert.Equal(2, Shown(game).Count);
        game.UntilCleared();
        Assert.Equal(40, game.Energy);
    }

    [Theory]
    [InlineData(1, -1)]
    [InlineData(-1, 1)]
    [InlineData(1, 1)]
    [InlineData(-1, -1)]
    public void Prices_are_seen_whole_as_long_as_their_items_are_seen(int x, int y)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 9, 9));
        game.Tap(9, 9);
        game.Loop.Seconds(0.5f);
        for (var cells = 0; cells < 10 && new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(game.PlaceOf(9, 9)); cells++)
        {
            var price = UIUtils.GetWorldRect((RectTransform)game.Bubbles.FocusedBubble!.EnergyArea.Transform);
            Assert.True(price is { X: > 0, Y: > 0 } && price.XMax < Screen.Size.X && price.YMax < Screen.Size.Y, $"{cells}: {price}");
            Assert.False(price.Contains(game.PlaceOf(9, 9)), $"{cells}: {price} lies on its item");
            game.LookAt(9 + (cells * x), 9 + (cells * y));
        }
    }

    /// <summary>It has to make room for the counters while its thing moves up behind them.</summary>
    [Fact]
    public void The_tail_of_a_price_points_at_its_thing()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Flower, "Daisies", 9, 9));
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(9, 9));
        game.Loop.Seconds(0.5f);
        var camera = game.Camera.GetCamera();
        var (face, step) = (game.Bubbles.FocusedBubble!.Face, camera.OnGround(Vector2.Zero) - camera.OnGround(new(0, 10)));
        for (; game.PlaceOf(9, 9).Y < Screen.Size.Y; game.Loop.Frames(1))
        {
            var (price, thing) = (UIUtils.GetWorldRect(face).Center.Y, game.PlaceOf(9, 9).Y);
            Assert.True(price < thing == face.Object.Get<BubbleFace>()!.TailAbove.Object.ActiveSelf,
                $"The price hangs at {price}, its thing lies at {thing}");
            game.Camera.CameraPositionController.Shift(step);
        }
    }

    [Fact]
    public void The_price_of_a_tree_with_its_crown_in_the_clouds_hangs_at_its_foot()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        var banyan = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(9, 12))!;
        game.Get<ICameraController>().SetPositionAndZoom(banyan.Definition.Rect.Position, 0.3f);
        game.Get<IBasicMapItemInteractionHandler>().ShowFocusedBasicMapItemUI(banyan);
        game.Seconds(1);
        var price = UIUtils.GetWorldRect(game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.Face);
        Assert.True(price.YMax < game.PlaceOnMap(banyan.Definition.Id!).Y);
    }

    /// <summary>Somebody stands there already; the price makes room.</summary>
    [Fact]
    public void A_price_covers_nobodys_face()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        game.Tap(6, 6);
        game.Loop.Seconds(0.5f);
        var price = (RectTransform)game.Bubbles.FocusedBubble!.EnergyArea.Transform;
        var free = UIUtils.GetWorldRectCenter(price);
        arlen.Transform.Position += game.ItemAt(6, 6)!.GetUIAnchorPosition() + new Vector3(0, 0.3f, 0) - arlen.GetBubbleAnchor();
        game.Loop.Frames(2);
        var head = game.Camera.GetCamera().WorldToScreen(arlen.GetBubbleAnchor());
        Assert.False(UIUtils.GetWorldRect(price).Contains(head));
        Assert.NotEqual(free, UIUtils.GetWorldRectCenter(price));
    }

    /// <summary>
    /// Whoever stands there is meant, and whoever only walks by isn't. But one click of a mouse would fell the tree, so it must have been
    /// pointed at before.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0, true)]
    [InlineData(false, false, 0, false)]
    [InlineData(true, true, 0, false)]
    [InlineData(true, true, 35, false)] // he has just been there
    [InlineData(false, true, 35, true)]
    public void Somebody_who_walks_by_leaves_the_click_to_the_tree(bool isWalking, bool hasMouse, float beside, bool isTree)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 14, 14), people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        arlen.MoveController.StopMoveSequence();
        if (isWalking) SendAway(game, arlen);
        var pine = game.ItemAt(14, 14)!;
        if (hasMouse) Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        Assert.Equal(isTree ? pine : null, TouchedBehind(game, arlen, pine, beside));
    }

    /// <summary>It costs nothing and is only outlined, or its price has faded under the mouse.</summary>
    [Theory]
    [InlineData(MapItemType.Flower, "Daisies")]
    [InlineData(MapItemType.Tree, "Pine")]
    public void Somebody_who_walks_by_leaves_the_click_to_what_the_mouse_has_pointed_at(MapItemType type, string kind)
    {
        using var game = new TouchGame(TouchGame.Island().With(type, kind, 3, 9), people: ["Arlen"]);
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (thing, arlen) = (game.ItemAt(3, 9)!, game.Get<ICharacterManager>().GetCharacterController("Arlen")!);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(3, 9)));
        game.Loop.Seconds(0.2f);
        Assert.Equal(thing, game.Get<MapSortingManager>().LastMarked);
        game.Bubbles.RemoveAll();
        SendAway(game, arlen);
        Assert.Equal(thing, TouchedBehind(game, arlen, thing));
    }

    private static void SendAway(TouchGame game, CharacterController person)
    {
        game.Get<ICharacterMoveManager>().MoveCharacter(person, new(2, 2), false, false, false, false, null);
        game.Loop.RunUntil(person.MoveController.IsMoving);
    }

    /// <summary>Puts something behind somebody and taps there, or so many pixels beside them.</summary>
    private static MapItem? TouchedBehind(TouchGame game, CharacterController person, MapItem thing, float beside = 0)
    {
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        var body = game.Camera.GetCamera().WorldToScreen(Vector3.Lerp(person.Transform.Position, person.GetBubbleAnchor(), 0.5f));
        thing.SetBaseSortingValue(-1000);
        thing.Transform.Position += game.Camera.GetCamera().OnGround(new Vector2(body.X, body.Y - 60)) - thing.Transform.Position;
        game.Loop.Finger.Tap(new(body.X + beside, body.Y));
        return touched;
    }

    /// <summary>A pine stands in front of the daisies and hides them.</summary>
    [Fact]
    public void What_is_marked_is_seen_and_touched_also_behind_a_neighbour_and_a_little_beside_it()
    {
        var island = TouchGame.Island().With(MapItemType.Flower, "Daisies", 6, 6).With(MapItemType.Tree, "Pine", 5, 5)
            .With(MapItemType.Flower, "Daisies", 3, 9);
        using var game = new TouchGame(island, people: ["Arlen"]);
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        var (hidden, pine, free) = (game.ItemAt(6, 6)!, game.ItemAt(5, 5)!, game.ItemAt(3, 9)!);
        var beside = game.PlaceOf(3, 9) + new Vector2(50, 0);

        var usual = hidden.Renderers[0].Order;
        game.Handler.ShowFocusedBasicMapItemUI(hidden);
        Assert.True(hidden.Renderers[0].Order > pine.Renderers[0].Order);
        game.Handler.ClearAll();
        Assert.Equal(usual, hidden.Renderers[0].Order);

        Assert.Equal(pine, TouchedAt(game.PlaceOf(6, 6), null));
        Assert.Equal(hidden, TouchedAt(game.PlaceOf(6, 6), hidden));
        Assert.Equal(pine, TouchedAt(game.Camera.GetCamera().WorldToScreen(pine.GetUIAnchorPosition()) - new Vector2(0, 20), hidden));
        Assert.Null(TouchedAt(beside, null));
        Assert.Equal(free, TouchedAt(beside, free));

        MapItem? TouchedAt(Vector2 place, MapItem? marked)
        {
            touched = null;
            game.Handler.ShowFocusedBasicMapItemUI(marked);
            game.Loop.Finger.Tap(place);
            return touched;
        }
    }

    /// <summary>Above its branches a pine has much air in its picture.</summary>
    [Fact]
    public void A_tap_beside_the_tip_of_a_tree_means_the_one_that_shows_there()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 7, 7));
        var (front, back) = (game.ItemAt(6, 6)!, game.ItemAt(7, 7)!);
        var camera = game.Camera.GetCamera();
        var (low, high) = (camera.WorldToScreen(front.Transform.Position), camera.WorldToScreen(front.GetUIAnchorPosition()));
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        game.Loop.Finger.Tap(Vector2.Lerp(low, high, 0.85f) + new Vector2((high.Y - low.Y) * 0.12f, 0));
        Assert.Equal(back, touched);
        game.Handler.ClearAll(); // it would stand in front now
        game.Loop.Finger.Tap(Vector2.Lerp(low, high, 0.4f));
        Assert.Equal(front, touched);
    }

    [Fact]
    public void A_tap_moves_the_attention_once()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 4, 6));
        var focused = 0;
        game.Signals.Subscribe<BasicMapItemFocusedSignal>(() => focused++);
        game.Tap(6, 6);
        Assert.Equal(1, focused);
    }

    [Theory]
    [InlineData("Granite", 10, "You can do that from level", null)]
    [InlineData("Oak", 10, "Something is still missing", null)]
    [InlineData("Pine", 0, null, "MapInteraction.Remove")] // a window tells what goes on without it
    public void The_player_learns_why_something_cannot_be_cleared(string subType, int energy, string? tooltip, string? lacking)
    {
        using var game =
            new TouchGame(TouchGame.Island().With(subType == "Granite" ? MapItemType.Rock : MapItemType.Tree, subType, 6, 6), energy);
        string? heard = null;
        game.Signals.Subscribe<MapItemEnergyInsufficientSignal>(signal => heard = signal.Reason);
        game.Tap(6, 6);
        game.Tap(6, 6);
        Assert.Equal(lacking, heard);
        Assert.Equal(tooltip != null, game.Get<TooltipComponent>().IsShowing);
        if (tooltip != null) Assert.StartsWith(tooltip, game.Get<TooltipComponent>().Text.Text);
        game.Loop.Seconds(10);
        Assert.Equal(lacking != null, game.Whole.IsShown("RestPopup"));
        Assert.NotNull(game.ItemAt(6, 6));
        Assert.True(game.Removals.IsQueueEmpty());
    }

    private static List<BasicMapItemInteractionUI> Shown(TouchGame game) =>
        [.. game.Bubbles.CanvasRT.Children.Select(child => child.Object.Get<BasicMapItemInteractionUI>())
            .OfType<BasicMapItemInteractionUI>()];

    private void Expect(params string[] heard)
    {
        Assert.Equal(heard, _heard);
        _heard.Clear();
    }

    private void Listen(TouchGame game)
    {
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(() => _heard.Add("tap"));
        game.Signals.Subscribe<MapItemHoldStartedSignal>(() => _heard.Add("hold"));
        game.Signals.Subscribe<MapItemHoldCanceledSignal>(() => _heard.Add("hold canceled"));
        game.Signals.Subscribe<MapItemHoldSuccessSignal>(() => _heard.Add("held"));
        game.Signals.Subscribe<MapItemHoldEndedSignal>(() => _heard.Add("hold ended"));
        game.Signals.Subscribe<GroundTouchSuccessSignal>(() => _heard.Add("ground"));
    }
}
