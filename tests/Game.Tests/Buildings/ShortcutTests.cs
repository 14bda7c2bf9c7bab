/*
 * Plays a running game to check the row of building shortcuts: where a tap leads, which buildings
 * have a shortcut at a given level, and what number the badge shows. A test sets up level,
 * buildings and stock, usually through TradeGame, whose Whole is the game that gets tapped. Then
 * it lets seconds or frames pass and reads the scene. Many checks need that time, since the camera
 * has to travel, the row to unfold and the badge to be counted anew. A using declaration ends the
 * game with its test, so tests share no game.
 */
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.HudShortcuts;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.OnMap;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class ShortcutTests
{
    [Fact]
    public void The_shortcut_of_a_ruin_leads_there()
    {
        using var game = new TradeGame();
        var kitchen = game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId[TradeGame.Tavern];
        // Rules out a camera that stood near the ruin from the start, which would let the later
        // check pass without any movement.
        Assert.False(IsLookedAt());
        game.Whole.Tap("ShortcutsButton");
        game.Whole.Tap("ShortcutsButton"); // a double click unfolds them, too
        game.Whole.Seconds(0.5f);
        game.Whole.Tap("TavernShortcut");
        game.Whole.Seconds(2);
        Assert.True(IsLookedAt());
        Assert.False(game.Whole.IsShown("TavernPopup"));
        Assert.Empty(game.Whole.Errors);

        // Takes the straight distance in cells between the camera and the kitchen's position. The
        // limit is strict: an offset of (12, 4) is about 12.6 and passes, one of (5, 12) is
        // exactly 13 and fails.
        bool IsLookedAt() =>
            (game.Get<ICameraController>().CameraPositionController.GetCellPosition() - kitchen.Rect.Position).ToVector2().Length() < 13;
    }

    [Theory]
    [InlineData("MerchantShortcut", true, false)] // hasn't been found yet, but nothing is broken there
    [InlineData("TavernShortcut", false, false, "\"A stand")] // isn't there before the story is
    [InlineData("TavernShortcut", true, true)]
    [InlineData("CargoPortShortcut", false, false, "Five baskets, please")] // nobody has seen it
    public void Only_a_ruin_must_be_mended_first(string shortcut, bool isStoryThere, bool isRuin, string first = "")
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        if (!isStoryThere) game.Reopen(992, 2021, 2022, 288);
        game.Tap("ShortcutsButton");
        game.Seconds(0.5f);
        game.Tap(shortcut);
        var remark = game.Get<TooltipComponent>();
        // Compares both ways. A case without a ruin passes if no remark is shown or if the one
        // shown lacks the word, while a ruin needs a visible remark that has it.
        Assert.Equal(isRuin, remark.IsShowing && remark.Text.Text.Contains("ruin", StringComparison.Ordinal));
        Assert.Contains(first, remark.Text.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// Names are expected in the order of the Shortcuts list: at level 15 the port comes in between
    /// the two that level 12 already shows.
    /// </summary>
    [Theory]
    [InlineData(3, "MerchantShortcut")]
    [InlineData(12, "MerchantShortcut", "TavernShortcut")]
    [InlineData(15, "MerchantShortcut", "CargoPortShortcut", "TavernShortcut")]
    public void Buildings_that_are_far_away_have_no_shortcut(int level, params string[] shortcuts)
    {
        using var game = new TradeGame(level: level);
        game.Building(TradeGame.Market);
        game.Whole.RunUntil(() => game.Whole.IsShown("ShortcutsButton"));
        game.Whole.Tap("ShortcutsButton");
        game.Whole.Seconds(1);
        var shown = Scenes.First<ShortcutArea>()!.Shortcuts.Where(shortcut => shortcut.Object.ActiveInHierarchy).ToList();
        Assert.Equal(shortcuts, shown.Select(shortcut => shortcut.Object.Name));
        // No two may lie on top of each other: with three shown at 0, 60 and 60 there would be
        // only two distinct places, and 2 is not 3.
        Assert.Equal(shown.Count, shown.Select(shortcut => shortcut.Rect().AnchoredPosition.X).Distinct().Count());
    }

    [Fact]
    public void Who_unfolds_the_shortcuts_hears_what_their_number_counts()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Market);
        var badge = Scenes.First<ShortcutArea>()!.NotifText;
        game.Set(ExchangeType.ResourceItem, 80, TradeGame.Stock + 1);
        game.Whole.RunUntil(() => badge.Object.ActiveInHierarchy);
        game.Whole.Tap("ShortcutsButton");
        var remark = game.Get<TooltipComponent>();
        // The badge is read after the tap, so the remark has to agree with the number as it stands
        // now, whatever it was while the row was folded.
        Assert.Equal((true, $"Orders and deliveries ready for you: {badge.Text}"), (remark.IsShowing, remark.Text.Text.Trim()));
        game.Whole.Seconds(1);
        var plank = Scenes.First<ShortcutArea>()!;
        Assert.Contains(plank.Shortcuts, shortcut => shortcut.Object.ActiveInHierarchy);
        game.Whole.Tap("ShortcutsButton");
        game.Whole.Seconds(1);
        Assert.DoesNotContain(plank.Shortcuts, shortcut => shortcut.Object.ActiveInHierarchy);
        Assert.Equal(plank.Widths.Folded, plank.Plank.SizeDelta.X);
    }

    [Fact]
    public void The_folded_number_follows_what_happens_at_the_market()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Market);
        var badge = Scenes.First<ShortcutArea>()!.NotifText;
        game.Whole.RunUntil(() => badge.Object.ActiveInHierarchy);
        // Lets the number settle, so that the difference below comes from the removed ad alone.
        game.Whole.Seconds(2);
        var before = int.Parse(badge.Text, CultureInfo.InvariantCulture);
        game.Get<IMerchantManager>().DeleteAd(); // a note hung behind it
        game.Whole.Frames(2);
        Assert.Equal(before + 1, int.Parse(badge.Text, CultureInfo.InvariantCulture));
    }

    /// <summary>The port may lie out of sight, and its ship out of mind.</summary>
    [Fact]
    public void The_number_tells_of_a_ship_that_is_back_until_her_barrels_are_opened()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Port);
        var (ports, ship) = (game.Get<ICargoPortManager>(), game.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(game.Berths, ship));
        foreach (var barrel in ship.Orders.ToList()) Assert.True(ports.CompleteOrder(game.Berths, ship, barrel, game.Anywhere));
        Assert.Equal(0, Count());
        Assert.True(ports.SkipTimeWithGem(game.Berths, ship, price: 1));
        Assert.Equal(ship.Orders.Count, Count());
        // Kept before the claim, because opening a barrel may shorten the list. With three barrels
        // the number goes from 0 to 3 and then to 2.
        var brought = ship.Orders.Count;
        ports.ClaimReward(game.Berths, ship, ship.Orders[0], game.Anywhere);
        Assert.Equal(brought - 1, Count());

        // Two frames let the shortcut count again before it is read. Single makes the test fail if
        // the row has no port shortcut or more than one.
        int Count()
        {
            game.Whole.Frames(2);
            return Scenes.First<ShortcutArea>()!.Shortcuts.Single(shortcut => shortcut is CargoPortShortcut).OrderCount;
        }
    }

    [Fact]
    public void A_new_day_of_films_covers_a_customer_at_once()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Market);
        // The day's films are used up first, so that the first note belongs to a customer. Taking
        // away the first ingredient of that order then keeps the note a plain one.
        var merchants = game.Get<IMerchantManager>();
        while (merchants.IsAdReadyToWatch()) game.Get<RewardedAdsModel>().Add(AdKeys.MERCHANT_ORDER_AD);
        var lacking = game.Board.Orders[0].Requirements[0];
        game.Set(lacking.Type, lacking.SubType, 0);
        game.Whole.Seconds(2);
        var (pending, ready) = See();
        game.Whole.Loop.Clock.Skip(LiveCalendar.Day);
        game.Whole.RunUntil(merchants.IsAdReadyToWatch);
        game.Whole.Seconds(1);
        // The film takes the first place with a ready note but adds nothing to the number, and the
        // customer it covers drops out of it: 5 ready before would be 4 now.
        Assert.Equal(("order-note", "order-note-ready", ready - 1), (pending, See().FirstNote, See().Ready));

        (string? FirstNote, int Ready) See() => (
            game.OnMap<MerchantItemBehaviour>().Board.BoardItemList[0].Note.Sprite?.Name,
            int.Parse(Scenes.First<ShortcutArea>()!.NotifText.Text, CultureInfo.InvariantCulture));
    }

    [Fact]
    public void The_stall_calls_for_no_film_after_the_last_one_of_the_day()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Market);
        // With none of the wanted goods in stock no customer can be served, so a ready note can
        // only stem from the film.
        foreach (var wanted in game.Board.Orders.SelectMany(order => order.Requirements)) game.Set(wanted.Type, wanted.SubType, 0);
        game.Whole.Seconds(2);
        var (stall, ads) = (game.OnMap<MerchantItemBehaviour>(), game.Get<AdActivationManager>());
        Assert.Equal((true, "order-note-ready"), See());

        // Stops one short of the daily limit: with a limit of 10 it runs until 9 are used, and the
        // film shown below is the last.
        while (ads.GetDailyUsedLimit(AdKeys.AD_DAILY_LIMIT) < ads.GetAdLimitForChannel(AdKeys.AD_DAILY_LIMIT) - 1)
            game.Get<RewardedAdsModel>().Add(AdKeys.CHEST_AD);
        ads.ShowAd(AdKeys.HUD_ENERGY_AD, () => { }); // somewhere else
        game.Whole.Seconds(1);
        game.Whole.Press(Key.Enter); // "Thank you!"
        game.Whole.Seconds(2);
        Assert.Equal((false, "order-note"), See());

        (bool Calls, string? FirstNote) See() => (game.Get<IStationaryGuideManager>().HasStationaryGuide(stall.MapItem),
            stall.Board.BoardItemList[0].Note.Sprite?.Name);
    }

    [Fact]
    public void The_shortcut_of_a_kitchen_that_was_just_mended_opens_it()
    {
        using var game = new TradeGame();
        game.Building(TradeGame.Tavern);
        game.Whole.Tap("ShortcutsButton");
        game.Whole.Seconds(0.5f);
        game.Whole.Tap("TavernShortcut");
        game.Whole.Seconds(1);
        Assert.True(game.Whole.IsShown("TavernPopup"));
    }

    [Fact]
    public void The_shortcut_of_a_kitchen_that_comes_soon_names_its_level()
    {
        // Level 13 already shows the tavern's shortcut, as level 12 does, but lies one below the
        // 14 that the remark has to name.
        using var game = new TradeGame(level: 13);
        game.Building(TradeGame.Market);
        game.Whole.RunUntil(() => game.Whole.IsShown("ShortcutsButton"));
        game.Whole.Tap("ShortcutsButton");
        game.Whole.Seconds(1);
        game.Whole.Tap("TavernShortcut");
        var remark = game.Get<TooltipComponent>();
        Assert.Equal((true, true), (remark.IsShowing, remark.Text.Text.Contains("14", StringComparison.Ordinal)));
    }
}
