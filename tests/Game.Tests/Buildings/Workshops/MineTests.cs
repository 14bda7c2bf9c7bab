/*
 * Checks how finds wait in a mine, how they reach the player's stock, and when a tool is used up.
 * Finds lie in WaitingClaimsRewards of the mine's model; tests mostly put them there by hand
 * instead of mining, fetch them through IMineManager, the call over the mine or a tap, and then
 * compare that list with the inventory. The call over a mine isn't taken for granted after such an
 * addition, so tests that press or compare calls refresh them first. Except in the test of a
 * closed mine, MendAll comes before the mine is used.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class MineTests
{
    /// <summary>A new version asks for a higher level, or the player has never had it yet. They see it at each start.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mine_is_noted_as_closed_once_and_only_if_something_waited_there(bool isUsed)
    {
        // A level of 999 is out of the player's reach, so the mine counts as closed although it
        // may hold finds.
        using var trade = new TradeGame(content =>
            content.ChangeTable("MineBuildings", table => table["MineBuildings"]![0]!["UnlockLevel"] = 999));
        var (mine, mines) = (trade.Whole.ItemOf(MapItemType.MineBuilding).Definition, trade.Get<IMineManager>());
        var finds = mines.GetMineModel(mine)!.WaitingClaimsRewards;
        if (isUsed) finds.Add(new(0, [new(ExchangeType.ResourceItem, TradeGame.Wheat, 2)]));
        // Added only after the game has started, so that records from the start itself don't
        // count.
        var log = RecordingLogger.Add(isMain: false);
        // Two rounds stand for two starts. If 2 wheat wait, the first pays them into the stock and
        // logs it; the second finds the list empty and must log nothing more.
        for (var start = 0; start < 2; start++) mines.CheckInitial(mine);
        Assert.Equal((0, TradeGame.Stock + (isUsed ? 2 : 0)), (finds.Count, trade.Whole.Count(TradeGame.Wheat))); // nothing is lost
        Assert.Equal(isUsed ? 1 : 0,
            log.Records.Count(record => record.Kind == LogTypes.Action && record.Id == LogConstants.BUILDING_LVL_CHANGE_PAYOUT));
    }

    [Fact]
    public void A_call_over_a_mine_counts_as_a_tap_on_it()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (mine, calls) = (trade.Whole.ItemOf(MapItemType.MineBuilding), trade.Get<MineCollectUIHandler>());
        var find = new MineSlotReward(0, [new(ExchangeType.Score, ScoreType.Coin, 2)]);
        var finds = trade.Get<IMineManager>().GetMineModel(mine.Definition)!.WaitingClaimsRewards;
        finds.Add(find);
        calls.RefreshAllProductUIsOfMapItem(mine.Definition);
        // Leads the player to the mine with an arrow. Waiting until it is shown gives its absence
        // at the end a meaning.
        trade.Get<ITaskHintHelper>().ShowMapItem(MapItemType.MineBuilding, null);
        trade.Whole.RunUntil(() => trade.Whole.IsShown("ArrowButton"));

        // A mine in the lock bin takes no taps, and the call over it must obey the same lock: the
        // first press leaves the find where it is, and the press after the release fetches it.
        var locked = trade.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin();
        locked.Add(mine); // as before a scene
        calls.GetCollectUI(mine, find)!.Button.OnSubmit();
        Assert.Single(finds);
        locked.Remove(mine);
        calls.GetCollectUI(mine, find)!.Button.OnSubmit();
        trade.Whole.Seconds(1);
        Assert.Empty(finds);
        Assert.False(trade.Whole.IsShown("ArrowButton")); // whoever was led there has arrived
    }

    [Fact]
    public void What_stays_in_a_mine_keeps_its_call_when_the_rest_is_fetched()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (mine, mines, calls) =
            (trade.Whole.ItemOf(MapItemType.MineBuilding), trade.Get<IMineManager>(), trade.Get<MineCollectUIHandler>());
        var coins = new ExchangeData(ExchangeType.Score, ScoreType.Coin, 2);
        MineSlotReward[] finds = [new(0, [coins]), new(1, [coins])];
        mines.GetMineModel(mine.Definition)!.WaitingClaimsRewards.AddRange(finds);
        calls.RefreshAllProductUIsOfMapItem(mine.Definition);
        // Kept from before the claim, so that the comparison below shows the call to be the same
        // one and not a new one drawn in its place.
        var staying = calls.GetCollectUI(mine, finds[0]);
        Assert.True(mines.TryClaimSlotRewards(mine.Definition, finds[1], out _));
        // Without this, two missing calls would be equal and the next check would pass with
        // nothing on the map.
        Assert.NotNull(staying);
        Assert.Equal((staying, null), (calls.GetCollectUI(mine, finds[0]), calls.GetCollectUI(mine, finds[1])));
    }

    [Fact]
    public void Finds_for_which_the_storage_has_no_room_stay_in_the_mine()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var (mine, mines, storage) =
            (trade.Whole.ItemOf(MapItemType.MineBuilding), trade.Get<IMineManager>(), trade.Get<MainInventoryCapacityController>());
        var coins = new ExchangeData(ExchangeType.Score, ScoreType.Coin, 2);
        // The order matters: the wheat that finds no room lies between two finds of coins, which
        // need none.
        MineSlotReward[] finds = [new(0, [coins]), new(1, [new(ExchangeType.ResourceItem, TradeGame.Wheat, 2)]), new(2, [coins])];
        var waiting = mines.GetMineModel(mine.Definition)!.WaitingClaimsRewards;
        waiting.AddRange(finds);
        storage.SetCapacity(1);
        Assert.False(mines.TryClaimAllRewards(mine, out var reason, _ => { }));
        Assert.Equal((ClaimMineRewardFailReason.CannotCommit, TradeGame.Stock), (reason, trade.Whole.Count(TradeGame.Wheat)));
        // Only the last find has gone. Claiming is expected to start at the end of the list, take
        // the coins of slot 2, stop at the wheat and leave the coins of slot 0 untouched.
        Assert.Equal(finds[..2], waiting);

        // With room again, the next call fetches the two finds left. The wheat arrives exactly
        // once, as the stock plus 2.
        storage.SetCapacity(1_000_000);
        Assert.True(mines.TryClaimAllRewards(mine, out _, _ => { }));
        Assert.Equal((0, TradeGame.Stock + 2), (waiting.Count, trade.Whole.Count(TradeGame.Wheat)));
    }

    /// <summary>
    /// One case succeeds and two are refused, once for want of a tool and once for the level. A
    /// refusal must change neither the inventory nor the mine.
    /// </summary>
    [Theory]
    [InlineData(1, 1, StartMineFailReason.None)]
    [InlineData(0, 1, StartMineFailReason.NotEnoughMineEquipment)]
    [InlineData(1, 999, StartMineFailReason.MineEquipmentLock)]
    public void A_tool_is_used_up_only_if_it_finds_something(int held, int unlockLevel, StartMineFailReason reason)
    {
        const int Lamp = 1680;
        using var trade = new TradeGame();
        trade.MendAll();
        trade.Set(ExchangeType.ResourceItem, Lamp, held);
        var (mine, mines) = (trade.Whole.ItemOf(MapItemType.MineBuilding).Definition, trade.Get<IMineManager>());
        var shipped = mines.GetMineBuildingInfo(mine).MineEquipmentInfos.Find(tool => tool.Type == Lamp)!;
        // Built anew with the slots from the table, so that the unlock level can vary per case
        // without changing the mine's own entry.
        var lamp = new MineEquipmentInfo { Type = Lamp, UnlockLevel = unlockLevel, MineEquipmentSlots = shipped.MineEquipmentSlots };
        var isStarted = reason == StartMineFailReason.None;
        // The tuple is evaluated from left to right, so found already holds the reason from the
        // call when it is read.
        Assert.Equal((isStarted, reason), (mines.TryStartMining(mine, lamp, out var found), found));
        // After a start the one lamp is gone and each of its slots has left a find. Otherwise the
        // number held stays as it was and no find appears.
        Assert.Equal((isStarted ? 0 : held, isStarted ? lamp.MineEquipmentSlots.Count : 0),
            (trade.Whole.Count(Lamp), mines.GetMineModel(mine)!.WaitingClaimsRewards.Count));
    }

    [Fact]
    public void A_lesson_can_keep_the_choice_of_tools_open()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        trade.Get<PopupManager>().Queue(new MinePopupData(trade.Whole.ItemOf(MapItemType.MineBuilding)));
        trade.Whole.Seconds(1);
        var popup = trade.Get<PopupManager>().GetActivePopup<MinePopup>()!;
        // Anything in this bin keeps the window open, against Escape and against the button that
        // leads away. The entry must be removed under the same key before Escape works again.
        popup.CloseLockBin.Add("lesson");
        trade.Whole.Press(Key.Escape);
        trade.Whole.TapIn(nameof(MinePopup), "FindToolButton");
        Assert.False(popup.IsClosing);
        popup.CloseLockBin.Remove("lesson");
        trade.Whole.Press(Key.Escape);
        Assert.True(popup.IsClosing);
    }

    [Fact]
    public void Money_from_a_mine_rises_there_as_all_that_is_earned_in_passing()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var mine = trade.Whole.ItemOf(MapItemType.MineBuilding);
        trade.Get<IMineManager>().GetMineModel(mine.Definition)!.WaitingClaimsRewards
            .Add(new(0, [new(ExchangeType.Score, ScoreType.Coin, 2)]));
        // Stands for a successful touch on the mine, without a finger or a camera that has to find
        // it.
        trade.Get<SignalBus>().Fire(new MapItemTouchSuccessSignal(mine));
        // Checked this early because the picture is still on its way; later there might be no
        // tween left to tell apart.
        trade.Whole.Seconds(0.1f);
        Assert.Single(Scenes.All<EarnedTween>());
        Assert.Empty(Scenes.All<MineClaimRewardTween>());
    }

    [Fact]
    public void A_double_click_fetches_the_finds_and_doesnt_open_the_choice_of_tools()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        var mine = trade.Whole.ItemOf(MapItemType.MineBuilding);
        var finds = trade.Get<IMineManager>().GetMineModel(mine.Definition)!.WaitingClaimsRewards;
        finds.Add(new(0, [new(ExchangeType.Score, ScoreType.Coin, 2)]));
        // Brings the mine into view, since the taps below go to its place on the screen.
        trade.LookAt(mine.Definition);
        // Each pair is the pause before a tap and whether the window is open after it. The first
        // tap fetches the find, the second comes 0.2 seconds later and still belongs to the double
        // click, and the third, after a full second, is a new tap that opens the window.
        foreach (var (secondsBefore, isOpen) in ((float, bool)[])[(1, false), (0.2f, false), (1, true)])
        {
            trade.Whole.Seconds(secondsBefore);
            trade.Whole.Loop.Finger.Tap(trade.Whole.PlaceOnMap(mine.Definition.Id!));
            trade.Whole.Frames(3);
            Assert.Equal((0, isOpen), (finds.Count, trade.Get<PopupManager>().IsOpen<MinePopup>()));
        }
    }

    [Fact]
    public void Whoever_has_no_tool_for_the_mine_is_led_to_one()
    {
        using var trade = new TradeGame();
        trade.MendAll();
        // Both tools are set to 0, because with either of them in stock the player wouldn't need
        // to be led anywhere.
        foreach (var tool in (int[])[1670, 1680]) trade.Set(ExchangeType.ResourceItem, tool, 0);
        trade.Get<PopupManager>().Queue(new MinePopupData(trade.Whole.ItemOf(MapItemType.MineBuilding)));
        trade.Whole.Seconds(1);
        trade.Whole.TapIn(nameof(MinePopup), "FindButton");
        trade.Whole.Seconds(1);
        Assert.False(trade.Whole.IsShown(nameof(MinePopup)));
        // Either kind of help will do, a guide or a tooltip, as long as the player isn't left with
        // nothing once the window has closed.
        Assert.True(trade.Get<IGuideManager>().IsAnyGuideActive() || trade.Get<TooltipComponent>().IsShowing);
        Assert.Empty(trade.Whole.Errors);
    }
}
