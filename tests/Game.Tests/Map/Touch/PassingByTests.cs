using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class PassingByTests
{
    /// <summary>They would else glide on, and end their work with their walk.</summary>
    [Fact]
    public void Whoever_just_passes_the_place_of_their_work_stops_there()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 9, 3), energy: 25, people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        var isThere = false;
        Send(new(3, 3), () => isThere = true);
        game.Loop.RunUntil(() => isThere);

        Send(new(8, 3), null);
        var (before, step) = (0f, 0f);
        game.Loop.RunUntil(() =>
        {
            (before, step) = (arlen.Transform.Position.X, arlen.Transform.Position.X - before);
            return before + step >= 8; // the next frame takes him to the cell beside the tree
        });
        Assert.Equal(new(7, 3), arlen.GetModel().CellPosition);
        game.Removals.TryRemoveMapItem(game.ItemAt(9, 3)!, false, true);
        game.Loop.RunUntil(() => game.Get<ClearingQueue>().GetItemsAtWork().Count > 0);
        Assert.False(arlen.MoveController.IsMoving());

        void Send(Vector2I cell, Action? onComplete) => game.Get<ICharacterMoveManager>()
            .MoveCharacter(arlen, cell, teleport: false, isUserMove: false, run: false, closeBubble: true, onComplete);
    }

    /// <summary>
    /// Whoever stands there is meant, and whoever only walks by isn't. But one click of a mouse would fell the tree, so it must have been
    /// pointed at before, also if a quest wants it.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0, true)]
    [InlineData(false, false, 0, false)]
    [InlineData(true, true, 0, false)]
    [InlineData(true, true, 35, false)] // he has just been there
    [InlineData(false, true, 35, true)]
    [InlineData(false, false, 0, true, true)]
    [InlineData(false, true, 0, false, true)]
    [InlineData(true, true, 0, false, true)]
    [InlineData(true, true, 35, false, true)]
    public void Somebody_who_walks_by_leaves_the_click_to_the_tree(
        bool isWalking, bool hasMouse, float beside, bool isTree, bool isWanted = false)
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 14, 14), people: ["Arlen"], isPineWanted: isWanted);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        arlen.MoveController.StopMoveSequence();
        if (isWalking) SendAway(game, arlen);
        var pine = game.ItemAt(14, 14)!;
        if (hasMouse) Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        Assert.Equal(isTree ? pine : null, TouchedBehind(game, arlen, pine, beside));
    }

    /// <summary>Nobody clicks there for the sake of whoever has just passed. But a late click mustn't cost much.</summary>
    [Theory]
    [InlineData(MapItemType.Other, "Pine", true)]
    [InlineData(MapItemType.Other, "Oak", false)]
    [InlineData(MapItemType.SpecialChest, "Strongbox", false)] // wants a key
    public void A_small_find_keeps_the_click_beside_somebody_who_walks_by(MapItemType type, string kind, bool isTouched)
    {
        using var game = new TouchGame(TouchGame.Island().With(type, kind, 14, 14), people: ["Arlen"]);
        var (find, arlen) = (game.ItemAt(14, 14)!, game.Get<ICharacterManager>().GetCharacterController("Arlen")!);
        SendAway(game, arlen);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        Assert.Equal(isTouched ? find : null, TouchedBehind(game, arlen, find, beside: 35));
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
}
