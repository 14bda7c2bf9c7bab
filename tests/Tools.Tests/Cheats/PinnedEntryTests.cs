/*
 * Checks entries pinned to the screen: what is typed or chosen in a panel must reach its entry and
 * outlast the refreshing of its widgets, and the panels must fit the window. Pin does the opening
 * for all tests but the one about the window, which makes its panels from the template. Panel and
 * CheatList share the same entry object, so a test can choose in the panel and read or set the
 * argument on the entry. Pin expects exactly one panel on the screen, so an earlier one has to be
 * destroyed before it is called again.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Tools.Cheats.Access;
using BrindleCove.Tools.Cheats.Entries.Economy;
using BrindleCove.Tools.Cheats.Overlay;
using BrindleCove.Tools.Cheats.Overlay.Widgets;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>An entry that stays on the screen while one plays.</summary>
public sealed class PinnedEntryTests
{
    [Fact]
    public void Who_types_into_a_pinned_entry_goes_on_when_its_lists_change()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        var panel = Pin(game, "story quest");
        panel.Object.GetBelow<InputField>()!.Focus();
        panel.Object.GetBelow<InputField>()!.ChooseAll();
        game.Loop.Type("1137"); // of another island, whose quests are listed now
        game.Seconds(0.2f);
        // Backspace turns "1137" into "113", and the 8 makes it "1138". If the new lists took the
        // focus or moved the caret, another text would come out.
        game.Press(Key.Backspace);
        game.Loop.Type("8");
        game.Seconds(0.2f);
        Assert.Equal("1138", panel.Object.GetBelow<InputField>()!.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pinned_entry_that_follows_the_game_can_be_clicked()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        // With AutoRefresh on, the panel keeps being refreshed, and the tap below must still reach
        // its button.
        Pin(game, "player prefs").AutoRefresh.IsOn = true;
        game.Seconds(0.5f);
        var copied = new List<string>();
        // The entry's output is caught from the log, so the handler has to be there before the
        // tap.
        App.LogMessage += line => copied.Add(line.Text);
        game.Tap("Print and Copy All");
        Assert.Contains(copied, text => text.Contains("WispUniqueIdentifier", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>It writes its own lists anew all the time.</summary>
    [Fact]
    public void A_pinned_entry_that_follows_the_game_leaves_others_alone()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        Pin(game, "story quest").AutoRefresh.IsOn = true;
        game.Press(Key.F1);
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!;
        popup.ShownItems.Single(item => item.Label.Text == "Level").Button.Clicked.Invoke();
        game.Frames(2);
        var field = popup.CheatView.Object.GetBelow<InputField>()!;
        field.Focus();
        // With everything selected, "12" replaces the old number instead of being added to it. The
        // half second after the typing gives the pinned entry time to refresh while this field has
        // the focus.
        field.ChooseAll();
        game.Loop.Type("12");
        game.Seconds(0.5f);
        Assert.Equal("12", field.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pinned_entry_does_what_is_chosen_there()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        var panel = Pin(game, "clear map");
        // The choice is made on the widget alone, so the cleared map shows that it has reached the
        // entry.
        panel.Object.GetBelow<CheatArgumentViewOptions>()!.Options[^1].IsOn = true;
        game.Tap("Apply");
        var items = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values;
        Assert.DoesNotContain(items, item => item.ItemType.IsBasicMapItem());
        Assert.Empty(game.Errors);
    }

    /// <summary>Else a choice would be seen, and something else changed.</summary>
    [Fact]
    public void A_pinned_entry_changes_the_goods_that_are_chosen_there()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        var panel = Pin(game, "resource item");
        var goods = game.Get<CheatList>().GetCheatList().OfType<CheatResourceItem>().Single();
        // The category comes first, as it decides which items can be chosen next.
        Choose("Category", "Farm");
        Choose("Item", "80-Wheat");
        goods.SetIntArgument("Value", 7);
        game.Tap("Apply");
        // The number in front of the name "80-Wheat" is the one by which the goods are counted.
        Assert.Equal(7, game.Count(80));
        Assert.Empty(game.Errors);

        // Finds the widget by the bare name of the argument and the entry's own list by the
        // prefixed one. Both have the same order, so the place of a text among the entry's options
        // is also that of its toggle. An option that isn't listed has the index -1 and ends the
        // test with an exception.
        void Choose(string list, string option)
        {
            var lists = new List<CheatArgumentViewOptions>();
            panel.Object.GetAll(lists, below: true);
            var choice = (CheatArgumentDropdown)goods.argumentDictionary[CheatArgumentHelper.PREFIX_DROPDOWN + list];
            lists.Single(view => view.Object.Name == list).Options[choice.Options.ToList().IndexOf(option)].IsOn = true;
            game.Seconds(0.2f);
        }
    }

    [Fact]
    public void A_pinned_entry_finds_what_one_types()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        var panel = Type("resource item", "wheat");
        Assert.Equal("80-Wheat", game.Get<CheatList>().GetCheatList().OfType<CheatResourceItem>().Single().GetDropdownArgument("Item"));
        // Pin accepts only a single panel, so this one must go before the next is pinned.
        panel.Object.Destroy();

        // The name is left two letters short, so the full one can only come from the search.
        panel = Type("user settings", "RewardedAdsEnabl");
        Assert.Equal("RewardedAdsEnabled", panel.Object.GetBelow<CheatArgumentViewInfo>()!.Label!.Text);
        Assert.Empty(game.Errors);

        CheatGUIView Type(string entry, string text)
        {
            var pinned = Pin(game, entry);
            pinned.Object.GetBelow<InputField>()!.Focus();
            game.Loop.Type(text);
            game.Seconds(1);
            // The field must still hold the whole text after the search has changed the widgets
            // around it.
            Assert.Equal(text, pinned.Object.GetBelow<InputField>()!.Text);
            return pinned;
        }
    }

    [Fact]
    public void However_narrow_the_window_is_all_pinned_entries_lie_in_it()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        BaseCheat[] entries =
            [game.Cheat<CheatScores>(), game.Cheat<CheatLevel>(), game.Cheat<CheatPowerUp>(), game.Cheat<CheatInventory>()];
        foreach (var entry in entries)
            CheatTemplates.Pinned.Create(game.Get<PopupManager>().DefaultCanvas).SetCheatInstance(entry);
        // At 1920 the four panels have four different left edges and stand side by side. At 1440
        // there are only three, so two panels share one, and none may begin outside the window.
        foreach (var (width, places) in new[] { (1920, 4), (1440, 3) })
        {
            game.Loop.Window.Resize(new(width, 1080));
            game.Frames(3);
            var left = Scenes.All<CheatGUIView>().Select(panel => UIUtils.GetWorldRect(panel.Rect()).X).ToList();
            Assert.Equal((4, places), (left.Count, left.Distinct().Count()));
            Assert.All(left, x => Assert.InRange(x, 0, width));
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// FloatButton pins the entry that the popup shows, so the typed name has to bring up the
    /// wanted one first. The half second lets the search get there.
    /// </summary>
    private static CheatGUIView Pin(TestGame game, string entry)
    {
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type(entry);
        game.Seconds(0.5f);
        game.Tap("FloatButton");
        game.Seconds(1);
        return Scenes.All<CheatGUIView>().Single();
    }
}
