/*
 * Tries the hands of the machine player, and the players built upon them, in running games:
 * tapping windows, following lessons, sitting at the merge table, helping animals and keeping
 * house. Tests either wait for a result with Now, or leave an action unawaited so that Stop can
 * interrupt it. Several jump to a numbered point of the game and let Beachcomber listen to the
 * story before the hands take over. What happened is read from the game's state, its signals or a
 * WeekRecord.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Thanks;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;
using BrindleCove.Tools.Bot.Hands.MergeTable;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class PlayerHandsTests
{
    /// <summary>A machine player gave up before the pottery, since the window that he had opened was still on its way.</summary>
    [Fact]
    public void They_wait_until_a_window_takes_touches()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        // Asked for straight after Show, with no frames run in between, so the hands themselves
        // have to do the waiting.
        new TestHands(game).Tap("Link").Now();
        game.RunUntil(() => game.IsShown(nameof(ThanksPopup)));
    }

    /// <summary>It tapped its own bar, and the game ended because it didn't get to see the fish.</summary>
    [Fact]
    public void They_follow_a_signpost_that_the_bar_of_the_machine_player_covers()
    {
        const int fish = 37;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(fish);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Get<CameraController>().SetPositionAndZoom(new(36, 86), 0);
        game.RunUntil(() => game.Get<TutorialHandController>().IsShown && game.Get<GuidePictures>().Signpost != null, maxSeconds: 60);
        // Makes sure that the case is really there: the topmost element at the signpost's centre
        // must belong to the machine player's own bar. Were the signpost uncovered, the last check
        // would prove nothing about getting past the bar.
        Assert.NotNull(EventSystem.TopUiAt(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center)?.GetAbove<AutoPlayArea>());
        Assert.True(new LessonReader(new TestHands(game)).TryFollow().Now());
    }

    /// <summary>Else the player's own next press of that key would mean nothing.</summary>
    [Fact]
    public void Whoever_is_stopped_lets_go_of_everything()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        var hands = new GameHands();
        // Left unawaited on purpose, so that Stop comes while the press is still under way.
        _ = hands.Press(Key.Escape).AsTask();
        hands.Stop();
        game.Frames(3);
        Assert.False(Input.KeyHeld(Key.Escape));
    }

    /// <summary>Else it would count what its player earns later.</summary>
    [Fact]
    public void Whoever_is_stopped_at_the_merge_table_notes_nothing_more()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (hands, week) = (new GameHands(), new WeekRecord());
        _ = new TablePlayer(hands, isCareless: false).Sit(week).AsTask();
        // At least one draw must have been noted before the stop, as a record that had not begun
        // would also stay unchanged.
        game.RunUntil(() => week.Draws > 0, maxSeconds: 120);
        hands.Stop();
        game.Seconds(5);
        var coins = week.Coins;
        // These five coins come from outside the table. A record that still listened would rise by
        // 5 over the number read just before.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Coin, 5), LogConstants.CHEAT_APPLY);
        Assert.Equal(coins, week.Coins);
    }

    /// <summary>Where there is a mouse, a key only shows the price at first.</summary>
    [Fact]
    public void They_help_an_animal_with_their_first_click()
    {
        const int hurtFox = 2106;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(hurtFox);
        new Beachcomber(game).ListenToStory();
        // Reports a mouse, since the summary's case only arises where there is one.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        var (openedAt, helpedAt) = (0d, 0d);
        // Later windows overwrite openedAt, so the time is measured from the last window that
        // began to show before the help.
        game.Get<SignalBus>().Subscribe<PopupShowStartedSignal>(() => openedAt = Time.RealNow);
        game.Get<SignalBus>().Subscribe<EncounterCompletedSignal>(() => helpedAt = Time.RealNow);
        var player = new MachinePlayer(new TestHands(game));
        for (var turns = 0; helpedAt == 0 && turns < 100; turns++) player.DoNextThing().Now();
        // If nobody is helped within 100 turns, helpedAt stays 0, the difference can't reach 0.1
        // and the test fails here as well.
        Assert.InRange(helpedAt - openedAt, 0.1, 4);
    }

    [Fact]
    public void They_lay_as_many_beds_as_players_may()
    {
        using var game = new FarmGame(island => island.With(MapItemType.FarmPost, "Main", 15, 80));
        game.Give(ExchangeType.Score, ScoreType.Coin, 10_000);
        // With all limits at 5 and plenty of coins, it is the limit and not the purse that ends
        // the laying.
        game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main").Limits.ForEach(limit => limit.Limit = 5);
        var household = new MachinePlayer(new TestHands(game.Whole)).Household;
        // The two calls run from left to right: the first must lay something, and the second must
        // find that no further bed is allowed.
        Assert.Equal((true, false), (household.LayBed(_ => true).Now(), household.LayBed(_ => true).Now()));
        Assert.Equal(5, game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Count(item => item.Definition.ItemType == MapItemType.FarmBuilding));
    }

    /// <summary>Nobody buys eggs but customers, and the beds wait until there is room again.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void They_find_room_in_a_storage_that_is_full_of_eggs(int wheat)
    {
        const int BetterMill = 2013, Egg = 140, Wheat = 80;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(BetterMill);
        new Beachcomber(game).ListenToStory();
        var (storage, inventory) = (game.Get<IInventoryCapacityController>(), game.Get<InventoryManager>());
        // Emptying all goods that take room makes the filling exact: wheat plus (Capacity - wheat)
        // eggs is Capacity, whether the case starts with 0 or 1 wheat.
        foreach (var goods in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Where(goods => goods.Category.TakesRoom()))
            inventory.SetValue(ExchangeType.ResourceItem, goods.Type, 0);
        inventory.SetValue(ExchangeType.ResourceItem, Wheat, wheat);
        inventory.SetValue(ExchangeType.ResourceItem, Egg, storage.Capacity - wheat);
        var (player, refusals) = (new MachinePlayer(new TestHands(game)), 0);
        game.Get<SignalBus>().Subscribe<InventoryCapacitySurpassForbiddenSignal>(() => refusals++);
        player.Household.Provide(Wheat, wheat + 1).Now(); // it stands ripe in the beds
        // The turn is played first, as the items are evaluated in order; only then are the storage
        // and the refusals read. The refusals cover the call to Provide as well.
        Assert.Equal((Turn.Worked, false, 0), (player.DoNextThing().Now(), storage.IsFull, refusals));

        const int Plank = 60;
        inventory.SetValue(ExchangeType.ResourceItem, Wheat, 2);
        // The planks alone now equal the capacity, but they are reserved. Room has to come from
        // other goods, so wheat falls from 2 to 1 while the planks stay as they are.
        inventory.SetValue(ExchangeType.ResourceItem, Plank, storage.Capacity);
        player.Around.Reserved.Add(Plank);
        Assert.Equal((true, 1, storage.Capacity), (player.Household.MakeRoom().Now(), game.Count(Wheat), game.Count(Plank)));
    }
}
