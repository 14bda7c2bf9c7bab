/*
 * Plays the way out of tiredness through a running game: the party's break, the window that offers
 * rest, and the list of ways that RestWays finds. A test starts a TouchGame, a small island built
 * for it, or a TestGame with a named island and level, then taps, presses keys or calls the
 * feature directly. Results come only as game time passes, so most tests run the loop for some
 * seconds or until a condition holds before they look. Services are fetched with Get, and windows
 * on the screen through PopupManager or Scenes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Tests.Map.Touch;

namespace BrindleCove.Game.Tests.Economy;

public class RestTests
{
    /// <summary>
    /// Starts with no energy at all, so tapping the pine leads to the rest window instead of to
    /// work. The loop runs until that window is open, because it is the window's own button that
    /// sends the party to sit down.
    /// </summary>
    [Fact]
    public void Who_wants_to_sit_down_a_while_sees_the_party_sit_down()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 0);
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.Loop.RunUntil(() => game.Get<PopupManager>().IsOpen<RestPopup>());
        game.Loop.Seconds(1);
        // Invokes the click event itself, so neither the button's place on the screen nor a finger
        // matters here. The window must be the active popup by now, which the wait above ensures.
        game.Get<PopupManager>().GetActivePopup<RestPopup>()!.RestButton.Clicked.Invoke();
        game.Loop.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // One person in this animation is enough, as Contains looks for any match among those
        // present.
        Assert.Contains(game.Get<ICharacterManager>().Present, person => person.AnimationController.Player.Current().Name == "CustomStart");
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Follows the break through the lock on each person's idle behaviour: locked while they rest,
    /// free again when they may stroll.
    /// </summary>
    [Fact]
    public void Whoever_has_rested_strolls_again()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.TapTitleAway();
        game.Seconds(3);
        // OfType leaves out main characters without a controller of this class, nulls included, so
        // the list holds only people who can really be asked.
        var party = ICharacterManager.MainCharacterList.Select(game.Get<ICharacterManager>().GetCharacterController)
            .OfType<CharacterController>().Select(person => person.Object.Get<DefaultIdleBehaviour>()!).ToList();
        game.Get<PartyBreak>().Begin();
        // The two waits belong in this order. Nobody need be locked just after the start, so
        // without waiting for all the locks first, the wait for their release could be over before
        // the break had begun.
        game.RunUntil(() => party.TrueForAll(person => person.LockBin.IsLocked()), 8);
        game.RunUntil(() => party.TrueForAll(person => !person.LockBin.IsLocked()), 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>They pass their time with something else, and the player looks elsewhere.</summary>
    [Fact]
    public void The_party_sits_down_where_the_player_sees_it_whatever_it_was_doing()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.TapTitleAway();
        game.Seconds(3);
        var party = ICharacterManager.MainCharacterList.Select(game.Get<ICharacterManager>().GetCharacterController)
            .OfType<CharacterController>().ToList();
        // Everybody is given another animation first, so the break has to take them out of it.
        foreach (var person in party) game.Get<CharacterAnimationManager>().PlayCustomStartAnimation(person, "Stretch", null);
        // Looks 14 cells away from the first person on both axes. Somebody who merely sat down
        // where they stood would hardly pass the check for being in view.
        game.Get<ICameraController>().SetPositionAndZoom(party[0].GetModel().CellPosition + new Vector2I(14, 14), 0.2f);
        game.Seconds(0.3f);
        game.Get<PartyBreak>().Begin();
        // One person who sits in view is enough. Both conditions must hold for the same person in
        // the same frame, within six seconds.
        game.RunUntil(
            () => party.Exists(person => person.AnimationController.Player.Current().Clip == "Sit" && IsInView(person)), maxSeconds: 6);

        // Divides the screen position by the screen size, so that the limits fit any resolution,
        // and accepts the middle three fifths of each axis. On a screen 1000 wide, x = 500 gives
        // 0.5 and passes, while x = 150 gives 0.15 and fails. StrollingPlaces must agree that the
        // person is seen.
        bool IsInView(CharacterController person)
        {
            var share = game.Get<ICameraController>().GetCamera().WorldToScreen(person.Transform.Position) / Screen.Size;
            return share is { X: > 0.2f and < 0.8f, Y: > 0.2f and < 0.8f } && game.Get<StrollingPlaces>().IsSeen(person.GetModel());
        }
    }

    /// <summary>They looked for something else while the party was still at work.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_moved_the_view_since_they_wanted_to_rest_keeps_it(bool hasKeys)
    {
        // Two trees give the only person on the island enough work to be still busy when the view
        // moves.
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 10, 10).With(MapItemType.Tree, "Pine", 6, 6);
        using var game = new TouchGame(island, people: ["Arlen"]);
        // Each number serves as both coordinates, so this taps the tree at (10, 10) twice and then
        // the one at (6, 6) twice.
        foreach (var place in (int[])[10, 10, 6, 6]) game.Tap(place, place);
        game.Get<PartyBreak>().Begin();
        game.Loop.Seconds(1);
        // The flag stands in the loop's condition, so the keys are pressed ten times or not at
        // all. The drag below is the other way to move the view, and exactly one of them runs in
        // each case.
        for (var i = 0; i < 10 && hasKeys; i++) game.Loop.Press(Key.Up);
        if (!hasKeys) game.Loop.Finger.Drag(Screen.Size * new Vector2(0.5f, 0.8f), Screen.Size * new Vector2(0.5f, 0));
        game.Loop.Seconds(1);
        // Guards the premise: if the work were already done, the view would not have been moved
        // while the party was busy.
        Assert.False(game.Removals.IsQueueEmpty());
        // Taken a second after the movement, so that a view still gliding is not mistaken for one
        // that the break has moved.
        var view = game.Camera.CameraPositionController.GetWorldPosition();
        var party = game.Get<ICharacterManager>().Present;
        game.Loop.RunUntil(() => party.Any(person => person.AnimationController.Player.Current().Clip == "Sit"));
        game.Loop.Seconds(1);
        Assert.InRange(Vector3.Distance(view, game.Camera.CameraPositionController.GetWorldPosition()), 0, 0.1f);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>It has neither beds nor customers.</summary>
    [Fact]
    public void On_the_first_island_nobody_is_sent_to_the_market()
    {
        // Starts without options and therefore on the default island. A way is recognised by its
        // text key.
        using var game = TestGame.Start();
        Assert.DoesNotContain(game.Get<RestWays>().Find(), way => way.Text == "rest.work");
    }

    /// <summary>Before the way there is clear, it costs the energy that they lack.</summary>
    [Fact]
    public void Nobody_is_sent_to_a_market_that_lies_in_the_fog()
    {
        // Asks the same question before and after the clouds are lifted. The first answer alone
        // would also fit an island that never offers the market.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        Assert.DoesNotContain(game.Get<RestWays>().Find(), way => way.Text == "rest.work");
        game.Get<ICloudManager>().LiftForGood(0, () => { });
        game.Seconds(1);
        Assert.Contains(game.Get<RestWays>().Find(), way => way.Text == "rest.work");
    }

    /// <summary>
    /// Follows one cabin through its states: restored and offered, used up by progress and not
    /// offered, then offered again once enough time has passed, although the party is on another
    /// island by then.
    /// </summary>
    [Fact]
    public void Who_is_tired_on_another_island_hears_that_the_fish_at_home_are_awake()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var fish = game.Get<IFurnaceManager>();
        var cabin = fish.GetFishingFurnaceMapItemDefinition()!;
        // The cabin has to be restored and then registered with the furnace manager before its way
        // can be found. The check that follows makes sure that this worked.
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", cabin);
        fish.CheckInitial(cabin);
        Assert.True(IsCabinOffered());
        fish.AddProgress(cabin, 1000);
        var arrived = false;
        // The journey ends in a callback, so the loop runs until the flag is set and gives up
        // after 30 seconds.
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland", _ => arrived = true);
        game.RunUntil(() => arrived, maxSeconds: 30);
        Assert.False(IsCabinOffered());
        // Moves the clock on in one step instead of playing the time through; the second
        // afterwards lets the game take notice.
        game.Loop.Clock.Skip(3600);
        game.Seconds(1);
        Assert.True(IsCabinOffered());

        bool IsCabinOffered() => game.Get<RestWays>().Find().Any(way => way.Text == "rest.cabin");
    }

    /// <summary>The button on the map gives them the smaller dynamite, and the other one lies only in the window.</summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(2, 0, false)]
    [InlineData(0, 1, false)]
    [InlineData(1, 1, true)]
    public void Who_is_rested_and_clicks_the_energy_is_told_to_play_on_unless_dynamite_lies_there(int small, int big, bool opens)
    {
        // Only the last case opens the window, since both sizes lie there: the small one has its
        // button on the map, and the big one can be reached only through the window. With the
        // small one alone, or the big one alone, the player is told to play on.
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, 200);
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, small);
        // Set to nothing, so that a medium one from the starting inventory can't decide the
        // result.
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteMedium, 0);
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteBig, big);
        game.Seconds(1); // the buttons come back
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(1);
        Assert.Equal(opens, game.Get<PopupManager>().IsOpen<RestPopup>());
        if (!opens) Assert.Contains("Just play on.", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    /// <summary>They have just read it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_still_tired_after_the_window_is_told_in_a_word(bool hasAsked)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Both calls open the window the first time. They differ in who starts it, and each must
        // count as having read it.
        if (hasAsked) game.Get<TiredPlayer>().ShowWays(BankPopupShowSource.MapItemRemoveEnergy);
        else game.Get<TiredPlayer>().Advise(BankPopupShowSource.MapItemRemoveEnergy);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(RestPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        // The same advice again, now soon after the window was closed, must not open it a second
        // time.
        game.Get<TiredPlayer>().Advise(BankPopupShowSource.MapItemRemoveEnergy);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    /// <summary>
    /// Changes one condition at a time: a low level hides the shop despite the wish for offers, and
    /// a high level hides it without that wish. Only both together show it.
    /// </summary>
    [Theory]
    [InlineData(1, true, false)] // nobody has spoken of it yet
    [InlineData(20, false, false)]
    [InlineData(20, true, true)]
    public void Only_who_knows_the_shop_and_wants_offers_finds_the_way_there(int level, bool wantsOffers, bool isThere)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", level, wantsOffers));
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new RestPopupData(BankPopupShowSource.MapItemRemoveEnergy));
        game.Seconds(1);
        var window = Scenes.First<RestPopup>()!;
        Assert.Equal(isThere, window.ShopButton.Object.ActiveInHierarchy);
        // The text may announce a list only if there is one. ActiveSelf asks each row's button for
        // its own state, and a single active one is enough.
        Assert.Equal(window.Rows.Any(row => row.Button.Object.ActiveSelf),
            window.GrowthText.GetText().EndsWith("No need to wait for it:", StringComparison.Ordinal));
    }

    [Fact]
    public void Two_quick_clicks_on_the_energy_open_one_window()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        var energy = game.Get<EnergyArea>();
        // No frame passes between the two clicks, so the second arrives before the first window
        // has had any time to appear.
        energy.Button.Clicked.Invoke();
        energy.Button.Clicked.Invoke();
        Assert.True(game.Get<PopupManager>().IsOpen<RestPopup>());
        Assert.Equal(1, game.Get<PopupManager>().GetPopupCount());
        Assert.Empty(game.Errors);
    }
}
