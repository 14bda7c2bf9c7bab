/*
 * Compares the sounds that are heard at the merge table, and one of the island, with what has just
 * happened. An Ears listens to the game's loop and gathers names until TakeHeard hands them over,
 * so each check covers the time since the one before. That makes the long test one chain of steps:
 * a step that is added, left out or moved changes what the next check hears and which tiles,
 * energy and crates the later ones find.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>What one hears at the table: each thing that happens has its sound, and has it once.</summary>
public sealed class TableSoundsTests
{
    /// <summary>
    /// All but Knack are tile definitions for GenerateTile; Knack is the id of a resource item.
    /// </summary>
    private const int Fluff = 201, Ball = 202, Soup = 20, Hen = 903, Stamp = 101, Knack = 1400;

    /// <summary>Sounds of counters and windows aren't the table's.</summary>
    private static readonly HashSet<string> OfTable =
    [
        .. BoardSounds.All, "orderDeliver", "tickLand", "mergeSlipLeave", "paperPin", "mergeTrunkFull", "mergeTrunkClose", "mergeTrunkOpen",
        "inventorySell",
    ];

    [Fact]
    public void Whatever_happens_at_the_table_is_heard_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        // The listener has to be there before the table opens, as the first check covers the
        // opening and the lesson too. TableGame.Open would have played the lesson already.
        var ears = new Ears(game.Loop);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
        // Every name needs an asset, or a wrong one in the set would go unnoticed.
        Assert.All(OfTable, sound => Assert.NotNull(game.Get<SoundManager>().GetSoundAsset(sound)));
        game.PlayMergeLesson();
        Hears("mergeTileLift mergeTileLift mergeSlipLeave orderDeliver paperPin sfx_generator sfx_merge_la sfx_merge_si mergeNetOpen mergeNetOpen tickLand", seconds: 4);

        game.Tap("GeneratorButton");
        Hears("sfx_generator");
        Make(Fluff, Fluff, Ball, Soup, Soup);
        game.Seconds(1);
        // An empty text means that none of the table's sounds may have been heard since the last
        // check.
        Hears("");
        var fluff = All(Fluff);
        Drag(fluff[0], TileMap.Instance.GetEmptyCells()[0].Item);
        Hears("mergeTileLift mergeTileDrop");
        // The same element is dragged again from its new cell, because PixelOf looks up the cell
        // anew each time.
        Drag(fluff[0], fluff[1]);
        Hears("mergeTileLift sfx_merge_la");
        Drag(All(Ball)[0], All(Ball)[1]);
        Hears("mergeTileLift sfx_merge_si");
        Drag(All(Soup)[0], TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item)
            .First(tile => tile.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None }));
        Hears("mergeTileLift mergeBasketFill");
        // Worked out once, so both taps hit the same point whatever the first one does to the
        // tile.
        var place = PixelOf(All(Soup)[0]);
        game.Loop.Finger.Tap(place);
        game.Loop.Finger.Tap(place);
        Hears("sfx_food_speedup");

        Make(Hen);
        Hears("sfx_generator mergeHenSleep", seconds: 4);
        game.Minimize(10_800);
        Hears("mergeHenWake", seconds: 0.5f);
        game.Seconds(25);
        // Throws away what these 25 seconds brought, so that the bubble's check begins with
        // silence.
        ears.TakeHeard();

        TileMap.Instance.GetEmptyCells()[0].FillCell(2, isBubbleElement: true, source: null);
        // The bubble has to stay silent for 12 seconds and pop within the 5 after that.
        Hears("", seconds: 12);
        Hears("mergeBubblePop", seconds: 5);

        SetEnergy(0);
        Hears("mergeTrunkClose");
        game.Tap("ShutTrunk");
        Hears("mergeTrunkFull");
        SetEnergy(5);
        Hears("mergeTrunkOpen");

        // Counted before the reward, because the number of opening sounds must equal the number of
        // crates that went. The check after it makes sure that at least one did.
        var crates = Crates();
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        game.Seconds(3);
        game.Press(Key.Escape);
        game.Seconds(3);
        Assert.Equal(crates - Crates(), ears.TakeHeard().Count(sound => sound == BoardSounds.CrateOpen));
        Assert.True(crates > Crates());

        while (TileMap.Instance.GetEmptyCells().Count > 0) Make(Stamp);
        game.Seconds(1);
        // The loop above has left no empty cell, so the tap finds no room and sounds like the
        // earlier one without energy.
        game.Tap("GeneratorButton");
        Hears("mergeTrunkFull");
        Assert.Empty(game.Errors);

        // Lets the time pass and compares all table sounds since the last check. Both sides are
        // sorted, so their order doesn't matter but their number does: "a a" isn't fulfilled by a
        // single a.
        void Hears(string expected, float seconds = 1)
        {
            game.Seconds(seconds);
            Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(StringComparer.Ordinal), ears.TakeHeard()
                .Where(OfTable.Contains).Order(StringComparer.Ordinal));
        }

        void Drag(TileElement from, TileElement to) => game.Drag(PixelOf(from), PixelOf(to));
        void SetEnergy(int value) => game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, value);
    }

    [Fact]
    public void The_islands_fog_opens_when_the_player_is_back_to_see_it()
    {
        using var game = TableGame.Open();
        var (ears, loft, popups, isOpen) = (new Ears(game.Loop), game.Get<IMergeLaunchManager>(), game.Get<PopupManager>(), false);
        // The fog is to lift while the table still covers the island, so the callback mustn't come
        // yet.
        game.Get<ICloudManager>().LiftForGood(seconds: 1, () => isOpen = true);
        // Opening and closing a window at the table mustn't be mistaken for the return to the
        // island.
        popups.Queue(new PopupData(nameof(MergeInfoPopup)));
        game.RunUntil(popups.IsAnyPopupOpen);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(3);
        Assert.DoesNotContain("fogLift", ears.TakeHeard());

        loft.HideMerge(ignoreSave: false);
        game.RunUntil(() => !loft.IsAway);
        // At the moment of the return the fog is still closed, and it opens within the next two
        // seconds, where the player can see it.
        Assert.False(isOpen);
        game.Seconds(2);
        Assert.True(isOpen);
        Assert.Contains("fogLift", ears.TakeHeard());
        Assert.Empty(game.Errors);
    }

    private static void Make(params ReadOnlySpan<int> things)
    {
        foreach (var thing in things) TileGenerateManager.Instance.GenerateTile(thing);
    }

    /// <summary>
    /// Only tiles in the state None count, so locked ones with the same definition are left out.
    /// </summary>
    private static List<TileElement> All(int definitionId) => [.. TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item)
        .Where(tile => tile.SaveData is { State: TileElementState.None } thing && thing.DefinitionId == definitionId)];

    private static int Crates() =>
        TileMap.Instance.GetBoardValuesList().Count(cell => cell.Item.SaveData?.State == TileElementState.SpecialLocked);
    private static Vector2 PixelOf(TileElement tile) => TileMap.Instance.Camera.WorldToScreen(tile.Cell.Transform.Position);
}
