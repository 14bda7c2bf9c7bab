/*
 * Plays at the merge table from the first visit to the change of the week. Visit restores the
 * loft, enters the table through it and leads one game through the lesson, the windows, a merge,
 * the gifts, a full board and the end of the energy. Each helper takes the board as the one before
 * left it, so their order matters. The board is reached through static instances, and so each
 * entry to the table is followed by a wait until its manager is active and loaded.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Odda's table: its things at rest, held, merged, in a bubble and asleep.</summary>
public sealed class MergeTableStop : ITourStop
{
    private const int DaySeconds = 86_400;
    /// <summary>
    /// Definition ids of things on the table, except Knack, which is paid in through the exchange
    /// as a resource item.
    /// </summary>
    private const int Hen = 903, Soup = 20, Fluff = 201, Cup = 304, Knack = 1400, Basket = 911, Jumper = 207;

    public int Order => 700;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.WantsGemOffers) = (Album.Size, "Base", true));
        game.TapTitleAway();
        var loft = WorkshopStop.Restore(game, "NetLoft");
        game.Get<ICameraController>().SetPositionAndZoom(new(6, 88), 0.2f);
        game.Seconds(4);
        album.Add(game, "loft");
        game.Loop.Finger.Tap(game.PlaceOnMap(loft.Definition.Id!));
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(3);
        album.Add(game, "first");
        VisitLesson(album, game);
        VisitWindows(album, game);

        // Fluff is made twice because the merge below needs two alike.
        foreach (var thing in new[] { Hen, Soup, Fluff, Fluff, Cup, Cup, 403, 502 }) TileGenerateManager.Instance.GenerateTile(thing);
        game.Seconds(4);
        album.Add(game, "things");
        // The bubble goes into the first empty cell, so at least one must be left at this point.
        TileMap.Instance.GetEmptyCells()[0].FillCell(2, isBubbleElement: true, source: null);
        game.Seconds(2);
        album.Add(game, "bubble");

        // Counts only tiles in state None. The list is fixed before the finger moves, and its
        // first two entries are the start and the goal of the drag.
        var fluff =
            TileMap.Instance.GetBoardValuesList()
                .Where(cell => cell.Item.SaveData is { DefinitionId: Fluff, State: TileElementState.None }).ToList();
        var finger = game.Loop.Finger;
        finger.Press(PixelOf(fluff[0]));
        // Stops 60 pixels to the side and 30 off in height, so that the piece is photographed in
        // the hand. The second slide brings it onto its twin, and the release merges them.
        finger.SlideTo(PixelOf(fluff[1]) + new Vector2(-60, 30), 0.3f);
        album.Add(game, "held");
        finger.SlideTo(PixelOf(fluff[1]), 0.2f);
        finger.Release();
        game.Seconds(0.15f);
        album.Add(game, "merged");
        game.Seconds(1);
        album.Add(game, "chosen");

        var source = TileMap.Instance.BoardContainer;
        // Sends five tiles off 0.1 seconds apart. The picture comes half a second after the first,
        // when the later ones can still be in the air.
        for (var i = 0; i < 5; i++)
        {
            TileMap.Instance.GenerateNewTile(2, source);
            game.Seconds(0.1f);
        }

        album.Add(game, "flying");
        // Grants six at once, with the completion of an order as the reason. This brings up the
        // gifts, which Escape then takes.
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        game.Seconds(1.5f);
        album.Add(game, "gifts");
        game.Press(Key.Escape);
        game.Seconds(1.2f);
        album.Add(game, "taken");
        game.Seconds(4);
        VisitLooks(album, game);
        VisitNextWeek(album, game);
    }

    /// <summary>The week ends while somebody sits there, and another time while they are away.</summary>
    private static void VisitNextWeek(Album album, TestGame game)
    {
        game.Minimize(8 * DaySeconds); // they began it a day early
        // Both must hold: the table's scene is unloaded, and the news of the week's end is open.
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name) && game.Get<PopupManager>().IsAnyPopupOpen());
        game.Seconds(1);
        album.Add(game, "week-over");
        Open(game);
        // Six days and one more make a week of seven: the first return falls on its last day, the
        // second in the next week.
        ReturnAfter(days: 6);
        album.Add(game, "last-day");
        ReturnAfter(days: 1);
        album.Add(game, "next-week");

        // Leaves the table and waits until the player is back before the days go by. The absence
        // above began with the table still open.
        void ReturnAfter(int days)
        {
            game.Tap("CloseTableButton");
            game.RunUntil(() => !game.Get<IMergeLaunchManager>().IsAway);
            game.Minimize(days * DaySeconds);
            game.Seconds(2);
            Open(game);
        }
    }

    /// <summary>
    /// Clears popups out of the way, enters the table and returns once it is loaded and has had
    /// three seconds to settle.
    /// </summary>
    private static void Open(TestGame game)
    {
        while (game.Get<PopupManager>().IsAnyPopupOpen()) // a new day brings some
        {
            game.Press(Key.Escape);
            game.Seconds(1); // until it has gone: on the island the key asks whether one wants to leave
        }

        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(3);
    }

    /// <summary>
    /// Taps several things to show what is said of each, sells one, then fills the board and uses
    /// up the energy. It counts on the things that Visit put there.
    /// </summary>
    private static void VisitLooks(Album album, TestGame game)
    {
        game.Loop.Finger.Tap(PixelOf(Find(Soup)));
        game.Seconds(0.6f);
        album.Add(game, "snack");
        game.Loop.Finger.Tap(PixelOf(Find(Basket)));
        game.Seconds(0.6f);
        album.Add(game, "basket");
        game.Loop.Finger.Tap(PixelOf(Find(Hen)));
        game.Seconds(0.6f);
        album.Add(game, "hen");
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(Hen); // she may have filled the table
        TileGenerateManager.Instance.GenerateTile(Jumper);
        game.Seconds(1);
        game.Loop.Finger.Tap(PixelOf(Find(Jumper)));
        game.Seconds(0.6f);
        album.Add(game, "last");
        // The button deals with the chosen thing, which is the Jumper tapped just before.
        game.Tap("TrashButton");
        game.Seconds(1);
        album.Add(game, "sale");
        game.Press(Key.Escape);
        game.Seconds(1);
        while (TileMap.Instance.GetEmptyCells().Count > 0) TileGenerateManager.Instance.GenerateTile(Chance.Looks.Next(101, 105));
        game.Seconds(1.2f);
        // No cell is empty any more, so this tap shows the answer of a full table.
        game.Tap("GeneratorButton");
        game.Seconds(0.4f);
        album.Add(game, "full");
        // Energy is set to zero only now. Done earlier, it could have been the reason why the
        // generator refused.
        game.Get<Game.Economy.Inventory.InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        game.Seconds(3);
        album.Add(game, "empty");
        // With the three seconds above, the table has been left alone for 15 when the hint is
        // photographed.
        game.Seconds(12);
        album.Add(game, "hint");
    }

    /// <summary>
    /// Gives the first tile of this kind in state None, and throws if there is none.
    /// </summary>
    private static TileCell Find(int thing) =>
        TileMap.Instance.GetBoardValuesList()
            .First(cell => cell.Item.SaveData is { State: TileElementState.None } tile && tile.DefinitionId == thing);

    /// <summary>
    /// The cells are written out, so this works only on the board of a first visit and has to run
    /// before other things are added.
    /// </summary>
    private static void VisitLesson(Album album, TestGame game)
    {
        game.Tap("GeneratorButton");
        game.Seconds(1.2f);
        album.Add(game, "second");
        game.Drag(PixelOf(TileMap.Instance[new(3, 2)]!), PixelOf(TileMap.Instance[new(4, 2)]!));
        game.Seconds(1.2f);
        album.Add(game, "third");
        // Picks up at (4, 2) what the first drag left there and carries it on to (5, 2).
        game.Drag(PixelOf(TileMap.Instance[new(4, 2)]!), PixelOf(TileMap.Instance[new(5, 2)]!));
        game.Seconds(1.2f);
        album.Add(game, "fourth");
        game.Tap("MergeOrderCompleteButton");
        game.Seconds(0.4f);
        album.Add(game, "handing-over");
        game.Seconds(1);
        album.Add(game, "paid");
        game.Seconds(3);
        album.Add(game, "next");
    }

    /// <summary>
    /// Each window gets Escape and a second to go, so that it does not cover the button tapped
    /// next.
    /// </summary>
    private static void VisitWindows(Album album, TestGame game)
    {
        game.Tap("HelpButton");
        game.Seconds(1);
        album.Add(game, "help");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("PermanentStoreButton");
        game.Seconds(1);
        album.Add(game, "shop");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Tap("Ask");
        game.Seconds(1);
        album.Add(game, "chain");
        game.Press(Key.Escape);
        game.Seconds(1);
    }

    /// <summary>
    /// Turns the cell's place in the world into the pixel for the finger, through the table's own
    /// camera. It holds for the moment of the call, so it is asked for again before each touch.
    /// </summary>
    private static Vector2 PixelOf(TileCell cell) => TileMap.Instance.Camera.WorldToScreen(cell.Transform.Position);
}
