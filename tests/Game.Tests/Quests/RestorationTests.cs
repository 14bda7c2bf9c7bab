/*
 * Mends a ruined bridge through its window, the quest panel and direct manager calls, and checks
 * that goods, stage, look and rewards agree. The first step costs 4 wood and 2 rope, plus coins if
 * the game is made with a toll, and brings 5 coins; the second costs 6 wood and brings a gem.
 * Goods can be handed over piece by piece before a step is built, and tests that do so without
 * opening the window first call AddMapItemRestorationModelIfNotExists. Looks and rewards follow
 * over later frames, so tests move time on with Frames, Seconds or RunUntil before they check
 * them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Quests;

public sealed class RestorationTests
{
    /// <summary>
    /// The amount of 0 sets no limit: handing this over gives as much wood as there is, up to what
    /// the step still needs. Of 5 pieces 4 go in and 1 stays; of 3 all go in.
    /// </summary>
    private static readonly ExchangeData Wood = new(ExchangeType.ResourceItem, QuestGame.Wood, 0);

    [Fact]
    public void A_ruin_is_mended_in_its_window_step_by_step()
    {
        using var game = new QuestGame();
        var (coins, gems) = (game.Coins, game.Gems);
        game.Give(QuestGame.Wood, 10);
        game.OpenRuin();
        Assert.DoesNotContain(game.Get<HudController>().ShownAreas, area => area is EnergyArea); // it costs none

        game.TapIn("Requirement", "Button"); // hands the wood over
        game.Give(QuestGame.Rope, 2);
        // Only the wood has moved, 10 less 4. The rope stays in stock until the step is built.
        Assert.Equal((6, 2), (game.Count(QuestGame.Wood), game.Count(QuestGame.Rope)));
        game.Tap("RestoreButton");
        game.Frames(2);
        Assert.Equal((6, 0), (game.Count(QuestGame.Wood), game.Count(QuestGame.Rope)));
        // The floating text names what is paid now, the 2 rope; the wood was paid when it was
        // handed over.
        Assert.Contains(Scenes.All<FloatingExchangeTween>(), paid => paid.Text.Text == "-2");
        // One step is not enough to cross: the cell opens only after the last one.
        Assert.Equal((1, false), (game.Restorations.GetRestorationStage(game.Ruin), game.IsWalkable(11, 13)));

        game.Seconds(0.5f);
        // Enter does the work of the restore button here. The 6 wood left pay for the last step,
        // after which the window closes by itself.
        game.Press(Key.Enter);
        game.RunUntil(() => !game.IsShown("RestorationPopup"));
        Assert.True(game.Restorations.IsRestorationFinished(game.Ruin));
        Assert.Equal(0, game.Count(QuestGame.Wood));
        // The stage and the payment already stand when the window has closed, but the path, the
        // look and the rewards come later, so each is waited for.
        game.RunUntil(() => game.IsWalkable(11, 13));
        game.RunUntil(() => game.RuinOnMap.StageRoots[2].ActiveSelf);
        game.RunUntil(() => (game.Coins, game.Gems) == (coins + 5, gems + 1));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_bridge_that_the_story_hides_while_it_changes_comes_back_mended()
    {
        using var game = new QuestGame();
        game.MendBridge();
        var bridge = game.RuinOnMap;
        // Waits until the old look is playing its exit, so that hiding the bridge interrupts the
        // change halfway.
        game.RunUntil(() => bridge.StageRoots[0].Get<StatePlayer>()!.Current().Name == "RestorableHide");
        bridge.Object.SetActive(false);
        game.Seconds(2);
        bridge.Object.SetActive(true);
        // Index 0 is the ruin, 1 the bridge after one step and 2 the whole one. Only the last may
        // be left on, with no rise still marked as running.
        Assert.Equal([false, false, true], bridge.StageRoots.Select(look => look.ActiveSelf));
        Assert.False(RestorableItemBehaviour.IsRisingIn(bridge));
    }

    /// <summary>The second one asks for less: its window ends above the place where the button was.</summary>
    [Fact]
    public void A_double_click_builds_one_step_only_and_means_nothing_else()
    {
        using var game = new QuestGame(toll: 100);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 100);
        game.Give(QuestGame.Wood, 4);
        game.Give(QuestGame.Rope, 2);
        game.OpenRuin();
        // Measured before the first tap, because the window changes its size once the step is
        // built and both taps must hit the same spot on the screen.
        var button = UIUtils.GetWorldRect(Scenes.All<RestorationPopup>().Single().RestoreButton.Rect());
        for (var click = 0; click < 2; click++) game.Loop.Finger.Tap(button.Position + (button.Size * new Vector2(0.5f, 0.3f)));
        // Single also proves that the window already shows the second step, whose only row is
        // wood; the first step has three rows with the toll.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.All<PartialProgressRequiredItem>().Single().Parts.HintButton.Rect()));
        game.Give(QuestGame.Wood, 6);
        // The 6 wood are there now, but a tap this soon after the first step must still be
        // ignored, so the stage stays at 1.
        game.Tap("RestoreButton");
        game.Seconds(1);
        Assert.Equal((1, true), (game.Restorations.GetRestorationStage(game.Ruin), game.IsShown("RestorationPopup")));

        // The same tap with the same goods counts once a second has passed.
        game.Tap("RestoreButton");
        game.RunUntil(() => game.Restorations.IsRestorationFinished(game.Ruin));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_handed_over_to_the_last_piece_can_be_built_with()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 4);
        game.OpenRuin();
        game.TapIn("Requirement", "Button");
        Assert.Equal(0, game.Count(QuestGame.Wood));
        game.Give(QuestGame.Rope, 2);
        // Neither place holds the full price: the 4 wood are in the ruin and the 2 rope in stock.
        // Green shows that the two are added up.
        Assert.Equal(ButtonColor.Green, Scenes.All<RestorationPopup>().Single().RestoreButton.Face().Color);
        // One button does the rest
        Assert.All(Scenes.All<PartialProgressRequiredItem>(), row => Assert.False(row.Parts.UseButton.Object.ActiveInHierarchy));
    }

    [Fact]
    public void Money_that_was_given_shows_as_given()
    {
        using var game = new QuestGame(toll: 100);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 564);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, new ExchangeData(ExchangeType.Score, ScoreType.Coin, 100));
        // The toll is taken at the moment of giving: 564 less 100.
        Assert.Equal(464, game.Coins);
        game.OpenRuin();
        // A row that is paid in full shows the tick in place of the amount.
        var row = Scenes.All<PartialProgressRequiredItem>().Single(row => row.GetExchangeData().Type == ExchangeType.Score);
        Assert.Equal((true, false), (row.Parts.ReadyIcon.Object.ActiveSelf, row.Parts.AmountText.Object.ActiveSelf));
    }

    [Fact]
    public void What_gems_can_buy_is_offered_and_the_step_done_with_it()
    {
        using var game = new QuestGame();
        // The player has gems but no goods at all, which is what turns the button into an offer to
        // buy.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        game.OpenRuin();
        Assert.Equal("Buy the rest", Scenes.All<RestorationPopup>().Single().RestoreButton.Face().Label.Text);
        game.Tap("RestoreButton");
        game.RunUntil(() => game.IsShown("BuyMissingItemsPopup"));
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<BuyMissingItemsPopup>()!.BuyMissingItems();
        // Checked without letting a frame pass: the purchase itself also builds the step, with no
        // second tap on the restore button.
        Assert.Equal(1, game.Restorations.GetRestorationStage(game.Ruin));
        game.Seconds(1);
        // The next step lacks wood, too
        Assert.Equal("Buy the rest", Scenes.All<RestorationPopup>().Single().RestoreButton.Face().Label.Text);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(1, "magnifier", true)]
    [InlineData(2, "coins short", false)] // on the way to the market
    public void Whoever_builds_too_early_hears_what_is_in_the_way(int rope, string said, bool staysOpen)
    {
        using var game = new QuestGame(toll: 900_000);
        // With offers off, lacking coins leads to a spoken hint instead of the bank.
        game.Get<GemOffers>().AreOn = false;
        game.Give(QuestGame.Wood, 4);
        // One rope leaves goods missing, so the hint points into the window, which stays open. Two
        // rope leave only the coins missing, and the window closes.
        game.Give(QuestGame.Rope, rope);
        game.OpenRuin();
        game.Tap("RestoreButton");
        game.Seconds(1);
        Assert.Contains(said, game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        // A failed attempt costs nothing: the 4 wood are still in stock in both cases.
        Assert.Equal((staysOpen, 4), (game.IsShown("RestorationPopup"), game.Count(QuestGame.Wood)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_lacks_money_gets_to_the_bank_and_gems_are_accounted_for()
    {
        using var game = new QuestGame(toll: 900_000);
        // Has to listen before the purchase, since the test reads the records that the purchase
        // writes.
        var log = RecordingLogger.Add(isMain: false);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 100);
        game.OpenRuin();
        var rows = Scenes.All<PartialProgressRequiredItem>().ToList();
        // Confirms the purchase on the row itself, which skips the question that a tap would bring
        // up first.
        rows.Single(row => row.GetExchangeData().SubType == QuestGame.Rope).OnGemSpendConfirmed();
        var bought = log.Records.Where(record => record.Kind == LogTypes.Diff && record.Extra?.ContainsKey("SubItemID") == true).ToList();
        // Needed beside the next check, because Assert.All passes on an empty list.
        Assert.NotEmpty(bought);
        Assert.All(bought, record => Assert.Equal("7", record.Extra!["SubItemID"]));

        var coins = rows.Single(row => row.GetExchangeData().Type == ExchangeType.Score);
        // The hint button of the coin row leads to the bank, and the restoration window has to
        // make way for it.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(coins.Parts.HintButton.Rect()));
        game.Seconds(1);
        Assert.True(game.IsShown("BankPopup"));
        Assert.False(game.IsShown("RestorationPopup"));
        Assert.Empty(game.Errors);
    }

    /// <summary>As the window of the building does.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_panel_of_a_quest_sends_nobody_to_buy_coins_who_wants_no_offers(bool wantsOffers)
    {
        using var game = new QuestGame(toll: 900_000);
        game.Get<GemOffers>().AreOn = wantsOffers;
        game.TapTitleAway();
        game.ReportPine(2);
        // The quest of the bridge enters the list only after the pine is reported, and its details
        // are opened once the list has stopped moving.
        game.RunUntil(() => game.List.GetQuestAreaItem(QuestGame.Bridge) != null && !game.List.IsAnyAnimationPlaying());
        game.List.ShowDetails(game.Quests.GetStoryQuestModel(QuestGame.Bridge)!);
        game.Seconds(1);
        // The toll is the last ingredient of the step, so the last row is the one for coins.
        game.List.Details.Panel.Parts.TaskIngredientItems[^1].GuideButton.Clicked.Invoke();
        game.Seconds(1);
        Assert.Equal(wantsOffers, game.IsShown("BankPopup"));
        // Exactly one of the two happens: the bank opens, or the hint says that coins are short.
        Assert.Equal(!wantsOffers, game.Get<TooltipComponent>().Text.Text.Contains("coins short", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_makers_get_what_a_step_lacks_for_nothing(bool isStaff)
    {
        using var game = new QuestGame(isStaff: isStaff);
        // Switched on for both cases, so the button must depend on the player being staff and not
        // on the view alone.
        game.Get<CheatAccessController>().EnableStaffView(true);
        game.Give(QuestGame.Wood, 1);
        game.OpenRuin();
        Assert.Equal(isStaff, Scenes.All<StaffButton>().Any(button => button.Object.ActiveInHierarchy));
        if (!isStaff) return;
        game.TapIn("RestorationPopup", "StaffButton");
        // The button fills the gap and does not add a whole price: 1 wood becomes 4, not 5, and
        // the missing 2 rope are added.
        Assert.Equal((4, 2), (game.Count(QuestGame.Wood), game.Count(QuestGame.Rope)));
        game.Tap("RestoreButton");
        game.Frames(2);
        Assert.Equal(1, game.Restorations.GetRestorationStage(game.Ruin));
    }

    [Fact]
    public void What_was_handed_over_survives_the_end_of_the_game()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 5);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        // Saved after the wood was handed over, so stock and progress have to come back as a pair:
        // 1 piece kept and 4 in the ruin.
        game.Save();
        game.Kill();
        Assert.Equal(1, game.Count(QuestGame.Wood));
        Assert.Equal(4, game.Restorations.GetPartialProgressModel(game.Ruin)!.GetFilledValue(ExchangeType.ResourceItem, QuestGame.Wood));
    }

    [Fact]
    public void What_was_handed_over_comes_back_when_a_newer_version_asks_for_something_else()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        Assert.Equal(0, game.Count(QuestGame.Wood));

        game.Restorations.GetRestorableBuildingInfo(game.Ruin)!.RestorationRequirements[0].Ingredients =
            [new(ExchangeType.ResourceItem, QuestGame.Rope, 2)];
        // No other manager call follows the change, so the mismatch is noticed on this request:
        // the 3 wood go back to the stock and a model asking for 2 rope takes the old one's place.
        // Counting the wood before this call would still give 0.
        var asked = game.Restorations.GetPartialProgressModel(game.Ruin)!;
        Assert.Equal((3, 2), (game.Count(QuestGame.Wood), asked.GetCap(ExchangeType.ResourceItem, QuestGame.Rope)));

        game.Give(QuestGame.Rope, 2);
        // The returned wood plays no part any more; the 2 rope alone pay for the step.
        game.FinishStep();
        Assert.Equal(1, game.Restorations.GetRestorationStage(game.Ruin));
    }

    [Fact]
    public void Rows_that_only_changed_places_take_nothing_back()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        var before = game.Restorations.GetPartialProgressModel(game.Ruin);

        game.Restorations.GetRestorableBuildingInfo(game.Ruin)!.RestorationRequirements[0].Ingredients.Reverse();
        // Same is stricter than comparing contents: a model that was rebuilt with equal values
        // would fail, and the wood would have been given back on the way.
        Assert.Same(before, game.Restorations.GetPartialProgressModel(game.Ruin));
        Assert.Equal(0, game.Count(QuestGame.Wood));
    }

    [Fact]
    public void What_was_handed_over_stays_when_a_wind_makes_energy_cheaper()
    {
        using var game = new QuestGame();
        var energy = new ExchangeData(ExchangeType.Score, ScoreType.Energy, 10);
        // Added before the model is made, so that energy belongs to the price from the start and
        // only the buff changes it afterwards.
        game.Restorations.GetRestorableBuildingInfo(game.Ruin)!.RestorationRequirements[0].Ingredients.Add(energy);
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        game.Get<IBuffManager>().AddBuff("DecreaseEnergyRequirement", new(), 0.5f);
        var asked = game.Restorations.GetPartialProgressModel(game.Ruin)!;
        // The buff of 0.5 brings the energy from 10 to 5. A lower amount of the same ingredient is
        // no new price list, so the 3 wood stay in the ruin instead of returning to the stock.
        Assert.Equal((0, 5), (game.Count(QuestGame.Wood), asked.GetCap(energy.Type, energy.SubType)));
    }

    [Fact]
    public void A_building_has_one_look_at_a_time_however_quickly_it_is_mended()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 10);
        game.Give(QuestGame.Rope, 2);
        game.FinishStep();
        // Short enough that the second step begins soon after the first, when two changes of look
        // could overlap.
        game.Seconds(0.2f);
        game.FinishStep();
        // Forty checks a tenth of a second apart cover four seconds; a moment with two looks or
        // none fails.
        for (var i = 0; i < 40; i++)
        {
            Assert.Single(game.RuinOnMap.StageRoots, look => look.ActiveSelf);
            game.Seconds(0.1f);
        }
        Assert.True(game.RuinOnMap.StageRoots[2].ActiveSelf);
        Assert.False(RestorableItemBehaviour.IsRisingIn(game.RuinOnMap));
    }

    [Fact]
    public void What_becomes_a_ruin_again_is_one_at_once_and_nobody_seems_to_mend_it()
    {
        using var game = new QuestGame();
        game.MendBridge();
        game.RunUntil(() => game.RuinOnMap.StageRoots[2].ActiveSelf);
        // Lets the mending end completely before the subscription, so that a late signal from it
        // is not counted.
        game.Seconds(3);
        var mended = 0;
        game.Get<SignalBus>().Subscribe<RestorationAnimationFinishedSignal>(_ => mended++);

        game.Restorations.ResetRestoration(game.Ruin);
        // Read without a frame in between: the reset sets the look within the call, with no
        // animation.
        Assert.Equal([true, false, false], game.RuinOnMap.StageRoots.Select(look => look.ActiveSelf));
        Assert.False(RestorableItemBehaviour.IsRisingIn(game.RuinOnMap));
        game.Seconds(3);
        Assert.Equal(0, mended);

        // Mending once more shows that the reset left nothing behind that blocks a second
        // restoration.
        game.MendBridge();
        game.RunUntil(() => game.RuinOnMap.StageRoots[2].ActiveSelf);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(60)]
    public void A_step_is_paid_and_rewarded_once_whenever_the_game_is_killed(int framesAfterIt)
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 4);
        game.Give(QuestGame.Rope, 2);
        // Gives the game a state from before the step to fall back on if the step itself was not
        // saved in time.
        game.Save();
        var coins = game.Coins;
        game.FinishStep();
        game.Frames(framesAfterIt);
        game.Kill();
        // Time for a reward that is still owed, or wrongly paid twice, to arrive before the coins
        // are counted.
        game.Seconds(3);

        var isDone = game.Restorations.GetRestorationStage(game.Ruin) == 1;
        // Either state is accepted, but no mixture: goods gone and 5 coins more, or 4 wood and 2
        // rope back with the old coins. Which one appears may depend on the frame of the kill.
        Assert.Equal(isDone ? (0, 0, coins + 5) : (4, 2, coins), (game.Count(QuestGame.Wood), game.Count(QuestGame.Rope), game.Coins));
    }

    [Fact]
    public void Ending_a_restoration_by_itself_pays_only_for_what_was_left()
    {
        using var game = new QuestGame();
        var (coins, gems) = (game.Coins, game.Gems);
        game.Give(QuestGame.Wood, 4);
        game.Give(QuestGame.Rope, 2);
        game.FinishStep();
        game.Restorations.AutoCompleteRestoration(game.Ruin.MapIndex, game.Ruin);
        game.Seconds(4);
        // The first step has already brought the 5 coins, so ending the rest may add only the gem;
        // paying for the whole building would give 10 coins.
        Assert.Equal((coins + 5, gems + 1), (game.Coins, game.Gems));
        Assert.True(game.Restorations.IsRestorationFinished(game.Ruin));
    }

    [Fact]
    public void What_was_handed_over_to_a_ruin_comes_back_if_it_is_mended_by_itself()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        Assert.Equal(0, game.Count(QuestGame.Wood));
        // The second call finds the building whole and must not return the wood again, which would
        // make 6.
        for (var i = 0; i < 2; i++) game.Restorations.AutoCompleteRestoration(game.Ruin.MapIndex, game.Ruin);
        Assert.Equal(3, game.Count(QuestGame.Wood));
    }

    [Fact]
    public void Help_with_a_step_counts_what_was_handed_over()
    {
        using var game = new QuestGame();
        game.Give(QuestGame.Wood, 3);
        game.Restorations.AddMapItemRestorationModelIfNotExists(game.Ruin);
        game.Restorations.PartialGiveIngredients(game.Ruin, Wood);
        game.Restorations.AddNeededResourceToRestore(game.Ruin, game.Restorations.GetPartialProgressModel(game.Ruin), 0);
        // Of the 4 wood 3 are already in the ruin, so 1 is added; of the rope nothing was given,
        // so all 2 are.
        Assert.Equal((1, 2), (game.Count(QuestGame.Wood), game.Count(QuestGame.Rope)));
    }

    [Fact]
    public void Buildings_sleep_when_they_are_whole_and_also_if_they_never_were_ruins()
    {
        using var game = new QuestGame();
        var neverARuin = NewSleeper(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(12, 8))!);
        var bridge = NewSleeper(game.RuinOnMap);
        // The sleeper says yes in both cases, so it is the unfinished restoration that keeps the
        // bridge awake.
        Assert.Equal((true, false), (neverARuin.SleepObject.ActiveSelf, bridge.SleepObject.ActiveSelf));

        game.MendBridge();
        bridge.RefreshView();
        Assert.True(bridge.SleepObject.ActiveSelf);

        foreach (var isSeen in new[] { false, true }) // the story hides it for a while
        {
            bridge.Object.SetActive(isSeen);
            // Puts the dreams out first, so that only the reaction to the signal can bring them
            // back. A hidden building must not react.
            bridge.SetActiveSleepObject(false);
            game.Get<SignalBus>().Fire(new RestorationFinishedSignal(game.Ruin, 1));
            Assert.Equal(isSeen, bridge.SleepObject.ActiveSelf);
        }
    }

    /// <summary>
    /// The order matters: the object for the dreams and the injected services have to be in place
    /// before Init, and the test reads the resulting state straight after it.
    /// </summary>
    private static Sleeper NewSleeper(MapItem item)
    {
        var sleeper = item.AddBehaviour<Sleeper>();
        sleeper.SleepObject = new("Dreams");
        Contexts.Of(SceneNames.Main).Inject(sleeper);
        sleeper.Init();
        return sleeper;
    }

    /// <summary>A building that never has anything to do.</summary>
    private sealed class Sleeper : BuildingSleepItemBehaviour
    {
        /// <summary>
        /// Passes on the building named in the signal, so that the end of another restoration does
        /// not refresh this one.
        /// </summary>
        protected override void RegisterEvents() =>
            Listen<RestorationFinishedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        /// <summary>
        /// Constant, so whatever still keeps a building awake in the test comes from the base
        /// class.
        /// </summary>
        protected override bool IsSleeping() => true;
    }
}
