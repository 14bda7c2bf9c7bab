/*
 * Checks the films a player can watch for a reward: in the dock, the shop, the cave and at a chest
 * on the map. A film runs through FilmPopup, where Enter accepts; the tests compare what the
 * player holds before and after with the promised amount. EnergyOfFilm does this for energy and
 * needs the film's window to be open already. After a reward the tests look at whether the offer
 * rests, and some restart the game to see that this lasts. Other tests change levels, settings or
 * content at the start to see who is offered a film.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Energy for a film: what is promised comes once, and stays.</summary>
public sealed class FilmTests
{
    /// <summary>
    /// Declining with Escape must leave the offer on; the wait begins after a film that has been
    /// watched.
    /// </summary>
    [Fact]
    public void The_film_in_the_dock_brings_its_energy_and_comes_again()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content =>
            content.ChangeTable("RewardedAds", table =>
            {
                var ads = table["RewardedAds"]!.AsArray();
                ads.Single(ad => (string?)ad!["AdType"] == AdKeys.HUD_ENERGY_AD)!["TimeBetweenInSeconds"] = 60; // nobody waits for hours here
            })));
        game.TapTitleAway();
        var offer = game.Get<RewardedAdHudButtonWrapper>();
        game.RunUntil(() => offer.IsOn, 120);
        game.TapInDock<RewardedAdHudButtonWrapper>();
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(offer.IsOn); // another time

        game.TapInDock<RewardedAdHudButtonWrapper>();
        game.Seconds(1);
        Assert.Equal(offer.Amount, EnergyOfFilm(game));
        game.Seconds(2);
        Assert.False(offer.IsOn);
        // The pause was cut to 60 seconds above, so 65 leaves a little room.
        game.RunUntil(() => offer.IsOn, 65);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each row sets one kind of requirement, so its result rests on that alone. The level is
    /// inclusive: a player at 20 meets 20 and misses 21. A quest counts once it is finished.
    /// </summary>
    [Fact]
    public void Films_are_offered_to_whom_they_are_meant_for()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Seconds(1);
        var ads = game.Get<AdActivationManager>();
        (RewardedAdInfo Place, bool IsForPlayer)[] cases =
        [
            (new() { MinLevel = 20 }, true),
            (new() { MinLevel = 21 }, false),
            (new() { QuestRequirement = game.Get<IStoryQuestManager>().GetFinishedQuestsIds().First() }, true),
            (new() { QuestRequirement = 999999 }, false),
            (new() { MinPayment = 1, MaxPayment = 99 }, false), // they have paid nothing so far
        ];
        Assert.All(cases, row => Assert.Equal(row.IsForPlayer, ads.IsAllRequirementsMet(row.Place)));
    }

    /// <summary>
    /// 0 is met by any machine, and the largest int, in megabytes, by none. The setting is given
    /// before the start, so the game has it from the beginning.
    /// </summary>
    [Theory]
    [InlineData("0", true)]
    [InlineData("2147483647", false)]
    public void A_machine_with_too_little_memory_is_offered_no_film(string neededMegabytes, bool isOffered)
    {
        using var game = TestGame.Start(options => (options.Island, options.Settings["RewardedAdsMinMemory"]) = ("Base", neededMegabytes));
        game.Seconds(1);
        Assert.Equal(isOffered, game.Get<IAdActivationManager>().IsAdActivateable(AdKeys.ENERGY_BUY_POPUP_AD));
    }

    /// <summary>It has waited in the dock while they were watched. From then on it would bring nothing.</summary>
    [Fact]
    public void Whoever_has_seen_all_films_of_the_day_gets_the_next_one_tomorrow()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (offer, ads) = (game.Get<RewardedAdHudButtonWrapper>(), game.Get<IAdActivationManager>());
        game.RunUntil(() => offer.IsOn, 120);
        // Asks for the films directly and not through the dock, so the pause between offers
        // doesn't have to be waited out. The loop ends when the day's films are used up.
        while (ads.IsAdActivateable(AdKeys.HUD_ENERGY_AD))
        {
            ads.ShowAd(AdKeys.HUD_ENERGY_AD, () => { });
            game.Seconds(1);
            game.Press(Key.Enter);
            game.Seconds(1);
        }
        // The offer that was on before the loop must have gone out by itself, and the last film
        // leaves no window behind.
        Assert.Equal((false, false), (offer.IsOn, game.Get<PopupManager>().IsAnyPopupOpen()));
        // A day in seconds. The button is fetched again afterwards, because the old one belongs to
        // the run that was closed.
        game.CloseFor(86_400);
        game.RunUntil(() => game.Get<RewardedAdHudButtonWrapper>().IsOn, 120);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_film_in_the_shop_brings_its_energy_and_then_rests()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 8, true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        // Taken once before the first tap, so the second lands on the same spot even though the
        // film's window may cover it by then.
        var place = UIUtils.GetWorldRectCenter(Scenes.First<BankPopupAdItem>()!.WatchButton.Rect());
        for (var click = 0; click < 2; click++) // a double click takes nothing unseen
        {
            game.Loop.Finger.Tap(place);
            game.Seconds(0.1f);
        }
        game.Seconds(1);
        // Fails if the second tap has already closed the film's window, since EnergyOfFilm expects
        // to find it open.
        var energy = EnergyOfFilm(game);
        Assert.Equal(game.Get<RewardedAdInfoManager>().GetRewardedAdInfo(AdKeys.ENERGY_BUY_POPUP_AD)!.AdRewards[0].Value, energy);
        game.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());
        var held = game.Count(ExchangeType.Score, ScoreType.Energy);
        // Nothing is saved by hand before the kill. The energy must be kept and the film must
        // still rest, or a restart would give the reward again or lose it.
        game.Kill();
        Assert.Equal((held, false), (game.Count(ExchangeType.Score, ScoreType.Energy),
            game.Get<IAdActivationManager>().IsAdActivateable(AdKeys.ENERGY_BUY_POPUP_AD)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_film_in_the_cave_brings_its_tokens_and_then_rests()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 22));
        game.TapTitleAway();
        // Read from the ad's own data, so the test holds when the amount in the content changes.
        var promised = game.Get<RewardedAdInfoManager>().GetRewardedAdInfo(AdKeys.SLOT_SHOP_POPUP_AD)!.AdRewards[0].Value;
        var held = Count();
        game.Get<PopupManager>().Show<SlotShopPopup>();
        game.Seconds(1);
        Scenes.First<SlotShopAdItem>()!.WatchButton.OnSubmit();
        game.Seconds(1);
        for (var window = 0; window < 2; window++) // the film, and what it brings
        {
            game.Press(Key.Enter);
            game.Seconds(3);
        }

        Assert.Equal(held + promised, Count());
        game.Get<PopupManager>().Show<SlotShopPopup>();
        game.Seconds(1);
        // While the film rests, the reopened shop has no item for it at all, rather than a
        // disabled one.
        Assert.Null(Scenes.First<SlotShopAdItem>());
        Assert.Empty(game.Errors);

        int Count() => game.Count(ExchangeType.Score, ScoreType.SlotToken);
    }

    /// <summary>The server may want them known only after the player has come in.</summary>
    [Fact]
    public void Chests_for_films_stay_where_they_are_until_it_is_known_whether_there_are_films()
    {
        // With the delayed start it isn't yet known whether films can be shown. The map is looked
        // at right after the start, and the chest must not have been taken out in the meantime.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("Base", 15);
            options.Settings["RewardedAdsDelayedInit"] = "true";
        });
        Assert.Contains(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values,
            item => item.ItemType == MapItemType.RewardedAdChest);
        Assert.Empty(game.Errors);
    }

    /// <summary>What the question has promised, and the chest is gone.</summary>
    [Fact]
    public void A_chest_opens_after_its_film()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        game.TapTitleAway();
        // Takes the first film chest on the active map and reveals it, so that it can be removed
        // like one the player has reached.
        var chest = game.Reveal(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.RewardedAdChest).Id!);
        var promised = game.Get<MapItemInfoManager>().GetItemFilteredRewards(chest.Definition);
        // The list fixes the amounts now. A lazy query would count again at each comparison, and
        // the check before the reward would compare the present amounts with themselves.
        var held = promised.Select(Count).ToList();
        // For a film chest this opens the question first; the chest goes and pays after the film.
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(chest, isApplicationQuiting: false, partialRemovable: true);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(RewardedAdConfirmationPopup)));
        // The first Enter accepts the question, the second finishes the film. Between them nothing
        // may have been paid.
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.Equal(held, promised.Select(Count)); // not before she has spoken
        game.Press(Key.Enter);
        game.Seconds(6);
        // Each reward is matched with its earlier amount by position: where 3 were held and 5
        // promised, 8 must be there now.
        Assert.Equal(promised.Select((reward, i) => held[i] + reward.Value), promised.Select(Count));
        Assert.DoesNotContain(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Keys,
            id => id == chest.Definition.Id);
        Assert.Empty(game.Errors);

        int Count(ExchangeData reward) => game.Count(reward.Type, reward.SubType);
    }

    /// <summary>Takes what it brings.</summary>
    private static int EnergyOfFilm(TestGame game)
    {
        // Starts from full energy, so the reward has to go above the maximum. If it were cut off
        // there, the difference would be 0.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, game.Count(ExchangeType.Score, ScoreType.MaxEnergy));
        var before = game.Count(ExchangeType.Score, ScoreType.Energy);
        Assert.True(game.IsShown(nameof(FilmPopup)));
        game.Press(Key.Enter);
        game.Seconds(4); // it flies there
        return game.Count(ExchangeType.Score, ScoreType.Energy) - before;
    }
}
