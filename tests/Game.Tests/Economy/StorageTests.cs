/*
 * Covers the storage from its rules to its window. The rules are tested in an EconomyGame with
 * little content: what counts as full, which claims are refused, when more room is offered and how
 * a sale survives a kill. The window is tested in a TestGame, where goods are tapped, counted and
 * sold, with short waits between the steps because panels open and close over time. TakeBread and
 * the two sources at the top stand for the claims that several tests make.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>The storage holds 75; planks and bread take room, wood doesn't.</summary>
public sealed class StorageTests
{
    /// <summary>
    /// The source decides whether room matters: a harvest is refused when the storage is full,
    /// while a claim from the other source passes in the same state.
    /// </summary>
    private static readonly ExchangeSource Farm = new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT);
    private static readonly ExchangeSource Gift = new(0, 0);

    /// <summary>
    /// Ten goods are claimed each time, yet only the present filling counts: at 74 they pass,
    /// though that makes 84, and at 75 they are refused. Beyond the limit wood still passes because
    /// it takes no room, and so does bread that is a gift.
    /// </summary>
    [Theory]
    [InlineData(74, EconomyGame.Bread, true, true)]
    [InlineData(75, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Wood, true, true)]
    [InlineData(80, EconomyGame.Bread, false, true)]
    public void A_claim_passes_until_the_storage_is_full(int stored, int item, bool isFarm, bool passes)
    {
        using var game = new EconomyGame().Start();
        // Planks and the 20 loaves together make up the wanted filling; for 74 that is 54 planks.
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, stored - 20);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 20);
        // Far more wood than the storage could hold. If it counted, even the first case would be
        // refused.
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 500);
        var refusals = 0;
        game.Signals.Subscribe<InventoryCapacitySurpassForbiddenSignal>(() => refusals++);

        var checker = game.Get<InventoryCapacityCheckerManager>();
        Assert.Equal(passes,
            checker.CanCommit(new ExchangeData(ExchangeType.ResourceItem, item, 10), isFarm ? Farm : Gift, notifyFails: true));
        // A refusal must be announced exactly once, and a claim that passes not at all.
        Assert.Equal(passes ? 0 : 1, refusals);
    }

    /// <summary>As a quest does that ends behind the window.</summary>
    [Fact]
    public void The_next_size_can_be_had_as_soon_as_the_player_gets_to_its_level()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        var button = Scenes.First<InventoryPopup>()!.UpgradeButton.Face();
        Assert.Equal(ButtonColor.Grey, button.Color);
        // One level is enough here, and the colour is checked without a frame in between, so the
        // open window has to react to the gain itself.
        game.GainLevel();
        Assert.Equal(ButtonColor.Green, button.Color);
    }

    /// <summary>A touch beside its panel closes it; the next one on the goods must open it again.</summary>
    [Fact]
    public void Goods_tell_of_themselves_at_the_first_tap()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        var popup = Scenes.First<InventoryPopup>()!;
        var goods = Scenes.First<InventoryItemView>()!;
        Tap(goods.Button);
        Assert.Same(goods, Panel());
        // The title belongs to the window but not to the panel, so this counts as a touch beside
        // it.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.Frame().Title.RectTransform));
        game.Seconds(0.5f);
        Assert.Null(Panel());
        // Calls the finger directly and doesn't wait, so the tap that follows comes at once and
        // the two make a double click. It has to open the panel once and not close it again.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)goods.Button.Transform));
        Tap(goods.Button); // a double click
        Assert.Same(goods, Panel());
        // After a pause, a single tap on the same goods closes their panel.
        Tap(goods.Button);
        Assert.Null(Panel());

        Tap(goods.Button);
        var place = UIUtils.GetWorldRectCenter((RectTransform)goods.Button.Transform);
        // The press closes the open panel, and since the finger moves on before it lets go, no
        // click follows that could open it again.
        game.Loop.Finger.Drag(place, place + new Vector2(0, 14)); // the mouse slips: that is no click
        game.Seconds(0.5f);
        Assert.Null(Panel());
        Tap(goods.Button);
        Assert.Same(goods, Panel());
        // Picks a tab that isn't chosen, as only a real change of tab shows whether the panel goes
        // with it.
        var tab = popup.Tabs.Chosen == 0 ? 1 : 0;
        var tabs = new List<Toggle>();
        popup.Tabs.Object.GetAll(tabs, below: true);
        Tap(tabs[tab]);
        Assert.Equal((tab, null), (popup.Tabs.Chosen, Panel()));
        Assert.Empty(game.Errors);

        // Waits half a second after the tap, which sets it apart from the next one. Two of these
        // in a row are two clicks, not a double click.
        void Tap(Component thing)
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)thing.Transform));
            game.Seconds(0.5f);
        }

        // Goods open either the panel for selling or the one that only informs. This returns the
        // goods of whichever is open, or null if neither is.
        InventoryItemView? Panel() => popup.InventorySellItem.Cell ?? popup.InventoryItemInfo.Cell;
    }

    /// <summary>
    /// Fills the storage with one of everything that isn't hidden, walks through all the tabs and
    /// collects what they list.
    /// </summary>
    [Fact]
    public void Whatever_can_be_sold_stands_behind_one_tab()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var goods = game.Get<ResourceItemManager>().GetAllResourceItemInfos()
            .Where(info => info.Category != ResourceItemCategory.Hidden).ToList();
        foreach (var info in goods) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 1);
        var listed = new List<ResourceItemInfo>();
        foreach (var category in InventoryPopup.Categories)
        {
            game.Get<PopupManager>().Show(new InventoryPopupData(category));
            game.Seconds(1);
            // Copies the entries now, because the window is closed before the next tab is shown.
            listed.AddRange(Scenes.First<InventoryPopup>()!.ScrollView.Items);
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
        }

        // Without sellable goods the next check would pass with nothing to compare.
        Assert.Contains(goods, info => info.IsSellable);
        Assert.Empty(goods.Where(info => info.IsSellable).Except(listed));
        // The other half of the rule: nothing may stand behind two tabs, whether it can be sold or
        // not.
        Assert.Distinct(listed);
    }

    [Fact]
    public void Goods_that_the_wheel_moves_tell_no_more_of_themselves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // One of each special item, so that the tab has goods to show and to tap.
        foreach (var info in game.Get<ResourceItemManager>().GetResourceItemInfoByCategory(ResourceItemCategory.Special))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 1);
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Special));
        game.Seconds(1);
        var goods = Scenes.First<InventoryItemView>()!;
        var (place, popup) = (UIUtils.GetWorldRectCenter(goods.RectTransform), Scenes.First<InventoryPopup>()!);
        game.Loop.Finger.Tap(place);
        game.Seconds(0.5f);
        Assert.Same(goods, popup.InventoryItemInfo.Cell);
        // A short turn that leaves the goods in view. The panel must close because they have
        // moved, not because they are gone.
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, -0.5f), place)); // it can still be seen
        game.Frames(2);
        Assert.Null(popup.InventoryItemInfo.Cell);
    }

    [Fact]
    public void The_storage_says_that_it_is_full_only_while_it_is()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (storage, goods) = (game.Get<IInventoryCapacityController>(), game.Get<ResourceItemManager>()
            .GetResourceItemInfoByCategory(ResourceItemCategory.Crafted).First(info => info.IsSellable).Type);
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Crafted));
        game.Seconds(1);
        var popup = Scenes.First<InventoryPopup>()!;
        // Goes from full to nearly empty and back to full, so a colour that is set once and never
        // reset is found out, and so is one that can't return.
        foreach (var isFull in new[] { true, false, true })
        {
            // Exactly the capacity already counts as full; one more isn't needed.
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, isFull ? storage.Capacity : 1);
            game.Seconds(0.5f);
            Assert.Equal(isFull, popup.SellText.Color != popup.SellTextColorNormal);
        }

        // The goods stay as they are and only the storage grows, so the colour has to follow the
        // capacity as well as the contents.
        game.Get<IInventoryStageManager>().SetStage(2);
        game.Seconds(0.5f);
        Assert.Equal(popup.SellTextColorNormal, popup.SellText.Color);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void What_goods_are_for_can_be_read_without_a_magnifier(string language)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var texts = game.Get<LocalizationManager>();
        texts.ChangeLanguage(language);
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        // One text field is used for all goods. Its size and style are those of the real panel, so
        // each description is measured where the player would read it.
        var description = Scenes.First<InventoryPopup>()!.InventorySellItem.ItemDescription;
        Assert.All(game.Get<ResourceItemManager>().GetAllResourceItemInfos(), goods =>
        {
            description.Text = texts.GetLocalizedString(goods.InfoTranslationKey);
            // The drawn size falls below the style's when a text has to shrink to fit. Equality
            // means that the description fits at full size in this language.
            Assert.Equal(description.Style.Size, description.DrawnFontSize);
        });
    }

    [Fact]
    public void Goods_that_the_content_has_lost_take_no_room()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 3);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        // An item without a number for its name, written straight into the saved data as if the
        // content had once known it.
        game.Get<DataManager>().GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.ResourceItem["rope"] = 2;
        game.Close();
        // The new content knows only item 1011, the planks. Of 3 loaves, 4 planks and 2 ropes,
        // just the 4 may count.
        game.With("ResourceItems", """{"ResourceItemInfos":[{"Type":1011,"Category":"Crafted"}]}""").Start();
        Assert.Equal(4, game.Get<IInventoryCapacityController>().FilledCapacity);
    }

    /// <summary>
    /// Five refusals bring only a tooltip, and the sixth brings the offer. After that one more try
    /// is enough to see it again, but once two minutes have gone by without any, the counting
    /// starts anew.
    /// </summary>
    [Fact]
    public void Whoever_keeps_trying_is_offered_more_room()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 75);
        var tooltip = game.Get<TooltipComponent>();
        for (var i = 0; i < 5; i++)
        {
            Refuse();
            Assert.Equal((true, false), (tooltip.IsShowing, game.Popup != null));
            // Waits for the tooltip to go, so that the next refusal has to show it again and can't
            // pass on the old one.
            game.Game.RunUntil(() => !tooltip.IsShowing);
        }
        Refuse();
        var offer = Assert.IsType<InventoryPreUpgradePopupData>(game.Popup);
        // The offer carries the price along: two parts, coins and planks.
        Assert.Equal(2, offer.RequiredItems.Count);

        game.Get<PopupManager>().HideActivePopup();
        game.Game.Seconds(1);
        Refuse();
        Assert.NotNull(game.Popup);
        game.Get<PopupManager>().HideActivePopup();
        // Just over two minutes without a try, after which a single refusal must not bring the
        // offer.
        game.Game.Seconds(121);
        Refuse();
        Assert.Null(game.Popup);

        void Refuse() => Assert.False(TakeBread(game));
    }

    /// <summary>
    /// In the first case the storage already has the last stage. In the second there is a larger
    /// one, but it unlocks only at level 2.
    /// </summary>
    [Theory]
    [InlineData(2, 1)] // the largest
    [InlineData(1, 2)] // the next one needs a higher level
    public void Whoever_can_have_no_more_room_is_offered_none(int stage, int levelOfLargest)
    {
        using var game = new EconomyGame().With("InventoryStageInfos", $$"""
            {"InventoryStageInfos":[{"Stage":1,"Capacity":75},{"Stage":2,"Capacity":100,"UnlockLevel":{{levelOfLargest}}}]}
            """).Start();
        game.Get<IInventoryStageManager>().SetStage(stage);
        // Fills the storage at either stage, as 100 is the limit of the larger and beyond that of
        // the smaller.
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 100);
        // Eight tries are more than the six that would bring the offer if there were one to make.
        for (var i = 0; i < 8; i++)
        {
            Assert.False(TakeBread(game));
            Assert.Equal("tooltip.inventory.full", game.Get<TooltipComponent>().Text.Text.Trim());
            game.Game.Seconds(2.8f);
        }

        Assert.Null(game.Popup);
    }

    /// <summary>
    /// The storage is full all the time, so only the lesson decides. The game starts within one,
    /// and the two signals end it and begin it again; each answer must follow at once.
    /// </summary>
    [Fact]
    public void There_is_room_while_a_lesson_lasts()
    {
        using var game = new EconomyGame { IsInLesson = true }.Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 75);
        bool HasRoom() => game.Get<InventoryCapacityCheckerManager>()
            .CanCommit(new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Bread, 1), Farm, true);
        Assert.True(HasRoom());
        game.Signals.Fire(new TutorialStepEndedSignal(null!));
        Assert.False(HasRoom());
        game.Signals.Fire(new TutorialStepStartedSignal(null!));
        Assert.True(HasRoom());
    }

    [Fact]
    public void Whoever_lets_go_of_a_button_sells_as_many_as_they_have_counted()
    {
        const int wheat = 80;
        using var game = TestGame.Start(options => options.Island = "Base");
        // The panel begins at half of what is there, here 200, so the first tap makes it 201.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, wheat, 400);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        game.Tap($"Goods_{wheat}");
        game.Seconds(1);
        var panel = Scenes.First<InventorySellItem>()!;
        var button = UIUtils.GetWorldRectCenter(panel.IncreaseButton.Rect());
        game.Loop.Finger.Tap(button);
        Assert.Equal("201", panel.ItemAmountText.Text);
        // Held for a moment but too briefly for the counting to run on, so it adds exactly one.
        game.Loop.Finger.Hold(button, 0.3f); // a slow click is one, too
        Assert.Equal("202", panel.ItemAmountText.Text);

        // Held long enough for the number to run on by itself. It is read just before the release,
        // which must not count as one more click.
        game.Loop.Finger.Press(button);
        game.Seconds(1.2f);
        var counted = panel.ItemAmountText.Text;
        game.Loop.Finger.Release();
        game.Frames(2);
        Assert.Equal(counted, panel.ItemAmountText.Text);
    }

    /// <summary>People go on clearing behind the window.</summary>
    [Fact]
    public void Whoever_counts_goods_to_sell_isnt_disturbed_by_others_that_come()
    {
        const int wheat = 80, carrot = 100, wood = 10;
        using var game = TestGame.Start(options => options.Island = "Base");
        var inventory = game.Get<InventoryManager>();
        // Nine of each: the panel starts at 5, and the tap on the button below makes it 6.
        foreach (var goods in (int[])[wheat, carrot]) inventory.SetValue(ExchangeType.ResourceItem, goods, 9);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        game.Tap($"Goods_{wheat}");
        game.Seconds(1);
        var panel = Scenes.First<InventorySellItem>()!;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(panel.IncreaseButton.Rect()));
        // Wood doesn't show behind this tab and carrots do. Neither may close the panel or set the
        // counted number back.
        foreach (var goods in (int[])[wood, carrot])
        {
            inventory.SetValue(ExchangeType.ResourceItem, goods, 700);
            game.Seconds(0.5f);
            Assert.Equal((true, "6"), (panel.Object.ActiveInHierarchy, panel.ItemAmountText.Text));
        }

        // The list behind the panel must have been brought up to date all the same.
        Assert.Equal("700", Scenes.All<InventoryItemView>().Single(view => view.Info.Type == carrot).AmountText.Text);
        // Three are left where six were counted, so the sale can't stand any more and the panel
        // closes.
        inventory.SetValue(ExchangeType.ResourceItem, wheat, 3); // what was counted isn't there any more
        game.Seconds(0.5f);
        Assert.False(panel.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Escape_closes_the_sale_before_the_storage()
    {
        const int wheat = 80;
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, wheat, 9);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        // The panel is still hidden at this point, so inactive objects have to be searched too.
        var panel = Scenes.First<InventorySellItem>(inactive: true)!;
        // The second round shows that Escape leaves nothing behind that would swallow the next
        // click on the same goods.
        for (var times = 0; times < 2; times++) // the same goods can be clicked again at once
        {
            game.Tap($"Goods_{wheat}");
            game.Seconds(1);
            Assert.True(panel.Object.ActiveInHierarchy);
            game.Press(Key.Escape);
            game.Seconds(1);
            // The first Escape takes only the panel away, and the window has to stay.
            Assert.Equal((false, true), (panel.Object.ActiveInHierarchy, game.IsShown(nameof(InventoryPopup))));
        }

        // With no panel open, the same key now closes the window itself.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(InventoryPopup)));
    }

    /// <summary>Beside some goods it stands out of the window, where a second click still reaches it.</summary>
    [Fact]
    public void A_double_click_on_the_way_to_goods_leads_there_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Several goods are tried because the button's place depends on where they stand in the
        // list, and only beside some does it lie outside the window.
        var goods = game.Get<ResourceItemManager>().GetResourceItemInfoByCategory(ResourceItemCategory.Farm).Take(6).ToList();
        foreach (var info in goods) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 9);
        foreach (var info in goods)
        {
            game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
            game.Seconds(1);
            game.Tap($"Goods_{info.Type}");
            game.Seconds(1);
            var way = UIUtils.GetWorldRectCenter((RectTransform)Scenes.First<InventoryPopup>()!.InventorySellItem.HintButton.Transform);
            // Two taps with no time between them, the second perhaps on a window that is already
            // closing. Neither may cause an error.
            game.Loop.Finger.Tap(way);
            game.Loop.Finger.Tap(way);
            game.Seconds(1);
            // Clears away whatever the way has opened, so each item starts from the same state.
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_on_the_sale_leaves_the_goods_behind_the_button_alone()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var goods = game.Get<ResourceItemManager>().GetResourceItemInfoByCategory(ResourceItemCategory.Farm).Where(info => info.IsSellable)
            .Select(info => info.Type).ToList();
        // Everything sellable is there in some number, so that goods lie behind the button and
        // could catch the second tap.
        foreach (var item in goods) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, 9);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        game.Tap($"Goods_{goods[0]}");
        game.Seconds(1);
        var panel = Scenes.First<InventorySellItem>()!;
        var button = UIUtils.GetWorldRectCenter(panel.SellButton.Rect());
        game.Loop.Finger.Tap(button);
        game.Loop.Finger.Tap(button);
        game.Seconds(1);
        // Of nine the panel offers five, so four remain. If the second tap sold again there would
        // be fewer, and if it reached the goods behind, a panel would be open.
        Assert.Equal(4, game.Count(goods[0]));
        Assert.False(panel.Object.ActiveInHierarchy);
    }

    /// <summary>
    /// Seven are in the storage. Four loaves at 3 coins bring 12; eight are more than there are and
    /// -1 is no amount, so in both cases nothing is sold and nothing paid.
    /// </summary>
    [Theory]
    [InlineData(EconomyGame.Bread, 4, 4, 12)]
    [InlineData(EconomyGame.Bread, 8, 0, 0)]
    [InlineData(EconomyGame.Bread, -1, 0, 0)]
    [InlineData(80, 3, 3, 6)]
    public void Goods_are_sold_for_coins_that_no_kill_can_take(int item, int amount, int sold, int coins)
    {
        using var game = new EconomyGame().With("ResourceItems", """
            {"ResourceItemInfos":[{"Type":1012,"Category":"Farm","CoinValue":3},{"Type":80,"Category":"Farm","CoinValue":9}]}
            """).Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        game.Set(ExchangeType.ResourceItem, item, 7);
        // Null means that nothing was sold. Otherwise the goods are gone at once, while the coins
        // are only promised: the inventory still shows 0.
        var promised = game.Get<GoodsSale>().Sell(game.Get<ResourceItemManager>().GetResourceItemInfo(item), amount);
        Assert.Equal((coins, 0, 7 - sold), (promised?.ExchangeData.Value ?? 0, game.Coins, game.Count(ExchangeType.ResourceItem, item)));

        game.Save();
        // The game is killed before the coins have arrived. The next start has to pay them out of
        // what was saved, exactly once, and must not bring the goods back.
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal((coins, 7 - sold), (game.Coins, game.Count(ExchangeType.ResourceItem, item)));
    }

    /// <summary>
    /// Only asks whether a loaf from the farm would be let in and stores none, so the filling stays
    /// the same however often it is called. With notifyFails each refusal is also shown to the
    /// player.
    /// </summary>
    private static bool TakeBread(EconomyGame game) => game.Get<InventoryCapacityCheckerManager>()
        .CanCommit(new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Bread, 1), Farm, notifyFails: true);
}
