/*
 * Starts a game for each test, brings it to the merge table and checks what the player reads or
 * sees there after clicks, drags and changes of energy. Open has to come first, because the
 * helpers and tests reach the board through TileMap.Instance and the other managers' instances.
 * After that a test usually puts its things on the table, lets game time pass, acts through the
 * simulated finger and reads the labels with Words or from the card. Time moves only when a test
 * asks for it, so the waits decide what has already happened at each check.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>Whatever is clicked at the table answers, and nothing takes the player by surprise.</summary>
public sealed class TableAnswersTests
{
    /// <summary>
    /// Knack is a resource that is handed out through ExchangeData; the others are definition ids
    /// of things on the table. Two things of one kind merge into the next id: two Fluff, 201, make
    /// 202.
    /// </summary>
    private const int Knack = 1400, Soup = 20, Hen = 903, Jumper = 207, Sandwich = 19, Fluff = 201, OtherBoot = 602, Purse = 1;

    [Fact]
    public void Things_say_what_they_are_for()
    {
        using var game = Open();
        var remark = game.Get<TooltipComponent>();
        Click(game, Tiles().First(tile => tile.SaveData?.State == TileElementState.SpecialLocked));
        // With the half second inside Click, the remark has to stay for three seconds.
        game.Seconds(2.5f);
        Assert.True(remark.IsShowing); // slow readers are still at it
        // Which crate comes first depends on the board, so any stage from 2 to 7 will do.
        Assert.Matches("opens when chest [2-7] is next", remark.Text.Text);

        Click(game, Tiles().First(tile => tile.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None }));
        var card = Scenes.First<MergeInfoArea>()!;
        Assert.Equal(("Put in what it wants. You get a surprise!", ""), (card.TileDescription.Text, card.NextNameText.Text));
        // Nothing has been put in yet, so both wishes of the basket are open.
        Assert.Contains("0/2", Words<BasketBubble>());

        TileGenerateManager.Instance.GenerateTile(Hen);
        game.Seconds(5); // a new one lays once and lies down
        Click(game, Find(Hen));
        Assert.Contains("6 things\nin 9 minutes", Words<HenBubble>());
        // A crate only makes a remark. It must not take the choice away from the hen, or her
        // bubble would go.
        Click(game, Tiles().First(tile => tile.SaveData?.State == TileElementState.SpecialLocked));
        Assert.Contains("6 things", Words<HenBubble>()); // she is still the chosen one

        TileGenerateManager.Instance.GenerateTile(Jumper);
        game.Seconds(1);
        Click(game, Find(Jumper));
        game.Tap("TrashButton");
        game.Seconds(0.5f);
        // The button only asks. The picture must be that of the jumper, the thing chosen last, and
        // not that of the hen.
        var question = Assert.IsType<ConfirmationPopup>(game.Get<PopupManager>().CurrentPopup);
        Assert.Equal("wool-7", question.Picture.Sprite?.Name);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Only_of_a_snack_that_lies_free_one_hears_how_to_use_it()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Sandwich);
        game.Seconds(1);
        // Taken before the net goes on, since Find accepts only things in state None. Both
        // readings come from the same tile, so its state alone makes the difference.
        var snack = Find(Sandwich);
        Assert.StartsWith("Click twice", TextOf(snack), StringComparison.Ordinal);
        TileElementFactory.UnlockSpecialLockTile(snack); // as one comes out of a crate: under a net
        snack.UpdateTileElement(null);
        game.Seconds(1);
        Assert.Equal("Two of these make:", TextOf(snack));
        Assert.Empty(game.Errors);

        string TextOf(TileElement tile)
        {
            Click(game, tile);
            return Scenes.First<MergeInfoArea>()!.TileDescription.Text;
        }
    }

    [Fact]
    public void The_card_of_a_bubble_knows_that_it_has_burst_even_if_the_same_kind_of_thing_was_in_it()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Purse);
        game.Seconds(1);
        // The purse becomes a bubble that ends in five seconds. The data is changed by hand, so
        // SetTile and UpdateTileElement have to follow before the click.
        var purse = Find(Purse);
        (purse.SaveData!.State, purse.SaveData.EndTime) = (TileElementState.Timed, Timestamp.GetServerTimeInSeconds() + 5);
        TileElementFactory.SetTile(purse, purse.SaveData);
        purse.UpdateTileElement(null);
        Click(game, purse);
        Assert.False(game.IsShown("TrashButton"));
        // Click has used half a second already, so 7.5 seconds pass against the bubble's five.
        // Nobody clicks again: the card has to notice the change by itself.
        game.Seconds(7);
        // The id is the same before and after and only the state differs, so a card that compared
        // ids alone would keep its old text.
        Assert.Equal((Purse, TileElementState.None), (purse.SaveData.DefinitionId, purse.SaveData.State));
        Assert.True(game.IsShown("TrashButton"));
        Assert.StartsWith("Click twice", Scenes.First<MergeInfoArea>()!.TileDescription.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_plate_of_a_sleeping_hen_speaks_the_language_of_the_game()
    {
        using var game = Open();
        game.Get<LocalizationManager>().ChangeLanguage("de");
        TileGenerateManager.Instance.GenerateTile(Hen);
        game.Seconds(5);
        // Read from the plate on the hen herself, without a click, so neither card nor bubble
        // plays a part.
        Assert.Equal("9 Min.", Find(Hen).Object.GetBelow<GeneratorAnimationController>()!.TimeLabel.Text);
    }

    /// <summary>Other things lie behind it.</summary>
    [Fact]
    public void The_bubble_of_a_basket_makes_way_for_the_mouse()
    {
        using var game = Open();
        Click(game, Tiles().First(tile => tile.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None }));
        // Looked up once and asked again for each place of the mouse, so it is the same label that
        // has to go and come back.
        var words = Scenes.All<Label>().First(label => label.Text == "0/2" && label.Object.GetAbove<BasketBubble>() != null);
        // Away, on it, away again: the third check shows that the bubble returns once the mouse
        // has left.
        Assert.True(IsShownFrom(new(30, 30)));
        Assert.False(IsShownFrom(UIUtils.GetWorldRectCenter(words.Rect())));
        Assert.True(IsShownFrom(new(30, 30)));
        Assert.Empty(game.Errors);

        // Moves the mouse without a click and gives the bubble a tenth of a second to follow.
        bool IsShownFrom(Vector2 mouse)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(mouse));
            game.Seconds(0.1f);
            return words.Object.ActiveInHierarchy;
        }
    }

    [Fact]
    public void A_hen_without_room_says_so()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Hen);
        while (TileMap.Instance.GetEmptyCells().Count > 0) TileGenerateManager.Instance.GenerateTile(Jumper);
        // The hen came first and jumpers took every cell that was left, so she can't lay although
        // she has had the time for it.
        game.Seconds(5);
        Click(game, Find(Hen));
        Assert.Contains("No room", Words<HenBubble>());
        var nest = Find(Hen).Cell.Position;
        // One cell right beside her is freed, and the jumper in it is found by its id and its
        // place.
        var beside = Tiles().First(tile => tile.SaveData?.DefinitionId == Jumper && tile.Cell.Position.IsNeighbourOf(nest)).Cell.Position;
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(beside.x, beside.y);
        game.Seconds(4);
        // She is not clicked again, so the open bubble must have changed its words by itself.
        Assert.Contains("6 things", Words<HenBubble>()); // she has laid and sleeps
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever else was said before. Who holds it on hears it once.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.15f)] // a slow click
    [InlineData(2)]
    public void A_full_table_says_so_at_each_press_on_the_trunk(float seconds)
    {
        // With every cell taken the trunk has nowhere to put a thing, and a press can only bring
        // the remark.
        using var game = Open();
        while (TileMap.Instance.GetEmptyCells().Count > 0) TileGenerateManager.Instance.GenerateTile(Jumper);
        game.Seconds(5);
        // Puts another remark on the screen first. The press has to replace it, not wait until it
        // is gone.
        Click(game, Tiles().First(tile => tile.SaveData?.State == TileElementState.SpecialLocked));
        var remark = game.Get<TooltipComponent>();
        Assert.Contains("opens when", remark.Text.Text, StringComparison.Ordinal);
        game.Loop.Finger.Hold(game.PlaceOf("GeneratorButton"), seconds);
        Assert.StartsWith("No room left", remark.Text.Text, StringComparison.Ordinal);
        // After two seconds of holding, a remark that was given again and again would still be
        // fading in. Full alpha shows that it was said once.
        if (seconds > 1) Assert.Equal(1, remark.CanvasGroup.Alpha); // else it would have faded in anew just now
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // it has lost its mark to what was dragged
    public void Nobody_reads_about_a_thing_that_has_gone_into_a_basket(bool isBasketChosen)
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Soup);
        game.Seconds(1);
        var (soup, basket) =
            (Find(Soup), Tiles().First(tile => tile.SaveData is { Type: TileElementType.Combiner, State: TileElementState.None }));
        // Either the soup or the basket is the chosen one when the drag begins. In both cases the
        // card with its button has to be gone at the end.
        Click(game, isBasketChosen ? basket : soup);
        Assert.True(game.IsShown("TrashButton"));
        game.Drag(PixelOf(soup), PixelOf(basket));
        game.Seconds(0.5f);
        // The tile object outlives its thing: an emptied cell keeps it, with SaveData null. That
        // is why the soup can still be asked here.
        Assert.Null(soup.SaveData);
        Assert.False(game.IsShown("TrashButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_shut_trunk_says_that_it_opens_again_and_what_helps()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Jumper);
        TileGenerateManager.Instance.GenerateTile(Sandwich);
        game.Seconds(1);
        // Without energy the trunk is shut.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        // The card of the jumper takes the place of Odda's words, so the tap on the trunk has
        // something to bring back.
        Click(game, Find(Jumper));
        Assert.False(game.IsShown("Talk"));
        game.Tap("ShutTrunk");
        // Two frames and no more: the answer must come at once.
        game.Frames(2);
        Assert.True(game.IsShown("Talk"));
        // A dot doesn't match a line break in .NET, so the pattern wants exactly one break between
        // the two words: breath in one line, snack in the next.
        Assert.Matches("breath.*\n.*snack", Words<OddaTalk>());
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen()); // nobody opens the shop by mistake
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(TileElementState.None)]
    [InlineData(TileElementState.Timed)] // a thing in a bubble can be pushed as well
    public void Odda_sends_nobody_away_who_can_free_something_from_its_net(TileElementState state)
    {
        using var game = Open();
        // Everything that lies free goes, so that no move is left. The list is made first because
        // removing things changes the board that is being read.
        foreach (var tile in Tiles().Where(tile => tile.SaveData?.State == TileElementState.None).ToList())
            TileRemoveManager.Instance.RemoveMergeItemFromBoard(tile.Cell.Position.x, tile.Cell.Position.y);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        game.Seconds(1.5f);
        Assert.Contains("cove needs you", Words<OddaTalk>());
        // A second one of a kind that lies under a net. The two make a pair, although there is
        // still no energy.
        TileGenerateManager.Instance.GenerateTile(
            Tiles().Select(tile => tile.SaveData).First(thing => thing?.State == TileElementState.Locked)!.DefinitionId);
        // Single holds because all free things were removed above; the new one is the only one. A
        // minute in the bubble is far longer than the wait that follows, so it can't burst before
        // the check.
        var free = Tiles().Single(tile => tile.SaveData?.State == TileElementState.None);
        (free.SaveData!.State, free.SaveData.EndTime) = (state, Timestamp.GetServerTimeInSeconds() + 60);
        TileElementFactory.SetTile(free, free.SaveData);
        free.UpdateTileElement(null);
        game.Seconds(1.5f);
        Assert.Contains("still a pair", Words<OddaTalk>());
    }

    /// <summary>Their mouse comes near the gauge, and it appears.</summary>
    [Fact]
    public void Odda_says_what_her_trunk_costs_while_the_player_sees_it()
    {
        using var game = Open();
        game.Seconds(10); // she speaks of the harvest first
        Assert.DoesNotContain("elbow grease", Words<OddaTalk>());
        var gauge = Scenes.First<GreaseGauge>()!;
        // Only the mouse moves there. Nothing is clicked, so its nearness alone must bring the
        // gauge and the words.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(UIUtils.GetWorldRectCenter(gauge.Surroundings)));
        game.Seconds(1.5f);
        Assert.Contains("elbow grease", Words<OddaTalk>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Odda_drops_the_harvest_when_her_trunk_shuts()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Jumper);
        game.Seconds(1);
        Click(game, Find(Jumper));
        // Empties the card that the click has filled, so that Odda gets her place back and speaks
        // of the harvest.
        game.Get<SignalBus>().Fire(new MergeInfoAreaClearSignal());
        game.Seconds(1);
        Assert.Contains("I buy", Words<OddaTalk>());
        // The energy goes while she is still speaking. Her new words have to push the old ones
        // aside within a second and a half.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 0);
        game.Seconds(1.5f);
        Assert.Contains("breath", Words<OddaTalk>());
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever else comes to the table meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_customer_waits_for_bears_no_mark_while_one_holds_it(bool isDragged)
    {
        using var game = Open();
        // Taken from the orders themselves, so the thing is surely wanted and has its mark before
        // it is touched.
        var kind = game.Get<MergeOrderManager>().GetAllRequiredItemDefinitionsForOrders()[0];
        TileGenerateManager.Instance.GenerateTile(kind);
        game.Seconds(1);
        var (thing, finger) = (Find(kind), game.Loop.Finger);
        var (place, energy) = (PixelOf(thing), Energy());
        Assert.True(IsMarked());
        finger.Press(place);
        if (isDragged) finger.SlideTo(place + new Vector2(40, 0), 0.3f);
        // The space bar stays down while the finger holds the thing, so the trunk goes on giving
        // and the table keeps changing.
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Space, true, false, false));
        // Looked at after each single frame, since a mark that flashed up for one of them would be
        // missed by a check at the end.
        for (var frames = 0; frames < 30; frames++)
        {
            game.Frames(1);
            Assert.False(IsMarked());
        }

        // At least two energy must be gone: from 50, 48 passes and 49 doesn't. Otherwise too
        // little would have come to the table to put the mark to the test.
        Assert.True(Energy() < energy - 1);
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Space, false, false, false));
        // Back to where it came from, so that letting go neither moves nor merges it and the mark
        // can return.
        if (isDragged) finger.SlideTo(place, 0.3f);
        finger.Release();
        game.Seconds(0.5f);
        Assert.True(IsMarked());
        Assert.Empty(game.Errors);

        int Energy() => game.Count(ExchangeType.Score, ScoreType.MergeEnergy);
        // A child that is missing and one that is switched off both count as no mark, because the
        // pattern fails on null too.
        bool IsMarked() =>
            thing.Object.GetBelow<TileOrderHighlightController>()!.Transform.Find("Wanted") is { Object.ActiveInHierarchy: true };
    }

    /// <summary>Whoever has a thing in their hand puts it down first.</summary>
    [Fact]
    public void Gifts_wait_for_a_free_hand()
    {
        using var game = Open();
        TileGenerateManager.Instance.GenerateTile(Fluff);
        TileGenerateManager.Instance.GenerateTile(Fluff);
        game.Seconds(1);
        // Both tiles are kept before the drag, as afterwards one has a new id and Find would no
        // longer tell them apart.
        var twins = Tiles().Where(tile => tile.SaveData is { DefinitionId: Fluff, State: TileElementState.None }).ToList();
        var finger = game.Loop.Finger;
        // Six are enough for the first chest, so its gifts are due before the finger comes down.
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        finger.Press(PixelOf(twins[0]));
        // Three seconds on the way give the gifts ample time to come too early.
        finger.SlideTo(PixelOf(twins[1]), 3);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        finger.Release();
        // The merge went through, so nothing took the thing out of the hand. Only then may the
        // window come, and within 0.6.
        Assert.Equal(Fluff + 1, twins[1].SaveData?.DefinitionId);
        game.RunUntil(() => game.Get<PopupManager>().CurrentPopup is AnimatedRewardPopup, 0.6f);
        Assert.Empty(game.Errors);
    }

    /// <summary>While the player still looks at what was done for somebody.</summary>
    [Fact]
    public void Gifts_come_soon_after_the_order_that_earned_them()
    {
        using var game = Open();
        // Four leave the chest a little short; the order below brings the rest.
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 4), LogConstants.MERGE_ORDER_COMPLETE);
        // Two of these are what the first order asks for, which makes its button appear.
        for (var i = 0; i < 2; i++) TileGenerateManager.Instance.GenerateTile(OtherBoot);
        game.Seconds(2);
        game.Tap("MergeOrderCompleteButton");
        game.RunUntil(() => game.Get<PopupManager>().CurrentPopup is AnimatedRewardPopup, 2);
        game.Seconds(1.5f); // the chest is open
        // This tap comes while the gifts are on show. It must not close them, which is why the
        // window is checked once more a second later.
        game.Loop.Finger.Tap(new(1200, 360)); // meant for the table
        game.Seconds(1);
        Assert.IsType<AnimatedRewardPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_for_an_order_are_counted_when_they_land_or_when_the_table_has_closed(bool closes)
    {
        using var game = Open();
        for (var i = 0; i < 2; i++) TileGenerateManager.Instance.GenerateTile(OtherBoot);
        game.Seconds(2);
        // The text of the counter is compared, not the balance: the balance changes at once, the
        // counter only when the coins arrive.
        var (counter, before) = (game.Get<CoinArea>(), Coins());
        game.Tap("MergeOrderCompleteButton");
        Assert.NotEqual(before, Coins()); // they have them already
        if (closes) game.Get<MiniGameManager>().StopGame(MiniGameType.MergeGame, ignoreSave: false); // nothing has reached the customer
        game.Seconds(0.4f);
        // Also when the table closes, the counter may not run ahead: 0.4 seconds after the tap it
        // still has the old number.
        Assert.Equal(before, counter.CountText.Text);

        game.Seconds(4);
        Assert.Equal(Coins(), counter.CountText.Text);
        Assert.Empty(game.Errors);

        // Written as the counter writes it, with a comma for thousands: 1234 becomes 1,234.
        // Without that the texts could never be equal.
        string Coins() => game.Count(ExchangeType.Score, ScoreType.Coin).ToString("N0", CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Returns a game whose table is loaded and whose lesson is over, so that the lesson can't get
    /// in the way of clicks. The caller has to dispose of it.
    /// </summary>
    private static TestGame Open()
    {
        var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IMergeLaunchManager>().StartMerge();
        // The order matters: the instance is asked only once its manager is active.
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
        game.PlayMergeLesson();
        game.Seconds(4);
        return game;
    }

    /// <summary>
    /// The half second lets card, bubble or remark appear. Tests with a clock running have to count
    /// it in.
    /// </summary>
    private static void Click(TestGame game, TileElement tile)
    {
        game.Loop.Finger.Tap(PixelOf(tile));
        game.Seconds(0.5f);
    }

    /// <summary>
    /// One tile for each cell, also for empty ones, whose SaveData is null. Whoever filters them
    /// has to allow for that.
    /// </summary>
    private static IEnumerable<TileElement> Tiles() => TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item);
    /// <summary>
    /// Skips things in crates, nets and bubbles, even of the same kind, and throws if none lies
    /// free.
    /// </summary>
    private static TileElement Find(int definitionId) =>
        Tiles().First(tile => tile.SaveData is { State: TileElementState.None } thing && thing.DefinitionId == definitionId);
    private static Vector2 PixelOf(TileElement tile) => TileMap.Instance.Camera.WorldToScreen(tile.Cell.Transform.Position);

    /// <summary>
    /// Joins the texts of all labels found below a T, whatever their order. Without any the result
    /// is empty, so a Contains fails and a DoesNotContain passes.
    /// </summary>
    private static string Words<T>() where T : Component =>
        string.Join(' ', Scenes.All<Label>().Where(label => label.Object.GetAbove<T>() != null).Select(label => label.Text));
}
