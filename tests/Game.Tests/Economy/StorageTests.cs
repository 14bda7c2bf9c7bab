using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>The storage holds 75; planks and bread take room, wood doesn't.</summary>
public sealed class StorageTests
{
    private const int Reason = 210140;

    private static readonly ExchangeSource Farm = new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT);
    private static readonly ExchangeSource Gift = new(0, 0);

    [Theory]
    [InlineData(74, EconomyGame.Bread, true, true)]
    [InlineData(75, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Bread, true, false)]
    [InlineData(80, EconomyGame.Wood, true, true)]
    [InlineData(80, EconomyGame.Bread, false, true)]
    public void A_claim_passes_until_the_storage_is_full(int stored, int item, bool isFarm, bool passes)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, stored - 20);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 20);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 500);
        var refusals = 0;
        game.Signals.Subscribe<InventoryCapacitySurpassForbiddenSignal>(() => refusals++);

        var checker = game.Get<InventoryCapacityCheckerManager>();
        Assert.Equal(passes,
            checker.CanCommit(new ExchangeData(ExchangeType.ResourceItem, item, 10), isFarm ? Farm : Gift, notifyFails: true));
        Assert.Equal(passes ? 0 : 1, refusals);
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
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.Frame().Title.RectTransform));
        game.Seconds(0.5f);
        Assert.Null(Panel());
        Tap(goods.Button);
        Assert.Same(goods, Panel());
        Tap(goods.Button);
        Assert.Null(Panel());

        Tap(goods.Button);
        var place = UIUtils.GetWorldRectCenter((RectTransform)goods.Button.Transform);
        game.Loop.Finger.Drag(place, place + new Vector2(0, 14)); // the mouse slips: that is no click
        game.Seconds(0.5f);
        Assert.Null(Panel());
        Tap(goods.Button);
        Assert.Same(goods, Panel());
        var tab = popup.Tabs.Chosen == 0 ? 1 : 0;
        var tabs = new List<Toggle>();
        popup.Tabs.Object.GetAll(tabs, below: true);
        Tap(tabs[tab]);
        Assert.Equal((tab, null), (popup.Tabs.Chosen, Panel()));
        Assert.Empty(game.Errors);

        void Tap(Component thing)
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)thing.Transform));
            game.Seconds(0.5f);
        }

        InventoryItemView? Panel() => popup.InventorySellItem.Cell ?? popup.InventoryItemInfo.Cell;
    }

    [Fact]
    public void Goods_that_the_wheel_moves_tell_no_more_of_themselves()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        foreach (var info in game.Get<ResourceItemManager>().GetResourceItemInfoByCategory(ResourceItemCategory.Special))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 1);
        game.Get<PopupManager>().Show<InventoryPopup>(new InventoryPopupData(ResourceItemCategory.Special));
        game.Seconds(1);
        var goods = Scenes.First<InventoryItemView>()!;
        var (place, popup) = (UIUtils.GetWorldRectCenter(goods.RectTransform), Scenes.First<InventoryPopup>()!);
        game.Loop.Finger.Tap(place);
        game.Seconds(0.5f);
        Assert.Same(goods, popup.InventoryItemInfo.Cell);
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
        foreach (var isFull in new[] { true, false, true })
        {
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, goods, isFull ? storage.Capacity : 1);
            game.Seconds(0.5f);
            Assert.Equal(isFull, popup.SellText.Color != popup.SellTextColorNormal);
        }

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
        var description = Scenes.First<InventoryPopup>()!.InventorySellItem.ItemDescription;
        Assert.All(game.Get<ResourceItemManager>().GetAllResourceItemInfos(), goods =>
        {
            description.Text = texts.GetLocalizedString(goods.InfoTranslationKey);
            Assert.Equal(description.Style.Size, description.DrawnFontSize);
        });
    }

    [Fact]
    public void The_price_of_more_room_floats_away()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var capacity = game.Get<IInventoryCapacityController>().Capacity;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        game.Frames(2);
        Assert.True(game.Get<IInventoryCapacityController>().Capacity > capacity);
        Assert.Equal(price.Count(part => part.Type == ExchangeType.Score), Scenes.All<FloatingExchangeTween>().Count());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_notice_of_a_larger_storage_says_what_it_holds_and_goes_with_a_key()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show(new InventoryUpgradedRewardData(112));
        game.Seconds(1);
        Assert.Contains("112", Scenes.First<InventoryUpgradedRewardPopup>()!.InfoText.GetText(), StringComparison.Ordinal);
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<InventoryUpgradedRewardPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Gems_buy_the_coins_that_more_room_still_needs()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        foreach (var part in price) game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Value / 2);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Get<PopupManager>().Show(new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var capacity = game.Get<IInventoryCapacityController>().Capacity;
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.UpgradeButton.UpgradeButton.Rect()));
        game.Seconds(1);
        game.Tap("BuyMissingItemsButton");
        game.Seconds(1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 7); // it grows back, and the question stays
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.True(game.Get<IInventoryCapacityController>().Capacity > capacity);
        Assert.All(price, part => Assert.Equal(0, game.Count(part.Type, part.SubType)));
        Assert.Empty(game.Errors);
    }

    /// <summary>That is where they are earned. Only whoever wants to pay with gems is asked for them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lacks_the_coins_for_more_room_is_led_to_the_market(bool isForEnergy)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.TapTitleAway();
        var price = isForEnergy
            ? game.Get<IEnergyCapacityManager>().GetNextStageUpgradeRequirements()!
            : game.Get<InventoryUpgradeController>().GetUpgradeRequirements();
        foreach (var part in price)
            game.Get<InventoryManager>().SetValue(part.Type, part.SubType, part.Type == ExchangeType.Score ? part.Value - 7 : part.Value);
        game.Get<PopupManager>().Show(
            isForEnergy ? new EnergyCapacityUpgradePopupData(price) : new InventoryUpgradePopupData { RequiredItems = price });
        game.Seconds(1);
        var button = Scenes.First<CapacityUpgradePopup>()!.UpgradeButton.UpgradeButton;
        Assert.Equal(ButtonColor.Grey, button.Face().Color);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.StartsWith("7 coins short", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_upgrade_is_paid_in_parts_and_only_once()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 60);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        var planks = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0);
        game.Get<IInventoryCapacityController>().PartialGiveIngredients(null, planks);
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        game.Close().Start();

        var capacity = game.Get<IInventoryCapacityController>();
        var payments = game.Get<PartialProgressManager>();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 5);
        Assert.False(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        Assert.Equal((60, 5), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks)));

        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 8);
        game.Get<SignalBus>().Subscribe<InventoryUpdatedSignal>(() => // windows ask then, and would demand everything again
            Assert.Empty(payments.GetIncompleteRequirements(capacity.GetPartialProgressModel(null)!)));
        Assert.True(payments.TryGiveRemainingRequirements(capacity.GetPartialProgressModel(null)!, Reason));
        game.Get<InventoryUpgradeController>().UpgradeInventory();
        Assert.Equal((10, 2, 100), (game.Coins, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks), capacity.Capacity));
        Assert.False(game.Get<InventoryUpgradeController>().CanUpgradeInventory());
    }

    [Fact]
    public void When_something_else_is_asked_for_the_parts_come_back()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        game.Get<IInventoryCapacityController>()
            .PartialGiveIngredients(null, new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0));
        game.Close();

        game.With("InventoryStageInfos", """{"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1012,"v":3}]}]}""").Start();
        var model = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(4, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        Assert.Equal(3, model.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));

        game.Save();
        game.Kill().Start();
        model = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(4, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
        Assert.Equal(3, model.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
    }

    /// <summary>The staff's tools change the stage, too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_size_has_another_price(bool isPaid)
    {
        using var game = new EconomyGame().With("InventoryStageInfos", """
            {"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1011,"v":10}]},
            {"Stage":2,"Capacity":100,"UpgradeRequirements":[{"t":3,"st":1012,"v":3}]},{"Stage":3,"Capacity":120}]}
            """).Start();
        var capacity = game.Get<IInventoryCapacityController>();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        capacity.PartialGiveIngredients(null, new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Planks, 0));
        if (isPaid) game.Get<InventoryUpgradeController>().UpgradeInventory();
        else game.Get<IInventoryStageManager>().SetStage(2);
        Assert.Equal(3, capacity.GetPartialProgressModel(null)!.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
        game.Save();
        game.Kill().Start();
        Assert.Equal(3, game.Get<IInventoryCapacityController>()
            .GetPartialProgressModel(null)!.GetCap(ExchangeType.ResourceItem, EconomyGame.Bread));
        Assert.Equal(0, game.Count(ExchangeType.ResourceItem, EconomyGame.Planks));
    }

    [Theory]
    [InlineData(0, 75)]
    [InlineData(3, 100)]
    public void Whoever_has_a_size_that_the_content_has_lost_gets_the_nearest(int saved, int capacity)
    {
        using var game = new EconomyGame().Start();
        game.Get<DataManager>().GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.Stage = saved;
        game.Close();
        game.Start();
        Assert.Equal(capacity, game.Get<IInventoryCapacityController>().Capacity);
    }

    [Fact]
    public void Goods_that_the_content_has_lost_take_no_room()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Bread, 3);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 4);
        game.Get<DataManager>().GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!.ResourceItem["rope"] = 2;
        game.Close();
        game.With("ResourceItems", """{"ResourceItemInfos":[{"Type":1011,"Category":"Crafted"}]}""").Start();
        Assert.Equal(4, game.Get<IInventoryCapacityController>().FilledCapacity);
    }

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
            game.Game.Seconds(2.8f); // the remark goes
        }
        Refuse();
        var offer = Assert.IsType<InventoryPreUpgradePopupData>(game.Popup);
        Assert.Equal(2, offer.RequiredItems.Count);

        game.Get<PopupManager>().HideActivePopup();
        game.Game.Seconds(1);
        Refuse();
        Assert.NotNull(game.Popup);
        game.Get<PopupManager>().HideActivePopup();
        game.Game.Seconds(121);
        Refuse();
        Assert.Null(game.Popup);

        game.Get<IInventoryStageManager>().SetStage(2);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Planks, 100);
        game.Game.Seconds(2);
        for (var i = 0; i < 8; i++)
        {
            Refuse();
            game.Game.Seconds(2);
        }
        Assert.Null(game.Popup);

        void Refuse() =>
            game.Get<InventoryCapacityCheckerManager>()
                .CanCommit(new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Bread, 1), Farm, true);
    }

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

    /// <summary>The hen offers more room also where somebody cooks.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Who_wants_no_more_room_is_back_where_they_were(bool wasInWindow, bool isCross)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var popups = game.Get<PopupManager>();
        if (wasInWindow) popups.Show(new SettingsPopupData());
        game.Seconds(1);
        popups.Show(new InventoryUpgradePopupData { RequiredItems = game.Get<InventoryUpgradeController>().GetUpgradeRequirements() });
        game.Seconds(1);
        if (isCross) game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(Scenes.First<InventoryUpgradePopup>()!.Frame().CloseButton.Rect()));
        else game.Press(Key.Escape);
        game.Seconds(1);
        if (wasInWindow) game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(!wasInWindow, popups.IsOpen<InventoryPopup>());
    }

    [Fact]
    public void Whoever_lets_go_of_a_button_sells_as_many_as_they_have_counted()
    {
        const int wheat = 80;
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, wheat, 400);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1);
        game.Tap($"Goods_{wheat}");
        game.Seconds(1);
        var panel = Scenes.First<InventorySellItem>()!;
        var button = UIUtils.GetWorldRectCenter(panel.IncreaseButton.Rect());
        game.Loop.Finger.Tap(button);
        Assert.Equal("201", panel.ItemAmountText.Text);
        game.Loop.Finger.Hold(button, 0.3f); // a slow click is one, too
        Assert.Equal("202", panel.ItemAmountText.Text);

        game.Loop.Finger.Press(button);
        game.Seconds(1.2f);
        var counted = panel.ItemAmountText.Text;
        game.Loop.Finger.Release();
        game.Frames(2);
        Assert.Equal(counted, panel.ItemAmountText.Text);
    }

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
        var promised = game.Get<GoodsSale>().Sell(game.Get<ResourceItemManager>().GetResourceItemInfo(item), amount);
        Assert.Equal((coins, 0, 7 - sold), (promised?.ExchangeData.Value ?? 0, game.Coins, game.Count(ExchangeType.ResourceItem, item)));

        game.Save();
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal((coins, 7 - sold), (game.Coins, game.Count(ExchangeType.ResourceItem, item)));
    }
}
