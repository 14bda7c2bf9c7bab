/*
 * Checks that story quests and the hints around them follow what the player does with merchants,
 * taverns, ships and wells. Each test starts its own TradeGame, which mends buildings on request
 * and lets game time pass, then acts through the managers and reads the outcome from quest models,
 * invitation chances or the open port window. The first two tests swap the shipped story for the
 * Story constant before the game starts, so quest 9001 is the one they look up. The port is mended
 * before Berths is used in them.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Invitations;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings.Trade;

/// <summary>Quests count what is done in the buildings of trade.</summary>
public sealed class TradeQuestTests
{
    /// <summary>
    /// One quest with a task for each kind of deed. KeyList and ValueList are paired by position,
    /// and the last value is itself a JSON list written as a string. Every target is 5, above the
    /// counts the tests reach, so no task is completed on the way.
    /// </summary>
    private const string Story = """
        {"StoryQuests":[{"QuestId":9001,"MapIndex":"Base","TranslationKey":"Trade","ThumbnailName":"Task_Tree","Tasks":[
        {"TaskId":1,"Type":"CompleteOrder","Target":5,"TaskParameters":{"KeyList":["MerchantType"],"ValueList":["Merchant"]}},
        {"TaskId":2,"Type":"CompleteAnyTavernOrderXTimes","Target":5,"TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["TavernBuilding","BaseTavern"]}},
        {"TaskId":3,"Type":"BuyShip","Target":5,"TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["Base","CargoPortBuilding","PortBuilding"]}},
        {"TaskId":4,"Type":"LoadBarrel","Target":5,"TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["CargoPortBuilding","PortBuilding"]}},
        {"TaskId":5,"Type":"SendShip","Target":5,"TaskParameters":{"KeyList":["MapItemType","MapItemSubType"],"ValueList":["CargoPortBuilding","PortBuilding"]}},
        {"TaskId":6,"Type":"ClaimFromClaimableBuilding","Target":5,"TaskParameters":{"KeyList":["MapIndex","MapItemSubTypeMultiple"],"ValueList":["Base","[\"WishingWell\"]"]}}
        ],"Rewards":[{"t":2,"st":1,"v":10}]}]}
        """;

    /// <summary>
    /// Zero progress is asserted first, and the merchant and tavern deeds are checked before any
    /// port deed, so a deed that raised a foreign task would show up in the middle check.
    /// </summary>
    [Fact]
    public void Each_deed_counts_once()
    {
        using var trade = new TradeGame(content => content.Add("collections", new() { ["StoryQuests"] = Story }));
        var (market, tavern, well) = (trade.Building(TradeGame.Market), trade.Building(TradeGame.Tavern), trade.Building(TradeGame.Well));
        trade.Building(TradeGame.Port);
        // Reads the models afresh at each call. The positions in the result stand for TaskId 1 to
        // 6 in the order of Story.
        int[] Progress() => [.. trade.Get<StoryQuestManager>().GetStoryQuestModel(9001)!.TaskModels.Select(task => task.Progress)];
        Assert.Equal([0, 0, 0, 0, 0, 0], Progress());

        Assert.True(trade.Get<IMerchantManager>().CompleteOrder(market, trade.Board.Orders[0], trade.Anywhere));
        // TradeGame.Building makes this first check for the merchant only, so the tavern gets its
        // own before anything is cooked.
        trade.Get<ITavernManager>().CheckInitial(tavern.MapIndex, tavern.Id!, tavern.ItemSubType);
        Assert.True(trade.Get<ITavernManager>().CookFood(tavern, 0, null, trade.Anywhere));
        Assert.Equal([1, 1, 0, 0, 0, 0], Progress());

        var (ports, ship) = (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        // The loop runs over a copy, so it does not depend on the ship's list staying unchanged
        // while its orders are completed.
        foreach (var barrel in ship.Orders.ToList()) Assert.True(ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere));
        Assert.True(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
        // LoadBarrel stands at 2 because the ship took two barrels, one count each. SendShip
        // stands at 1 although no call sends the ship: completing its last order does that.
        Assert.Equal([1, 1, 1, 2, 1, 1], Progress());
        Assert.Empty(trade.Whole.Errors);
    }

    [Fact]
    public void Nobody_is_asked_to_load_a_ship_while_all_are_at_sea()
    {
        using var trade = new TradeGame(content => content.Add("collections", new() { ["StoryQuests"] = Story }));
        trade.Building(TradeGame.Port);
        var (ports, ship, chances) =
            (trade.Get<ICargoPortManager>(), trade.Berths.Slots[0], Contexts.Of(SceneNames.Main).New<InvitationChances>());
        // The invitation carries the SendShip task of the quest, found by the name of its type, so
        // its chances depend on whether a ship can still be sent.
        var invitation = new Invitation
        {
            Task = trade.Get<StoryQuestManager>().GetStoryQuestInfo(9001)!.Tasks.Find(task => task.Type == nameof(TaskType.SendShip)),
        };
        Assert.True(ports.BuyNewVehicle(trade.Berths, ship));
        Assert.True(chances.IsOpen(invitation));
        // Loading every barrel sends the ship off. The same invitation that was open a moment ago
        // must then be closed, with nothing else changed in between.
        foreach (var barrel in ship.Orders.ToList()) Assert.True(ports.CompleteOrder(trade.Berths, ship, barrel, trade.Anywhere));
        Assert.False(chances.IsOpen(invitation));
    }

    [Fact]
    public void Whoever_is_led_to_the_port_reads_there_what_ships_bring()
    {
        using var trade = new TradeGame();
        var (port, guides, windows) = (trade.Building(TradeGame.Port), trade.Get<IGuideManager>(), trade.Get<PopupManager>());
        // The led visit comes first, so the second one also proves that the chosen resource does
        // not linger: nothing clears it here, yet the bubble must stay away.
        foreach (var isLed in (bool[])[true, false])
        {
            if (isLed) guides.SetPreSelectResourceItem(trade.Get<ICargoPortManager>().GetRewardPool(port.ItemSubType)[0].SubType);
            windows.Show(new CargoPortPopupData(port));
            trade.Whole.Seconds(1);
            var window = windows.GetActivePopup<CargoPortPopup>()!;
            Assert.Equal(isLed, window.CargoPortInfoBubble.Object.ActiveSelf);
            // The overlap matters only while the bubble is shown; for the visit without guidance
            // the condition is false at once and no rectangles are compared.
            Assert.False(isLed && UIUtils.GetWorldRect(window.CargoPortInfoBubble.Root) // they need a ship first
                .Overlaps(UIUtils.GetWorldRect(window.GetVehicles()[0].BuyShipState)));
            windows.HideActivePopups();
            // Gives the window time to close, so that the next round looks at a newly shown one.
            trade.Whole.Seconds(1);
        }

        Assert.Empty(trade.Whole.Errors);
    }
}
