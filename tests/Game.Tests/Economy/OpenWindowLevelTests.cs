/*
 * Opens a window, lets a level come while it is open, and looks at the same window again without
 * reopening it. So each window has to listen for the level, renew what depends on it and leave the
 * player's choice alone. The last two tests turn to the celebration: it waits behind a window, and
 * it takes its turn after the star.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings.Workshops;
using BrindleCove.Game.Tests.Voyages;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Whoever works on the island may bring a new level while the player looks at something else.</summary>
public sealed class OpenWindowLevelTests
{
    [Fact]
    public void What_a_level_puts_on_sale_can_be_bought_in_the_open_window()
    {
        const int Bench = 2021;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 11));
        game.TapTitleAway();
        var window = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(DecorationGame.Plinth)))!;
        game.Seconds(1);
        var cards = window.DecorationPopupScrollView;
        // The card may lie outside the visible part of the list, where a tap wouldn't reach it.
        cards.JumpTo(cards.Items.ToList().FindIndex(card => card.DecorationItemInfo.Type == Bench), 0.5f);
        game.Seconds(1);
        game.Tap($"Decoration_{Bench}");
        game.Seconds(1);
        Assert.Equal((Bench, false, true), Look());
        // From 11 to 12, where the bench goes on sale. It stays chosen, and only the lock gives
        // way to the price.
        game.GainLevel();
        game.Seconds(1);
        Assert.Equal((Bench, true, false), Look());
        Assert.Empty(game.Errors);

        (int? Chosen, bool IsForSale, bool IsLocked) Look() =>
            (window.ChosenType, window.GemButton.Object.ActiveSelf, window.DecorationInfoArea.UnlockObj.ActiveSelf);
    }

    [Fact]
    public void An_island_that_waits_for_a_level_opens_on_the_chart()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2018); // the story has spoken of the gardens
        game.AnswerGreetings();
        game.Get<LevelManager>().SetLevel(11);
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        // Kept across the change of level, so what is read afterwards shows that the open chart
        // renewed this very sign.
        var gardens = Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.GetMapInfo().TemplateName == "GardensOfGold");
        Assert.Equal(IslandLook.Locked, gardens.Look);
        game.Get<LevelManager>().SetLevel(12);
        game.Seconds(1);
        // The level is enough at 12, but the ship isn't mended, so the sign moves on to the next
        // reason instead of opening the way.
        Assert.Equal((IslandLook.OutOfReach, "Mend the ship first"), (gardens.Look, gardens.TaskText.Text));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_level_and_its_faces_come_into_the_open_profile()
    {
        const int Puffin = 512;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        game.TapTitleAway();
        var window = (ProfileEditPopup)game.Get<PopupManager>().Show(new ProfileEditPopupData())!;
        game.Seconds(1);
        game.Get<LevelManager>().SetLevel(16);
        game.Seconds(1);
        // Works only if the face was unlocked in the open window, as it is tapped without opening
        // the profile anew.
        game.Tap($"Avatar_{Puffin}");
        game.Seconds(1);
        Assert.Equal(("16", $"Avatar_{Puffin}"), (window.LevelText.Text, window.ChosenFace.Sprite?.Name));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever looks for something else begins with the first recipe, but only once.</summary>
    [Fact]
    public void What_is_chosen_in_a_workshop_stays_chosen()
    {
        using var mill = new WorkshopGame(level: 2);
        // The guide's wish counts for the first choice. If it were applied again when the level
        // renews the list, the flour that was tapped would be lost.
        mill.Game.Get<IGuideManager>().SetPreSelectResourceItem(WorkshopGame.Wheat);
        mill.Open();
        mill.Game.Tap($"Recipe_{WorkshopGame.Flour}");
        Assert.Equal(WorkshopGame.Flour, Chosen());
        mill.ReachNextLevel();
        Assert.Equal(WorkshopGame.Flour, Chosen());
        Assert.Empty(mill.Game.Errors);

        int? Chosen() =>
            mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.ActiveSelectArea.GetSelectedItem()?.ItemType;
    }

    [Fact]
    public void Whoever_looks_for_a_place_for_a_bed_reads_how_many_there_may_be_now()
    {
        using var game = new FarmGame();
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        // One level below the second limit, so the window opens with the first one.
        game.Get<LevelManager>().SetLevel(post.Limits[1].Level - 1);
        game.Get<PopupManager>().Show(new FarmEditModePopupData(game.Get<FarmPlacement>().BedOf(post), post));
        game.Whole.Seconds(1);
        var text = game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>()!.LimitText;
        Assert.Contains($"{post.Limits[0].Limit}", text.Text);
        // The text is read with no time passing in between, so it has to change as soon as the
        // level does.
        game.Get<LevelManager>().SetLevel(post.Limits[1].Level);
        Assert.Contains($"{post.Limits[1].Limit}", text.Text);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Their eyes are still where the window was.</summary>
    [Fact]
    public void A_level_reached_behind_a_window_is_celebrated_for_a_while_when_that_has_closed()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 19));
        game.TapTitleAway();
        game.Seconds(1);
        var popups = game.Get<PopupManager>();
        var window = popups.Show(new ProfileEditPopupData())!;
        game.Seconds(1);
        game.GainLevel();
        // Longer than a line would take to pass, so it would be gone by now if it had been shown
        // or used up behind the window.
        game.Seconds(15);
        Assert.False(popups.IsOpen<LevelUpPopup>());
        popups.Hide(window);
        game.RunUntil(popups.IsOpen<LevelUpPopup>, maxSeconds: 3);
        // The confetti must still be playing when the line appears, and not have run off while the
        // window was open.
        game.Seconds(0.3f);
        var line = popups.GetActivePopup<LevelUpPopup>()!;
        Assert.True(line.Confetti.IsPlaying || line.Shower.IsPlaying);
        game.Seconds(5);
        // More than 5 seconds after the window closed the line still stands there in full, with no
        // fading begun.
        Assert.Equal((true, 1), (line.LevelText.Object.ActiveInHierarchy, line.Line.Alpha));
        Assert.Empty(game.Errors);
    }

    /// <summary>They would lie on each other, and the news would be those of the level before.</summary>
    [Fact]
    public void A_new_level_lets_its_star_finish_and_takes_the_old_news_away()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 6));
        game.TapTitleAway();
        game.Seconds(1);
        var (star, popups) = (game.Get<ExperienceArea>(), game.Get<PopupManager>());
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.True(popups.IsOpen<LevelNewsPopup>());
        game.GainLevel();
        // Open here doesn't mean visible: the line has its turn already but keeps its body hidden
        // while the star is open.
        game.RunUntil(popups.IsOpen<LevelUpPopup>);
        game.Seconds(1);
        // The star shows its level, the line waits, and the news of level 6 are gone.
        Assert.Equal((true, false, false), Look());
        // The star closes by itself, with no tap, and that is what lets the line appear.
        game.RunUntil(() => !star.InfoArea.ActiveSelf);
        game.Seconds(0.5f);
        Assert.Equal((false, true, false), Look());
        Assert.Empty(game.Errors);

        (bool IsStarOpen, bool IsLineSeen, bool HasOldNews) Look() => (
            star.InfoArea.ActiveSelf, popups.GetActivePopup<LevelUpPopup>()?.Body.Object.ActiveSelf == true, popups.IsOpen<LevelNewsPopup>());
    }
}
