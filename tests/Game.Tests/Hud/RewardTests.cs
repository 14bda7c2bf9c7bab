/*
 * Follows rewards from the moment they are granted until they are in the player's stock, and
 * checks the windows that announce them. RewardGiver opens a RewardPopup, closing it sends icons
 * to the counters, and the tests compare what game.Count says before and after. Some of them end
 * the game and start it again with CloseFor, to see that nothing is lost or paid twice. Others
 * cover celebrations of new levels, the pauses that FestiveWindows keeps between gifts, selling
 * from the storage and a change of language.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.PickOne;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Tests.Buildings.Workshops;

namespace BrindleCove.Game.Tests.Hud;

/// <summary>Rewards reach the player once, whatever they do with the windows that show them.</summary>
public sealed class RewardTests
{
    /// <summary>
    /// A subtype of ExchangeType.ResourceItem. Count with a single argument takes such a subtype,
    /// while coins need type and subtype.
    /// </summary>
    private const int Wheat = 80;
    private const int Compost = 1200;
    private const int Reason = 7;

    [Theory]
    [InlineData("button")]
    [InlineData("enter")]
    [InlineData("escape")]
    [InlineData("another window's hint")]
    public void Rewards_fly_to_their_counters_and_arrive_once(string wayOut)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var before = (Coins: game.Count(ExchangeType.Score, ScoreType.Coin), Wheat: game.Count(Wheat));
        // Coins are listed twice, as 120 and 3, so the balance must grow by 123. Paying one entry
        // or letting one replace the other would show.
        List<ExchangeData> rewards = [new(ExchangeType.Score, ScoreType.Coin, 120), new(ExchangeType.ResourceItem, Wheat, 2),
            new(ExchangeType.Score, ScoreType.Coin, 3), new(ExchangeType.DecorationItem, 2022, 1)];
        game.Get<RewardGiver>().Give(rewards, Reason, "ui.popup.reward.title");
        game.RunUntil(() => game.IsShown("RewardPopup"));
        game.Seconds(1);
        // As long as the window is open the coins aren't in the balance yet, so the increase below
        // belongs to closing it.
        Assert.Equal(before.Coins, game.Count(ExchangeType.Score, ScoreType.Coin));

        Leave(game, wayOut);
        game.Seconds(5);
        Assert.False(game.IsShown("RewardPopup"));
        Assert.Equal((before.Coins + 123, before.Wheat + 2), (game.Count(ExchangeType.Score, ScoreType.Coin), game.Count(Wheat)));
        // N0 rounds to whole numbers and puts in the group separators of the current culture, so
        // the counter has to write its number in the same way.
        Assert.Equal($"{before.Coins + 123:N0}", game.Get<CoinArea>().CountText.Text);
        Assert.True(game.Get<CoinArea>().IsShown());
        Assert.Empty(game.Errors);

        // A payment that was still noted as open would be made again at the next start, and the
        // balance would rise a second time.
        game.CloseFor(10);
        Assert.Equal(before.Coins + 123, game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    [Fact]
    public void Icons_stay_close_to_their_place_before_they_fly()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // The search begins at the full height of the screen. If no icon turns up the value stays
        // there, above the allowed range, and the test fails instead of passing unseen.
        var (place, lowest) = (Screen.Size / 2, Screen.Size.Y);
        game.Get<ITweenManager>()
            .CreateRewardTweenToTarget<UIRewardTween>(new Vector3(place, 0), new(new(ExchangeType.ResourceItem, Wheat, 5)));
        // Twenty looks, 0.05 s apart, cover the first second, in which the icons spread out before
        // they leave.
        for (var i = 0; i < 20; i++)
        {
            game.Seconds(0.05f);
            foreach (var icon in Scenes.All<UIRewardTween>()) lowest = Math.Min(lowest, icon.Transform.Position.Y);
        }

        // With a screen 1080 high the icons start at 540 and may sink to 510, but no lower.
        Assert.InRange(lowest, place.Y - 30, place.Y);
    }

    [Fact]
    public void A_gift_tells_its_name_to_a_mouse_that_rests_on_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<RewardGiver>()
            .Give([new(ExchangeType.Score, ScoreType.Coin, 5), new(ExchangeType.ResourceItem, Wheat, 2)], Reason, "ui.popup.reward.title");
        game.RunUntil(() => game.IsShown("RewardPopup"));
        game.Seconds(1);
        var wheat = Scenes.All<RewardUIElement>().Single(gift => gift.ExchangeData.SubType == Wheat);
        Assert.StartsWith("Wheat", game.TextAtMouse(wheat), StringComparison.Ordinal);

        game.Press(Key.Enter); // the window goes, and the mouse stays where it is
        game.Seconds(2);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody can choose between things that they don't know.</summary>
    [Fact]
    public void Whoever_may_choose_a_gift_hears_what_it_is_for()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<ISelectableRewardManager>().ShowSelectionRewardPopup(() => { });
        game.Seconds(1);
        var compost = Scenes.All<RewardUIElement>().Single(gift => gift.ExchangeData.SubType == Compost);
        // (?s) lets the dot match line breaks too, so the name may stand in the first line and the
        // duration in a later one.
        Assert.Matches("(?s)^Compost.+an hour", game.TextAtMouse(compost.Parts.Icon));
    }

    [Fact]
    public void A_gift_can_bear_the_picture_of_an_offer_and_grow()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<RewardGiver>().Give([new(ExchangeType.ResourceItem, Wheat, 2)], Reason, "ui.popup.reward.title");
        game.RunUntil(() => game.IsShown("RewardPopup"));
        game.Seconds(1);
        var gift = Scenes.All<RewardUIElement>().Single();
        // Read before the change, because the new size counts from the scale that the gift already
        // has: 0.8 would become 1.2, not 1.5.
        var size = gift.Transform.LocalScale.X;

        gift.SetSpecialImage("Gem");
        gift.SetImageSize(1.5f);
        Assert.Equal(("Gem", 1.5f * size), (gift.Parts.Icon.Sprite?.Name, gift.Transform.LocalScale.X));
    }

    [Fact]
    public void Every_level_is_celebrated_and_paid()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var levels = game.Get<ExperienceManager>();
        var (level, coins) = (game.Get<LevelManager>().GetLevel(), game.Count(ExchangeType.Score, ScoreType.Coin));
        // Rewards are looked up by the level that is left, not the one that is reached. Going from
        // 5 to 8 pays for 5, 6 and 7.
        int[] left = [level, level + 1, level + 2];
        var promised = left.SelectMany(levels.GetRewardsForLevel)
            .Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Coin }).Sum(reward => reward.Value);

        // Grants just what is missing to the target of the last of these levels. At level 5 that
        // is the target of level 7, which ends at level 8 and passes three levels in one step.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Experience,
                levels.GetExperienceTargetForLevel(level + 2) - game.Count(ExchangeType.Score, ScoreType.Experience)), Reason);
        HashSet<int> celebrated = [];
        game.RunUntil(() => game.IsShown("LevelUpPopup"));
        // The cards come one after another in Aside. The loop ends when no further card has
        // followed within the 3 seconds below, and the count after it tells whether it ended too
        // early.
        while (game.Get<PopupManager>().Aside?.Data is LevelUpPopupData celebration)
        {
            // Add returns false for a number that is already in the set, so a level that is
            // celebrated twice fails here.
            Assert.True(celebrated.Add(celebration.NewLevel));
            // Waits for this very card to go, by reference, since the next one has data of the
            // same type.
            game.RunUntil(() => !ReferenceEquals(game.Get<PopupManager>().Aside?.Data, celebration), maxSeconds: 13);
            game.Seconds(3);
        }

        game.Seconds(5);
        Assert.Equal(left.Length, celebrated.Count);
        Assert.Equal((level + 3, coins + promised), (game.Get<LevelManager>().GetLevel(), game.Count(ExchangeType.Score, ScoreType.Coin)));
        Assert.Equal($"{level + 3}", game.Get<ExperienceArea>().LevelText.Text);
    }

    [Fact]
    public void Whoever_plays_on_beside_a_new_level_gets_what_they_click_and_has_time_to_read()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        // The place of the button is taken before the card appears, so the tap goes where the
        // player would have aimed without it.
        var (level, button) = (game.Get<LevelManager>().GetLevel(), UIUtils.GetWorldRectCenter(game.Get<SettingsArea>().Rect()));
        game.GainLevel();
        game.RunUntil(() => game.IsShown("LevelUpPopup"));
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(button);
        game.RunUntil(() => game.IsShown("SettingsPopup"), maxSeconds: 2);
        game.Seconds(9);
        game.Press(Key.Escape);
        game.Seconds(2);
        // At least 11.2 seconds (0.2 + 9 + 2) after it came, the card must still be there, for the
        // settings have taken the player's attention. After that it has to leave by itself within
        // 8 seconds.
        Assert.Equal((true, level + 1), (game.IsShown("LevelUpPopup"), game.Get<LevelManager>().GetLevel()));
        game.RunUntil(() => !game.IsShown("LevelUpPopup"), maxSeconds: 8);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Numbers_earned_meanwhile_rise_beside_the_card_of_a_new_level()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        game.GainLevel();
        game.RunUntil(() => game.IsShown("LevelUpPopup"));
        game.Seconds(1);
        var card = UIUtils.GetWorldRect(game.Get<PopupManager>().Aside!.Rect());
        ExchangeData[] earned = [new(ExchangeType.Score, ScoreType.Experience, 15), new(ExchangeType.Score, ScoreType.Coin, 15)];
        foreach (var reward in earned)
        {
            // Both flights start in the middle of the card, where their numbers would cover it
            // unless they were moved aside.
            game.Get<ITweenManager>().CreateRewardTweenToTarget<QuestFinishRewardTween>(
                new Vector3(card.Center, 0), new(reward) { IsInPassing = true }, maxTweenCount: 5);
        }

        game.Seconds(0.5f);
        var numbers = Scenes.All<EarnedTween>().Select(number => UIUtils.GetWorldRect(number.RectTransform)).ToList();
        Assert.Equal(2, numbers.Count);
        Assert.DoesNotContain(numbers, number => number.Overlaps(card));
        // The number nearest to the card begins at its right edge or at most 50 units beyond, so
        // they may not escape to some far corner either.
        Assert.InRange(numbers.Min(number => number.X), card.XMax, card.XMax + 50);
        Assert.False(numbers[0].Overlaps(numbers[1]));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Numbers_make_way_for_those_that_were_earned_beside_them_wherever_the_view_has_gone()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(1);
        var view = game.Get<ICameraController>().CameraPositionController;
        // Two units apart in the world. Once the view has moved by the same amount, the second
        // place appears on the screen where the first was.
        var (first, next) = (view.GetWorldPosition(), view.GetWorldPosition() + new Vector3(2, 0, 0));
        Earn(1, first);
        view.SetPosition(next); // it lies now where the first place lay
        game.Frames(2);
        Earn(2, first);
        Earn(3, next);
        // "+2" shares its place in the world with "+1" and moves up to order 1. "+3" starts at 0
        // again, though on the screen it lies where "+1" was created. Sorting the texts makes the
        // comparison independent of the order in which Scenes lists them.
        Assert.Equal(["+1 0", "+2 1", "+3 0"],
            Scenes.All<EarnedTween>().Select(number => $"{number.TweenText!.Text} {number.TweenOrder}").Order());

        void Earn(int coins, Vector3 place) => game.Get<ITweenManager>().CreateRewardTweenFromWorldPosition<MapItemRewardTween>(
            place, new(new(ExchangeType.Score, ScoreType.Coin, coins)) { IsInPassing = true });
    }

    [Fact]
    public void Between_two_gifts_the_player_plays_and_only_a_new_level_comes()
    {
        // Sets the island and a pause of 100 seconds between festive gifts in one assignment. The
        // waits below are chosen to stay within that pause.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsBetweenGiftsKey]) = ("Base", "100"));
        game.Seconds(4);
        var (popups, coins) = (game.Get<PopupManager>(), game.Count(ExchangeType.Score, ScoreType.Coin));
        for (var gift = 0; gift < 2; gift++)
            game.Get<RewardGiver>().Give([new(ExchangeType.Score, ScoreType.Coin, 5)], Reason, "ui.popup.reward.title", isFestive: true);
        game.RunUntil(() => game.IsShown("RewardPopup"));
        game.Seconds(1);
        game.Press(Key.Enter);
        // Twenty seconds are well inside the pause, so the second gift must still be held back.
        game.Seconds(20);
        Assert.False(popups.IsAnyPopupOpen());

        game.GainLevel();
        // A new level doesn't have to wait for the pause between gifts to end. Twenty seconds
        // later its card has gone, and the second gift is still not there.
        game.RunUntil(() => game.IsShown("LevelUpPopup"));
        game.Seconds(20);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => game.IsShown("RewardPopup"), maxSeconds: 100);
        // The window has only just appeared when the tap comes, and a tap at that moment must not
        // close it.
        game.Seconds(0.6f);
        game.Loop.Finger.Tap(new(30, 30)); // meant for the island
        game.Seconds(1);
        Assert.True(game.IsShown("RewardPopup"));
        game.CloseFor(10); // what was shown is theirs, seen or not
        // At least 10 and not exactly 10, because the new level may have paid coins as well.
        Assert.True(game.Count(ExchangeType.Score, ScoreType.Coin) >= coins + 10);
    }

    [Fact]
    public void A_gift_whose_window_still_waits_as_the_game_ends_is_shown_at_the_next_start()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[FestiveWindows.SecondsBetweenGiftsKey]) = ("Base", "100"));
        game.Seconds(4);
        var before = Held();
        // Each gift is given by a call of its own, so there are two windows. The one with the
        // coins comes first, and the wheat has to wait for the pause.
        foreach (var gift in (ExchangeData[])[new(ExchangeType.Score, ScoreType.Coin, 5), new(ExchangeType.ResourceItem, Wheat, 2)])
            game.Get<RewardGiver>().Give([gift], Reason, "ui.popup.reward.title", isFestive: true);
        game.RunUntil(() => game.IsShown("RewardPopup"));
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(4);
        // The coins have arrived and the wheat has not: a gift is added with its own window, not
        // when it is granted.
        Assert.Equal((before.Coins + 5, before.Wheat), Held());

        game.CloseFor(10);
        // The limit of 40 seconds is shorter than the pause of 100, so the waiting gift has to
        // come soon after the start.
        game.RunUntil(() => game.IsShown("RewardPopup"), maxSeconds: 40);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(4);
        // A second restart shows that the gift is settled: within 40 seconds no window comes back,
        // and the wheat has been added once.
        game.CloseFor(10);
        game.Seconds(40);
        Assert.Equal((before.Coins + 5, before.Wheat + 2, false), (Held().Coins, Held().Wheat, game.IsShown("RewardPopup")));
        Assert.Empty(game.Errors);

        (int Coins, int Wheat) Held() => (game.Count(ExchangeType.Score, ScoreType.Coin), game.Count(Wheat));
    }

    /// <summary>They are greeted with one window, not with all that was due.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(15, false)]
    public void Whoever_was_away_for_weeks_finds_gifts_that_still_waited_on_the_counter(int days, bool isShown)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(4);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        // The game is closed straight after this, before the player could see or accept the gift,
        // so it is still waiting when they return.
        game.Get<ExchangeManagerWrapper>().Commit([new(ExchangeType.Score, ScoreType.Coin, 5)], Reason, title: "ui.popup.reward.title");
        game.CloseFor(days * 24 * 60 * 60);
        game.Seconds(3);
        // Read from the balance: after one day the gift is announced again and its 5 coins are
        // still to come, while after 15 days they have been added without waiting for the player.
        Assert.Equal(coins + (isShown ? 0 : 5), game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    /// <summary>It would close the panel of the quest below their click.</summary>
    [Fact]
    public void A_celebration_waits_while_the_player_works_at_a_quest()
    {
        using var mill = new WorkshopGame(hasStory: true);
        var game = mill.Game;
        game.TapTitleAway();
        var (popups, quests) = (game.Get<PopupManager>(), game.Get<StoryQuestsArea>());
        // The rows fill some time after the start. Waiting for a top quest is what permits the
        // null-forgiving access below.
        game.RunUntil(() => quests.Rows.TopQuestModel != null, maxSeconds: 20);
        game.Seconds(2);
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        game.Seconds(0.5f);
        game.Get<FestiveWindows>().Queue(new MapComingSoonPopupData());
        game.Seconds(6);
        // Uppermost is null while no window is open, so the name is null too. Six seconds give the
        // queued window ample time to appear if it didn't wait.
        Assert.Equal((true, null), (quests.Details.Panel.IsShown(), popups.Uppermost?.Object.Name));
        quests.HideDetails();
        // Closing the details is all that is needed: the window is still queued and comes without
        // being asked for again.
        game.RunUntil(popups.IsOpen<MapComingSoonPopup>, maxSeconds: 5);
    }

    [Fact]
    public void Goods_are_sold_from_the_storage()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // An odd number, so that the rounding of the suggested half can be seen: 7 / 2 = 3.5
        // becomes 4, and 3 remain.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 7);
        game.Seconds(4);
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.TapIn("InventoryArea", "Touch");
        game.RunUntil(() => game.IsShown($"Goods_{Wheat}"));
        game.Seconds(1);
        game.Tap($"Goods_{Wheat}");
        game.Seconds(0.5f);
        game.Tap("SellButton"); // half of them, and half a piece more
        game.Frames(2);
        // The goods leave the storage at once, but the coins are still on their way and count when
        // they arrive. The 4 pieces bring 8 coins, 2 for each.
        Assert.Equal((3, coins), (game.Count(Wheat), game.Count(ExchangeType.Score, ScoreType.Coin)));
        game.Seconds(4);
        Assert.Equal(coins + 8, game.Count(ExchangeType.Score, ScoreType.Coin));
    }

    [Fact]
    public void Open_windows_follow_the_language()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(4);
        game.TapIn("SettingsArea", "round");
        game.RunUntil(() => game.IsShown("SettingsPopup"));
        game.Seconds(1);
        var settings = game.Get<PopupManager>().GetActivePopup<SettingsPopup>()!;
        List<LocalizedLabelUI> labels = [];
        // Collects the labels once, before the change. The same objects are asked again
        // afterwards, so the open window has to translate itself and can't just be replaced by a
        // new one.
        settings.Object.GetAll(labels, below: true);
        Assert.Contains(labels, label => label.GetText() == "Settings");

        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Frames(2);
        Assert.Contains(labels, label => label.GetText() == "Einstellungen");
        Assert.DoesNotContain(labels, label => label.GetText() is "Settings" or "Music");
    }

    /// <summary>As when a journey begins in that moment.</summary>
    [Fact]
    public void Rewards_of_a_window_that_closes_as_it_opens_arrive_too_and_the_counters_come_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        var before = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Get<RewardGiver>().Give([new(ExchangeType.Score, ScoreType.Coin, 120)], Reason, "ui.popup.reward.title");
        Assert.True(game.Get<PopupManager>().IsOpen<RewardPopup>());
        // No frame has passed since the window opened, so its rewards haven't been laid out over
        // time as in the other tests, and closing it must pay them all the same.
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(6);
        Assert.Equal(before + 120, game.Count(ExchangeType.Score, ScoreType.Coin));
        // The window may hide the counter while it is open. Closing it this early must undo that
        // too, or the coins would stay out of sight.
        Assert.False(game.Get<IHudController>().IsHudAreaHidden(HudAreaType.Coin));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The keys are pressed twice in a row, so that a second press during the closing would reveal
    /// a double payment. Any other text than the three named ends in the default case, where code
    /// closes the windows without input from the player.
    /// </summary>
    private static void Leave(TestGame game, string wayOut)
    {
        switch (wayOut)
        {
            case "button":
                game.TapIn("RewardPopup", "Button");
                break;
            case "enter":
                game.Press(Key.Enter);
                game.Press(Key.Enter);
                break;
            case "escape":
                game.Press(Key.Escape);
                game.Press(Key.Escape);
                break;
            default:
                game.Get<PopupManager>().HideActivePopups();
                break;
        }
    }
}
