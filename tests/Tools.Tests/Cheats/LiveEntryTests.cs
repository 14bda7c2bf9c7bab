/*
 * Tries out the cheat entries for what comes and goes in a live game: event islands, buffs,
 * seasons, comeback rewards and offers. A test fills in an entry, applies it or presses one of its
 * buttons, and then asks the manager in charge, or looks at the window or tooltip, for the result.
 * Events and seasons begin only as the game runs on, so the tests wait with RunUntil or Seconds,
 * and CloseFor shows what outlasts a closed game. Tests that depend on the level, the calendar or
 * special content set up their own start instead of using Start.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Cheats.Entries.Live;
using BrindleCove.Tools.Cheats.Entries.Shop;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class LiveEntryTests
{
    [Fact]
    public void An_island_comes_when_it_is_called_and_a_helper_goes_again()
    {
        using var game = Start();
        var island = game.Cheat<CheatEvent>();
        island.Choose("Start Event", "2-PancakeReef");
        island.ApplyCheat();
        // Applying only calls the event, which begins a little later. Its template name is what
        // follows the number and the hyphen in the choice.
        game.RunUntil(() => game.Get<MapEventManager>().GetCurrentEventInfo()?.TemplateName == "PancakeReef", maxSeconds: 30);

        var buffs = game.Cheat<CheatBuff>();
        buffs.Press("SpeedUp Farm 0.5");
        Assert.True(game.Get<BuffManager>().IsBuffExists("SpeedUpProductions"));
        // The same button switches the buff on and off again, so a second press has to remove it
        // and not add another.
        buffs.Press("SpeedUp Farm 0.5");
        Assert.False(game.Get<BuffManager>().IsBuffExists("SpeedUpProductions"));

        game.CloseFor(60);
        // The manager is fetched anew after the game was closed for a minute: the called event has
        // to be there still.
        Assert.Equal("PancakeReef", game.Get<MapEventManager>().GetCurrentEventInfo()?.TemplateName);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Energy_comes_back_faster_while_the_cheat_for_that_is_on()
    {
        using var game = Start();
        var (buffs, energy) = (game.Cheat<CheatBuff>(), game.Get<IEnergyCapacityManager>());
        energy.SetEnergyAddPeriod(0);
        // Setting 0 doesn't make the period 0: the range below, from 1 to usual - 1, needs it to
        // be at least 2. The number read here is the yardstick for both presses.
        var usual = energy.GetEnergyAddPeriod();
        buffs.Press("SpeedUp EnergyTime 60sn");
        Assert.InRange(energy.GetEnergyAddPeriod(), 1, usual - 1);
        buffs.Press("SpeedUp EnergyTime 60sn");
        Assert.Equal(usual, energy.GetEnergyAddPeriod());
    }

    [Fact]
    public void Who_plays_one_who_comes_back_gets_what_belongs_to_their_days_and_money()
    {
        using var game = Start();
        var entry = game.Cheat<CheatComebackReward>();
        // The days decide between ShortTerm and LongTerm, the payment between Small and Large.
        // Both cases use the same entry, so the second also shows that the first doesn't stick.
        foreach (var (days, paid, pack) in new[] { ("14", 0, "Comeback-ShortTerm-Small"), ("28", 200, "Comeback-LongTerm-Large") })
        {
            entry.Choose("Last Login Time", days);
            entry.SetIntArgument("Total Payment", paid);
            entry.ApplyCheat();
            Assert.Equal(pack, game.Get<ComebackManager>().GetRewardPack());
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Else whoever only wants it to last longer would lose their way there.</summary>
    [Fact]
    public void An_event_that_runs_is_offered_with_the_island_on_which_it_is_played()
    {
        using var game =
            TestGame.Start(start => (start.Island, start.Level, start.IsStaff, start.Content) = ("Base", 14, true, SeveralIslands.AddTo));
        var events = game.Get<MapEventManager>();
        var island = game.Cheat<CheatEvent>();
        island.Choose("Start Event", "1-SnowglobeIsle");
        // The map deliberately isn't the one named like the event. If the entry fell back to the
        // event's own island, the checks below would notice.
        island.Choose("Event Maps", "Event_PancakeReef");
        island.ApplyCheat();
        game.RunUntil(() => events.GetCurrentEventMapName() == "Event_PancakeReef", maxSeconds: 30);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.EventToken, 7);

        // Fetched once more, the entry has to fill itself from the running event: its template,
        // its map and the 7 tokens.
        island = game.Cheat<CheatEvent>();
        Assert.Equal(("1-SnowglobeIsle", "Event_PancakeReef", 7),
            (island.GetDropdownArgument("Start Event"), island.GetDropdownArgument("Event Maps"), island.GetIntArgument("EventProgress")));
        // Only the duration is changed, so map and tokens must come through the second call
        // untouched.
        island.SetIntArgument("Duration", 600);
        island.ApplyCheat();
        game.Seconds(5);
        Assert.Equal(("Event_PancakeReef", 7), (events.GetCurrentEventMapName(), game.Count(ExchangeType.Score, ScoreType.EventToken)));
        // Five of the 600 seconds have been played, so about 595 are left. The range allows for a
        // few more or less.
        Assert.InRange(events.GetCurrentEventInfo()!.EndDate - Timestamp.GetServerTimeInSeconds(), 590, 600);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nothing_is_done_for_an_event_that_does_not_run()
    {
        using var game = Start();
        var island = game.Cheat<CheatEvent>();
        island.SetIntArgument("EventProgress", 50);
        foreach (var button in new[] { "Set event reward progress", "Progress to the next map", "Complete any event wide quest" })
        {
            // The tooltip is emptied before each press, so that the message of the button before
            // can't pass for an answer.
            game.Get<TooltipComponent>().Text.Text = "";
            island.Press(button);
            Assert.Equal("NO ACTIVE EVENT", game.Get<TooltipComponent>().Text.Text.Trim());
        }

        // The 50 filled in above must not have been paid out as tokens.
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.EventToken));
        island.SetIntArgument("Duration", 2);
        Assert.Throws<ArgumentException>(island.ApplyCheat); // it would begin a second later
        Assert.Empty(game.Errors);
    }

    /// <summary>A click on it would pay for what is gone already.</summary>
    [Fact]
    public void What_a_quest_clears_that_is_completed_on_its_island_goes_out_of_sight()
    {
        using var game = TestGame.Start(start =>
            (start.Island, start.Level, start.IsStaff, start.Later) = ("Base", 20, true, IslandTime.SecondsTo(1)));
        game.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen(), 30);
        new Beachcomber(game).ListenToStory();
        game.Get<EventTravel>().LoadCurrentMap();
        // The map being loaded isn't enough: the journey has to be over as well before the story
        // there can be listened to.
        game.RunUntil(
            () => game.Get<MapEventManager>().IsEventMapLoaded() && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        new Beachcomber(game).ListenToStory();
        var (items, place) = (game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController, new Vector2I(15, 20));
        // The item is held on to, since its cell gives null once it is cleared, and its object has
        // to be looked at even then.
        var log = items.GetMapItemAtCell(place)!;
        game.Cheat<CheatEvent>().Press("Complete first active story quest");
        game.Seconds(3);
        Assert.Equal((false, null), (log.Object.ActiveSelf, items.GetMapItemAtCell(place)));
        // The cell must be open to walk on as well. A navigation map that is still waiting to be
        // updated isn't accepted as an answer.
        Assert.True(game.Get<INavigationManager>()
            .IsCellInNavGroup("Event_SnowglobeIsle", place, NavigationGroupType.Reachable, allowDirtiedMap: false));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_calls_something_below_its_level_reads_from_when_on_it_comes()
    {
        // Level 5 is below both limits, 19 for the island and 30 for the offer, so both calls are
        // refused, and each message has to name its own level.
        using var game = TestGame.Start(start => (start.Island, start.Level, start.IsStaff) = ("Base", 5, true));
        var island = Assert.Throws<ArgumentException>(game.Cheat<CheatEvent>().ApplyCheat);
        var offer = Assert.Throws<ArgumentException>(game.Cheat<CheatChainOffer>().ApplyCheat);
        Assert.Equal("SnowglobeIsle comes only from level 19 on", island.Message);
        Assert.Equal("The offer comes only from level 30 on", offer.Message);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void All_ways_of_gifts_that_are_open_can_be_read_at_once()
    {
        using var game = Start();
        game.Cheat<CheatCascade>().Press("Print Availibility");
        var text = game.Get<TooltipComponent>().Text.Text;
        // One text has to hold entries of both kinds, those beginning with "table-" and those with
        // "echo-".
        Assert.Contains("table-", text, StringComparison.Ordinal);
        Assert.Contains("echo-", text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void While_a_season_on_trial_is_awaited_no_other_one_runs()
    {
        using var game = Start();
        var usual = game.Get<GoldPassManager>().CurrentGoldPassId;
        // A usual season has to be there first, or it would prove nothing that none runs while the
        // trial is awaited.
        Assert.NotEqual(0, usual);
        for (var turn = 0; turn < 2; turn++) // the second time the player's last season is the one on trial
        {
            var trial = game.Cheat<CheatGoldPassEventData>();
            trial.SetBoolArgument("Override Data", true);
            trial.SetIntArgument("Start In Minute", 10);
            game.ApplyAndEnter(trial.ApplyCheat);
            Assert.False(game.Get<GoldPassManager>().IsEventActive());
            // The trial starts in 10 minutes, which is 600 seconds, so 700 lead safely past its
            // beginning.
            game.Seconds(700);
            Assert.True(game.Get<GoldPassManager>().IsEventActive());
            // It has to be the trial that runs now, and not the usual season come back.
            Assert.NotEqual(usual, game.Get<GoldPassManager>().CurrentGoldPassId);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>The way to the stage that is reached already is shown, too, and mustn't hold it.</summary>
    [Fact]
    public void The_score_of_the_season_rises_to_a_stage_and_falls()
    {
        using var game = TestGame.Start(start => (start.Island, start.Level, start.IsStaff) = ("Base", 40, true));
        var season = game.Cheat<CheatGoldPassEventScore>();
        season.SetIntArgument("Unlock Stage", 3);
        season.ApplyCheat();
        season.ApplyCheat(); // a pinned entry stays as it was filled in
        // A newly fetched entry reads the stage from the score, and so shows the 3 just reached.
        season = game.Cheat<CheatGoldPassEventScore>();
        Assert.Equal(3, season.GetIntArgument("Unlock Stage"));
        // Unlock Stage still shows 3 here. The changed score has to win over the unchanged stage,
        // or it could never fall.
        season.SetIntArgument("Set Score", 1);
        season.ApplyCheat();
        Assert.Equal(1, game.Count(ExchangeType.Score, ScoreType.GoldPassEventScore));
        // A stage that the season doesn't have is refused, not cut down to the last one.
        season.SetIntArgument("Unlock Stage", 999);
        Assert.Throws<ArgumentException>(season.ApplyCheat);
        Assert.Empty(game.Errors);
    }

    /// <summary>The calendar has brought it, too: the cheat has only moved its end. Another one is over at the next start.</summary>
    [Theory]
    [InlineData("1-SnowglobeIsle", 7)]
    [InlineData("2-PancakeReef", 0)]
    public void When_the_calendar_decides_again_an_event_of_its_own_goes_on(string called, int tokens)
    {
        using var game =
            TestGame.Start(start => (start.Island, start.Level, start.IsStaff, start.Later) = ("Base", 14, true, IslandTime.SecondsTo(1)));
        var island = game.Cheat<CheatEvent>();
        island.Choose("Start Event", called);
        island.ApplyCheat();
        // While no event runs, "-" stands in for the name. Neither choice ends in it, so the wait
        // goes on.
        game.RunUntil(() => called.EndsWith(game.Get<MapEventManager>().GetCurrentEventInfo()
            ?.TemplateName ?? "-", StringComparison.Ordinal), maxSeconds: 30);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.EventToken, 7);
        island.Press("Reset Event Cheat");
        game.Seconds(2);
        game.CloseFor(60);
        // In both cases the calendar's own event is the one that runs in the end; only the tokens
        // tell whether it went on or began anew.
        game.RunUntil(() => game.Get<MapEventManager>().GetCurrentEventInfo()?.TemplateName == "SnowglobeIsle", maxSeconds: 30);
        // SnowglobeIsle was the calendar's event all along and keeps the 7 tokens. PancakeReef
        // gives way to it, and its tokens are gone.
        Assert.Equal(tokens, game.Count(ExchangeType.Score, ScoreType.EventToken));
        Assert.Empty(game.Errors);
    }

    /// <summary>Players see it by itself only once in their life.</summary>
    [Fact]
    public void An_offer_shows_its_window_each_time_it_is_called()
    {
        using var game = Start();
        var offers = game.Cheat<CheatSpecialOffer>();
        for (var turn = 0; turn < 2; turn++)
        {
            // The offer is switched off first, so that switching it on is a new beginning in the
            // second turn as well.
            offers.Press("Deactive Offer");
            offers.Press("Activate Offer");
            game.Seconds(2);
            Assert.True(game.IsShown(nameof(MultipleOfferPopup)));
            // The window is closed again, or the next turn would find the old one and take it for
            // a new one.
            game.Get<PopupManager>().HideActivePopup();
            game.Seconds(2);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>A button that promises what isn't there any more would mislead whoever tries offers out.</summary>
    [Fact]
    public void The_dock_shows_what_has_been_done_with_offers()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff, start.WantsGemOffers) = ("Base", true, true));
        game.Seconds(3);
        Assert.True(game.Get<OfferArea>().IsOn);
        var baskets = game.Cheat<CheatSpecialOffer>();
        // The dock goes dark only when no basket is left, so each one has to be chosen and
        // switched off.
        foreach (var basket in game.Get<SpecialOfferManager>().AllSpecialOffersPackages())
        {
            baskets.Choose("SpecialOffers", basket.RefId);
            baskets.Press("Deactive Offer");
        }

        Assert.False(game.Get<OfferArea>().IsOn);
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        // Look may be null while there is no offer, and null equals neither 2 nor 0. Both checks
        // therefore also say that the offer is on the dock.
        Assert.Equal(2, game.Get<ChainOfferArea>().Look?.Gifts);
        var gangway = game.Cheat<CheatChainOffer>();
        gangway.SetIntArgument("Last Stage Index", 2);
        // With 2 as the last stage reached no gift is left to fetch, and the dock has to show that
        // without a restart.
        gangway.Press("Update Last Stage Index Button");
        Assert.Equal(0, game.Get<ChainOfferArea>().Look?.Gifts);
        Assert.Empty(game.Errors);
    }

    /// <summary>It is a card at the rim of the island. One that is there already waits for its answer, and holds up nothing.</summary>
    [Fact]
    public void A_neighbours_help_is_seen_as_soon_as_it_is_called()
    {
        using var game = Start();
        foreach (var help in new[] { "help_wood", "help_stone" })
        {
            // The cheat menu is open when the help is called, as it is for whoever tries it by
            // hand.
            game.Press(Key.F1);
            game.Seconds(1);
            var offers = game.Cheat<CheatComplementaryOffers>();
            offers.Choose("Packages", help);
            offers.ApplyCheat();
            game.Seconds(2);
            var card = (OfferPopup)game.Get<PopupManager>().GetActivePopup(OfferTemplates.HelpingHand)!;
            // In the second round the card for help_wood is still unanswered. The active card has
            // to be the one for help_stone, and its body has to be really visible, with nothing
            // above it switched off.
            Assert.Equal((help, true), (card.Package.AppReferenceId, card.Body.Object.ActiveInHierarchy));
        }
        Assert.Empty(game.Errors);
    }

    private static TestGame Start() => TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
}
