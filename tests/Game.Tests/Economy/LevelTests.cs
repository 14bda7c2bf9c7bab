/*
 * Follows a level from the experience that reaches it, through its rewards and the repair of older
 * saves, to the card, the star and the news that tell of it. Tests of numbers and of waiting cards
 * run on an EconomyGame, whose Game moves time on; tests of what stands on the screen or is heard
 * run on a TestGame. Nothing moves unless a test lets frames or seconds pass, so the waits between
 * steps are part of the order. Firing LevelCheatStartedSignal before SetLevel keeps the
 * celebration away where only the news matter.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Support.Headless;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Levels end at 10, 30, 60, 90, 120 ... experience, and pay 100, 200, 300, 300 ... coins.</summary>
public sealed class LevelTests
{
    [Theory]
    [InlineData(9, 1, 0)]
    [InlineData(10, 2, 100)]
    [InlineData(65, 4, 600)]
    [InlineData(121, 6, 1_200)]
    public void Levels_are_crossed_in_one_leap_and_each_pays(int experience, int level, int coins)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        var reached = new List<int>();
        // Subscribed before the experience comes, or the signals of the leap would be missed.
        game.Signals.Subscribe<LevelChangedSignal>(signal => reached.Add(signal.CurrentLevel));

        game.Exchanges.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, experience), 1, 0);

        // One signal for each level crossed, in order: 65 experience passes 10, 30 and 60 and so
        // gives 2, 3, 4. For 9 the range is empty and nothing may have been fired.
        Assert.Equal(Enumerable.Range(2, level - 1), reached);
        // What is paid on reaching level i is listed under the level that ended, i - 1. Up to
        // level 4 that makes 100 + 200 + 300 = 600.
        for (var i = 2; i <= level; i++)
            foreach (var reward in game.Get<ExperienceManager>().GetRewardsForLevel(i - 1)) game.Exchanges.Submit(reward, 200700, i);
        Assert.Equal(coins, game.Coins);
    }

    /// <summary>A level that takes nothing would have no end.</summary>
    [Theory]
    [InlineData(2, 10, true, "an entry for level 1")]
    [InlineData(1, 0, true, "Level 1")]
    [InlineData(1, 10, false, "Level 1")]
    public void Makers_read_which_level_cant_be(int level, int experience, bool pays, string named)
    {
        // One entry, wrong in one way per case: the list doesn't begin with level 1, the level
        // takes no experience, or it has no rewards. The message must name the level, so that
        // whoever wrote the table finds the place.
        var levels = new ExperienceTargetCollection
        {
            ExperienceTargets = [new() { Level = level, Experience = experience, RewardGroups = pays ? [new()] : [] }],
        };
        Assert.Contains(named, Assert.Throws<InvalidDataException>(levels.OnAfterDeserialize).Message);
    }

    [Fact]
    public void Rewards_of_a_level_that_nobody_claimed_are_paid_at_the_next_start()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        // Enough for level 2, which begins at 10, but no reward is claimed before the save.
        game.Set(ExchangeType.Score, ScoreType.Experience, 12);
        game.Save();
        game.Kill().Start();
        game.Game.Seconds(2);
        Assert.Equal((2, 100), (game.Get<LevelManager>().GetLevel(), game.Coins));
        // Level 2 runs from 10 to 30, so 12 experience is 2 of 20.
        Assert.Equal(0.1f, game.Get<ExperienceManager>().LevelProgressRatio, 3);
    }

    /// <summary>
    /// Group b has rewards of its own. Group c is listed without any and the empty group isn't
    /// listed, so both fall back to the 100 coins that stand first.
    /// </summary>
    [Theory]
    [InlineData("", 100)]
    [InlineData("b", 70)]
    [InlineData("c", 100)] // nobody is to go without
    public void A_test_group_gets_its_own_rewards_if_there_are_any(string group, int coins)
    {
        using var game = new EconomyGame { LevelRewardGroup = group }.With("ExperienceTargets", """
            {"ExperienceTargets":[{"Level":1,"Experience":10,"RewardGroups":[
            {"GroupKey":"a","Rewards":[{"t":2,"st":1,"v":100}]},{"GroupKey":"b","Rewards":[{"t":2,"st":1,"v":70}]},{"GroupKey":"c"}]}]}
            """).Start();
        // Single also makes sure that the groups aren't added up.
        Assert.Equal(coins, Assert.Single(game.Get<ExperienceManager>().GetRewardsForLevel(1)).Value);
    }

    /// <summary>
    /// Level 3 runs from 30 to 60, so a share is taken of 30 experience and added to 30. A share of
    /// 0.11 is 3.3 and rounds up to 4, hence 34. As a float 0.1 lies a little above a tenth, and
    /// plain rounding up could turn its 3 into 4 as well.
    /// </summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(0.1f, 33)] // not one more, for what a share lacks in precision
    [InlineData(0.11f, 34)]
    [InlineData(1, 60)]
    public void A_share_of_a_level_is_so_much_experience(float share, int experience)
    {
        using var game = new EconomyGame().Start();
        Assert.Equal(experience, game.Get<ExperienceManager>().GetTotalExperienceFromRatio(3, share));
    }

    /// <summary>
    /// The save says level 2, which runs from 10 to 30. Experience of 59 lies within level 3, one
    /// further, and is believed. 60 would be level 4, two further, so the saved level wins and the
    /// experience goes back to its start, 10. 4 lies below level 2 and is raised to the same 10.
    /// </summary>
    [Theory]
    [InlineData(59, 3, 59)] // they may have gained it while nobody listened
    [InlineData(60, 2, 10)] // levels took longer
    [InlineData(4, 2, 10)] // they were shorter
    public void A_save_from_before_levels_took_what_they_take_now_keeps_its_level(int experience, int level, int left)
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Experience, experience);
        game.Get<LevelManager>().SetLevel(2);
        game.Save();
        game.Kill().Start();
        Assert.Equal((level, left), (game.Get<LevelManager>().GetLevel(), game.Count(ExchangeType.Score, ScoreType.Experience)));
    }

    /// <summary>A higher maximum is promised when a level is reached; the next start must count it once.</summary>
    [Fact]
    public void A_maximum_of_energy_that_was_on_its_way_is_paid_once()
    {
        using var game = new EconomyGame().Start();
        // 31 experience passes 10 and 30, so level 3 is reached in one go.
        game.Exchanges.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 31), 1, 0);
        game.Get<IEnergyCapacityManager>().FixMaxEnergy(null);
        // The higher maximum is only promised so far, and FixMaxEnergy must not pay it ahead of
        // its promise.
        Assert.Equal(50, game.Count(ExchangeType.Score, ScoreType.MaxEnergy));
        game.Save();
        game.Kill().Start();
        // Asked again after the restart, while the promise is in the save. If both the repair and
        // the promise paid, the maximum would be 60 instead of 55.
        game.Get<IEnergyCapacityManager>().FixMaxEnergy(null);
        game.Game.Seconds(2);
        Assert.Equal(55, game.Count(ExchangeType.Score, ScoreType.MaxEnergy));
    }

    [Fact]
    public void Each_level_has_its_card_which_waits_for_lessons_locks_windows_and_the_one_before()
    {
        using var game = new EconomyGame().Start();
        game.Set(ExchangeType.Score, ScoreType.Coin, 0);
        game.Set(ExchangeType.Score, ScoreType.Energy, 50);
        var listener = game.Get<LevelChangeListener>();
        // Lock and lesson are both set before the levels come, and taken away one after the other.
        // Only then does the check for null show that the lock holds the cards back by itself.
        listener.AddLock("escape");
        game.IsInLesson = true;
        game.Exchanges.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 31), 1, 0);
        game.Game.Frames(2);
        game.IsInLesson = false;
        game.Game.Frames(2);
        Assert.Null(game.Popup);
        listener.RemoveLock("escape");

        var shown = new List<(int, int, int)>();
        // Takes the cards as they come. Each round begins a second after the last card has gone,
        // and the loop ends when no further one has followed by then.
        for (game.Game.Seconds(1); game.Popup is LevelUpPopupData popup; game.Game.Seconds(1))
        {
            shown.Add((popup.PreviousLevel, popup.NewLevel, popup.Rewards[0].Value));
            // A card isn't counted as an open window, so it doesn't stop what waits for windows to
            // close.
            Assert.False(game.Get<PopupManager>().IsAnyPopupOpen()); // the player goes on
            game.Game.Seconds(1);
            Assert.Same(popup, game.Popup); // nobody reads faster
            // Without the limit a card that never leaves would keep the test running.
            game.Game.RunUntil(() => game.Popup != popup, maxSeconds: 20);
        }

        Assert.Equal([(1, 2, 100), (2, 3, 200)], shown.Order());
        // The coins are those of both levels, 100 + 200. The energy was set to 50 and has grown by
        // 5, along with its maximum.
        Assert.Equal((300, 55), (game.Coins, game.Energy)); // a higher maximum comes with energy
    }

    /// <summary>Two flashes with a number each would say nothing.</summary>
    [Fact]
    public void What_a_level_gives_can_be_read_and_room_for_more_energy_is_told_in_words()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        int[] kinds = [ScoreType.Energy, ScoreType.Coin, ScoreType.Gem, ScoreType.MaxEnergy];
        var rewards = kinds.Select(kind => new ExchangeData(ExchangeType.Score, kind, 20));
        // Queued with made-up rewards, so the test doesn't depend on what level 2 pays.
        game.Get<PopupManager>().Queue(new LevelUpPopupData(1, 2, [.. rewards]));
        game.RunUntil(() => game.IsShown(nameof(LevelUpPopup)));
        game.Seconds(1);
        var line = game.Get<PopupManager>().GetActivePopup<LevelUpPopup>()!;
        // Four rewards but three pictures: the maximum of energy has none and is told by the news
        // line instead.
        Assert.Equal(3, line.RewardItemRoot.Children.Count(reward => reward.Object.ActiveInHierarchy));
        // The row may shrink to fit its room, but below 0.8 the numbers would be hard to read.
        Assert.InRange(line.RewardItemRoot.LocalScale.X, 0.8f, 1);
        // The news line changes its words while the card is shown, so the sentence has to be
        // waited for.
        game.RunUntil(() => line.News.NameText.Text == "Room for 20 more energy", maxSeconds: 30);
    }

    [Fact]
    public void The_line_of_a_new_level_pays_with_a_sound_and_goes_without()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Has to listen before the level is set, since the coins may sound as soon as the line
        // appears.
        var ears = new Ears(game.Loop);
        game.Get<LevelManager>().SetLevel(game.Get<LevelManager>().GetLevel() + 1);
        game.RunUntil(() => game.IsShown(nameof(LevelUpPopup)));
        // Waits until the line has gone by itself, and the second after it leaves time for a
        // closing sound that must not come.
        game.RunUntil(() => !game.IsShown(nameof(LevelUpPopup)), maxSeconds: 30);
        game.Seconds(1);
        var heard = ears.TakeHeard();
        Assert.Contains("currencyGain", heard);
        Assert.DoesNotContain("popupClose", heard);
    }

    [Fact]
    public void Each_sentence_that_was_written_for_new_levels_has_its_turn()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", ReplaceOneSentence));
        var texts = game.Get<LocalizationManager>();
        // Read from the texts themselves, so that sentences added later are tested too.
        var written = texts.GetLocalizationKeysWithPrefix("levelup.cheer.")!.ConvertAll(key => texts.GetLocalizedString(key));
        // As many levels in a row as there are sentences. Sorted, both lists are equal only if
        // none is left out and none comes twice.
        Assert.Equal(written.Order(), Enumerable.Range(1, written.Count).Select(Read).Order());

        // Shows the news of a level and reads its sentence. The news are hidden again and given a
        // second to leave, so the next level gets a window of its own.
        string Read(int level)
        {
            var news = game.Get<PopupManager>().Show<LevelNewsPopup>(new LevelNewsPopupData(level))!;
            game.Frames(2);
            var sentence = news.CheerText.Text;
            game.Get<PopupManager>().Hide(news);
            game.Seconds(1);
            return sentence;
        }

        // Leaves a gap in the numbers of the keys: 3 is gone and 99 is there instead. Whoever
        // picks a sentence by counting up to its number would miss one and find nothing for
        // another.
        static void ReplaceOneSentence(TestContent content)
        {
            const string Table = "Translation-en";
            // The closing quote belongs to the search, or keys such as 30 would be renamed as
            // well.
            var texts = File.ReadAllText(Path.Combine(content.Folder, "translation_en", Table + ".json"))
                .Replace("levelup.cheer.3\"", "levelup.cheer.99\"", StringComparison.Ordinal);
            content.Add("translation_en", new() { [Table] = texts });
        }
    }

    /// <summary>It waits until the settings are closed.</summary>
    [Fact]
    public void A_new_level_is_told_in_the_language_that_was_chosen_meanwhile()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Queued while the game still speaks its first language. Words that were made now, and not
        // when the card is shown, would stay in it.
        game.Get<PopupManager>().Queue(new LevelUpPopupData(4, 5, []));
        game.Seconds(0.5f);
        game.TapIn("SettingsArea", "round");
        game.Seconds(1);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        // Closes the settings, and with them goes what held the card back.
        game.Press(Key.Escape);
        game.Seconds(0.5f);
        Assert.Equal("Stufe 5!", game.Get<PopupManager>().GetActivePopup<LevelUpPopup>()!.LevelText.Text);
    }

    /// <summary>In a low window the counters are larger than all else.</summary>
    [Theory]
    [InlineData(1920, 1080, false)]
    [InlineData(1280, 720, false)]
    [InlineData(1280, 720, true)]
    public void The_news_of_a_level_cover_nothing_of_what_stands_below_its_star(int width, int height, bool isSmallerLater)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The last case opens the news in a large window and makes that small afterwards, so the
        // news have to move while they are open. In the other cases the second resize changes
        // nothing.
        game.Loop.Window.Resize(isSmallerLater ? new(1920, 1080) : new(width, height));
        game.Get<LocalizationManager>().ChangeLanguage("de"); // takes more room
        game.Seconds(3);
        // Tells the listener that this level is set by hand, so no celebration gets in the way of
        // the star.
        game.Get<SignalBus>().Fire<LevelCheatStartedSignal>();
        // A level that opens a building, so that the news have something to show and take up their
        // full room.
        game.Get<LevelManager>().SetLevel(game.Get<IBuildingInfoManager>().GetLevelUnlockableBuildingInfo("Poultry")!.UnlockLevel);
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        game.Loop.Window.Resize(new(width, height));
        game.Seconds(0.5f);
        var words = UIUtils.GetWorldRect(game.Get<ExperienceArea>().InfoDetailText.Rect());
        var news = UIUtils.GetWorldRect(game.Get<PopupManager>().GetActivePopup<LevelNewsPopup>()!.Body);
        // The first part makes sure that the words reach beyond the left edge of the news, so
        // standing beside them isn't enough. The second asks for the lower edge of the words to
        // lie at or above the upper edge of the news.
        Assert.True(words.XMax > news.X && words.Y >= news.YMax, $"The news at {news} cover the words at {words}");
    }

    /// <summary>It comes forward when something flies to it from a window, and goes back a while after that has closed.</summary>
    [Fact]
    public void The_news_of_a_level_are_as_large_as_ever_while_its_star_hangs_elsewhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Loop.Window.Resize(new(1280, 720));
        game.TapTitleAway();
        game.Seconds(1);
        // Measured before any window has borrowed the star, as the place to compare with.
        var atHome = PlaceOfNews();
        var settings = game.Get<PopupManager>().Show(new SettingsPopupData())!;
        game.Seconds(1);
        // Has to be asked for while the settings are open, since that is when the star is lent to
        // the front.
        game.Get<HudVeil>().Expect(game.Get<ExperienceArea>());
        game.Get<PopupManager>().Hide(settings);
        game.Seconds(0.5f);
        // Guards the comparison below: with the star back home it would prove nothing.
        Assert.True(game.Get<ExperienceArea>().IsLent);
        Assert.Equal(atHome, PlaceOfNews());

        // Shows the news, measures their body after half a second, when they have come to rest,
        // and takes them away again. The rectangle holds place and size, so a change in either is
        // noticed.
        Rect PlaceOfNews()
        {
            var news = game.Get<PopupManager>().Show<LevelNewsPopup>(new LevelNewsPopupData(5))!;
            game.Seconds(0.5f);
            var place = UIUtils.GetWorldRect(news.Body);
            game.Get<PopupManager>().Hide(news);
            game.Seconds(0.5f);
            return place;
        }
    }

    /// <summary>Whoever comes back on another island hasn't seen home since the game was started.</summary>
    [Theory]
    [InlineData(7, true, "Goat shed")]
    [InlineData(15, false, "Port")] // seen from the sea, though no way leads there yet
    public void What_a_level_opens_at_home_is_also_told_to_who_begins_elsewhere(int level, bool isLandClear, string building)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level) = ("TreasureIsland", level - 1);
            // The goat shed is told of only where there is clear land for it at home, whereas the
            // port is seen without.
            if (isLandClear) options.Content = content => content.ClearLand("Base");
        });
        game.TapTitleAway();
        game.Seconds(1);
        game.Get<SignalBus>().Fire<LevelCheatStartedSignal>();
        game.Get<LevelManager>().SetLevel(level);
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        // The home island isn't loaded here, so its buildings have to be known without its map.
        Assert.Contains(building, Scenes.All<LevelUpUnlockedItem>().Select(card => card.NameText.Text));
    }

    [Fact]
    public void The_card_of_a_level_names_what_the_trees_bear_that_can_be_planted_now()
    {
        // The star tells of the level the player has, so none needs to be gained first.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 22));
        game.TapTitleAway();
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.Contains("Plum", Scenes.All<LevelUpUnlockedItem>().Select(card => card.NameText.Text));
    }

    /// <summary>They may have clicked before the line of the new level came to it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void The_card_of_a_level_tells_of_more_room_for_energy_also_where_that_is_all(int level)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level - 1));
        game.TapTitleAway();
        game.Seconds(1);
        game.GainLevel();
        // The star is tapped while the line is still shown, so the news can't rely on the line
        // having ended.
        game.RunUntil(() => game.IsShown(nameof(LevelUpPopup)));
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.Contains("Room for 2 more energy", Scenes.All<LevelUpUnlockedItem>().Select(card => card.NameText.Text));
    }

    /// <summary>Nobody has spoken of the cove yet.</summary>
    [Fact]
    public void Castaways_read_no_news_from_home()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).Play(1137);
        // A lesson that is still going on could keep the tap from the star.
        game.RunUntil(() => !game.Get<ITutorialManager>().IsAnyTutorialActive());
        game.Get<SignalBus>().Fire<LevelCheatStartedSignal>();
        game.Get<LevelManager>().SetLevel(3); // there is more room for energy
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        // The star has opened, so the tap did arrive and the news stayed away for their own
        // reason.
        Assert.Equal((true, false), (game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy, game.IsShown(nameof(LevelNewsPopup))));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_card_of_a_level_keeps_goods_that_the_player_has_had_and_calls_them_new_no_more()
    {
        const int Beet = 50;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 6));
        game.TapTitleAway();
        game.Seconds(1);
        Assert.True(IsCalledNew());
        // Beets are in the bag now, and then gone again. Having had them once is what counts, so
        // the mark must not return at 0.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Beet, 2);
        Assert.False(IsCalledNew());
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Beet, 0);
        Assert.False(IsCalledNew());

        // Opens the card, reads the mark and closes the card again, so each call begins with the
        // star closed. Single fails if the beet is missing, so every call also checks that the
        // card still lists it.
        bool IsCalledNew()
        {
            game.Tap(nameof(ExperienceArea));
            game.Seconds(1);
            var isNew = Scenes.All<LevelUpUnlockedItem>().Single(card => card.NameText.Text == "Beet").NewIndicator.ActiveSelf;
            game.Tap(nameof(ExperienceArea));
            game.Seconds(1);
            return isNew;
        }
    }

    [Fact]
    public void A_level_reached_while_the_game_starts_is_celebrated_but_not_one_that_the_staff_sets()
    {
        using var game = new EconomyGame().Start();
        game.Signals.Fire<LevelCheatStartedSignal>();
        game.Get<LevelManager>().SetLevel(3);
        game.Signals.Fire<LevelCheatFinishedSignal>();
        // Set outside the two signals, so this one gets a card. As it is the first card to be
        // seen, level 3 can't have had any.
        game.Get<LevelManager>().SetLevel(1);
        game.Game.Seconds(2);
        Assert.Equal(1, Assert.IsType<LevelUpPopupData>(game.Popup).NewLevel);

        // 12 experience is enough for level 2. The game is closed right after it, so the
        // celebration has to come from the next start.
        game.Exchanges.Commit(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 12), 1, 0);
        game.Close().Start();
        game.Game.Seconds(2);
        Assert.Equal(2, Assert.IsType<LevelUpPopupData>(game.Popup).NewLevel);
    }
}
