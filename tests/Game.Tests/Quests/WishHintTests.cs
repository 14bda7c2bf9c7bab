/*
 * Checks where the hints of side quests, here called wishes, lead the player, and when a wish
 * counts as fulfilled. Each test starts a game of its own, taps the title away and takes the
 * wishes from IMapSideQuestManager. It then changes the map or its items and follows a hint,
 * touches an item or starts the game again. What is expected is read from the guides, the tooltip
 * or the wish model.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Quests;

/// <summary>The way to what a wish asks for.</summary>
public sealed class WishHintTests
{
    /// <summary>
    /// Its map has the SunFountain and the goods 1320, on which the tests below depend.
    /// </summary>
    private const string Island = "GardensOfGold";

    /// <summary>
    /// The popup is opened by code, but the wish in it is chosen by a tap. That tap must both close
    /// the popup and start a guide.
    /// </summary>
    [Fact]
    public void A_tap_on_a_wish_leads_to_what_it_asks_for()
    {
        using var game = TestGame.Start(options => options.Island = Island);
        game.TapTitleAway();
        game.Seconds(3);
        game.Get<PopupManager>().Show(new MapSideQuestsPopupData(game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!));
        game.Seconds(1);
        game.TapIn(nameof(MapSideQuestsPopup), "MapSideQuestItem");
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<IGuideManager>().IsAnyGuideActive()); // the gate comes first
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The den's only shells wait for its story, and whoever came before there were wishes has cleared what else is within reach. At home
    /// or on the island of an event there is more, but none of that counts.
    /// </summary>
    [Theory]
    [InlineData(3101, "BramsDen", 4)]
    [InlineData(3201, "GlimmerLake", 1)]
    public void No_wish_sends_the_player_to_another_island(int quest, string island, int islandOfEvent)
    {
        // The start is moved to the moment at which the event of the given island begins, so the
        // search for a hint has that island to reckon with as well.
        using var game = TestGame.Start(options => (options.IsStaff, options.Later) = (true, IslandTime.SecondsTo(islandOfEvent)));
        game.JumpTo(quest);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        Assert.Equal(island, game.Get<MapLoadManager>().GetActiveMapIndex());
        var wishes = game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!;
        // Only what the first task of the first wish asks for is cleared away below. The other
        // wishes keep their items.
        var toClear = wishes.MapSideQuestModels[0].TaskModels[0].TaskInfo;
        foreach (var item in game.Get<MapItemSearcher>().FindAllMapItemsInMap(island, toClear.ItemType(), toClear.SubType()).OpenItems)
            game.Get<IMapPlacementDataManager>().RemoveMapItem(item);
        // Following a hint closes the popup, so it is opened anew for each wish, and ElementAt(i)
        // picks the line that belongs to this round.
        for (var i = 0; i < wishes.MapSideQuestModels.Count; i++)
        {
            game.Get<PopupManager>().Show(new MapSideQuestsPopupData(wishes));
            game.Seconds(1);
            Scenes.All<MapSideQuestItem>().ElementAt(i).Line.OnSubmit();
            // This names the island a hint would send the player to. It is read straight after the
            // tap, before another frame can change it.
            Assert.Equal("", game.Get<GuideManager>().GetPreSelectMapIndex());
            game.Seconds(1);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Golden pears grow again. The den's crates don't, and shells from elsewhere never count there.</summary>
    [Theory]
    [InlineData("BramsDen", 810, true)]
    [InlineData("BramsDen", 810, false, TaskType.HaveResourceItem)] // they may bring it from elsewhere
    [InlineData(Island, 1320, false)]
    public void A_wish_for_what_was_fetched_before_there_were_wishes_comes_true_unless_more_grows(
        string island, int goods, bool isGranted, TaskType type = TaskType.CollectResourceItem)
    {
        // The table is changed in the content of this game alone. With the default type AskFor
        // writes back what was there, so only the second case plays with another kind of task.
        using var game = TestGame.Start(options => (options.Island, options.Content) =
            (island, content => content.ChangeTable("MapSideQuests", AskFor)));
        game.TapTitleAway();
        Assert.False(FindWish().IsCompleted);
        // ToList takes a copy first, for erasing may change the very items that are being gone
        // through.
        foreach (var source in game.Get<ResourceItemSearcher>().FindAllMapItemsInMap(island, goods).OpenItems.ToList())
            game.Get<ItemRemoval>().EraseMapData(source);
        Assert.False(game.Get<ResourceItemSearcher>().FindAllMapItemsInMap(island, goods).Found);
        // The wish is judged anew at the next start. For the crates (810) collecting is then
        // granted and having is not, and the pears (1320) can still grow, so that wish stays open.
        game.CloseFor(60);
        game.Seconds(3);
        Assert.Equal(isGranted, FindWish().IsCompleted);
        // Even where one wish has come true, the others must not be carried along with it.
        Assert.False(game.Get<IMapSideQuestManager>().IsCurrentMapSideQuestsCompleted());
        Assert.Empty(game.Errors);

        // Asks the game anew at each call, so after the restart it sees the model of the new start
        // and not an old one. Single fails if no wish, or more than one, asks for these goods.
        MapSideQuestModel FindWish() => game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!.MapSideQuestModels
            .Single(wish => wish.TaskModels.Any(task => task.TaskInfo.Goods() == goods));

        // Looks only at the first task of each wish and changes nothing but its type, so the goods
        // and the amount stay as they are.
        void AskFor(JsonNode table)
        {
            foreach (var map in table["MapSideQuests"]!.AsArray())
                foreach (var wish in map!["MapSideQuestInfos"]!.AsArray())
                    if ((string?)wish!["Tasks"]![0]!["Type"] == nameof(TaskType.CollectResourceItem))
                        wish["Tasks"]![0]!["Type"] = type.ToString();
        }
    }

    /// <summary>It stands there in the open: nobody may say that it hides in the fog.</summary>
    [Fact]
    public void Who_shall_only_touch_a_mended_building_is_led_there()
    {
        // Without the fog the fountain can be reached, so a hint that still speaks of fog would be
        // wrong.
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Island, content => content.LiftFog(Island)));
        game.TapTitleAway();
        game.Seconds(3);
        var fountain = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "SunFountain").Definition;
        game.Get<IRestorationManager>().AutoCompleteRestoration(Island, fountain);
        game.Seconds(3);
        var wishes = game.Get<IMapSideQuestManager>();
        var task = wishes.GetCurrentMapSideQuestsModel()!.MapSideQuestModels.SelectMany(wish => wish.TaskModels)
            .First(task => task.TaskInfo.Type == nameof(TaskType.InteractMapItem));
        var handler = wishes.GetTaskHandler(task.TaskInfo.Type)!;
        // A tooltip left over from before would spoil the check below, which must tell only of
        // what ShowHint does.
        game.Get<TooltipComponent>().Hide();
        handler.ShowHint(task);
        game.Seconds(3);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        // The handler must also name the fountain's own cell. If it finds none, the left-out value
        // is null and the comparison fails.
        Assert.Equal(fountain.Rect.Position, ((IMapCellHintableTask)handler).GetHintableMapCell(task)?.CellPos);
    }

    /// <summary>Whoever touches it before sees what it lacks, and hears nothing.</summary>
    [Fact]
    public void A_wish_to_listen_to_the_fountain_waits_for_its_water()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = (Island, content => content.LiftFog(Island)));
        game.TapTitleAway();
        game.Seconds(3);
        var fountain = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "SunFountain");
        // Single makes sure that just one wish begins with a touch, so the taps below can't fulfil
        // a different one unnoticed.
        var wish = game.Get<IMapSideQuestManager>().GetCurrentMapSideQuestsModel()!.MapSideQuestModels
            .Single(wish => wish.TaskModels[0].TaskInfo.IsOf(TaskType.InteractMapItem));
        game.Get<ItemTaps>().Tap(fountain);
        Assert.False(wish.IsCompleted);

        // The three checks part the causes: a tap on the ruin doesn't count, mending alone doesn't
        // count either, and only a tap on the mended fountain fulfils the wish.
        game.Get<IRestorationManager>().AutoCompleteRestoration(Island, fountain.Definition);
        game.Seconds(3);
        Assert.False(wish.IsCompleted);
        game.Get<ItemTaps>().Tap(fountain);
        Assert.True(wish.IsCompleted);
        Assert.Empty(game.Errors);
    }
}
