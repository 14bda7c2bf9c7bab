/*
 * Checks that a letter found on the map is shown once, is kept, and can be read again in the book
 * of the story. LetterReader.Take opens the page as soon as nothing else is playing, closing the
 * page fires LetterKeptSignal, and GetRead returns what has been found on a map. The tests run on
 * the map Base with its jetty or on a small island, except the last, which checks how lines are
 * parted into pages and needs no game.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Tests.Story;

public class FoundLetterTests
{
    private static readonly string[] Speakers = ["Maren", "Arlen"];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_opens_a_page_that_one_click_closes_and_can_be_read_again(bool isBeside)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var kept = new List<string>();
        // Subscribed before the letter is taken, so that a signal fired too early would be noticed
        // as well.
        game.Get<SignalBus>().Subscribe<LetterKeptSignal>(signal => kept.Add(signal.MapIndex));
        var jetty = FindJetty(game);
        game.Get<LetterReader>().Take(jetty);
        game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
        game.Seconds(2);
        // The page has been open for two seconds and the letter is not yet reported as kept; that
        // happens when the page closes.
        Assert.Empty(kept);
        // One case taps near a corner of the screen and the other in its middle, and either has to
        // close the page.
        game.Loop.Finger.Tap(isBeside ? new(30, 30) : Screen.Size / 2);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(["Base"], kept);

        // Taking the same letter again must not open the page a second time.
        game.Get<LetterReader>().Take(jetty);
        game.Seconds(3);
        Assert.False(game.IsShown(nameof(FoundPagePopup)));
        game.CloseFor(10);
        // The letter has to survive the closed game, and Assert.Single also rules out that the
        // second Take stored it twice.
        Assert.Contains("third plank", Assert.Single(game.Get<LetterReader>().GetRead("Base")).Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_letter_that_is_found_during_a_scene_opens_after_it()
    {
        const string Sight = "sight";
        // The camera move and the wait last about 3.5 seconds together, which leaves time to take
        // the letter while the scene still plays.
        var scene = SmallStory.Scene(
            Sight, ["MoveCamera", "TargetCellX", "40", "TargetCellY", "40", "Duration", "0.5"], ["Wait", "Duration", "3"]);
        scene.ComesBeforeRewards = true;
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("Base", content => SmallStory.AddTo(content, [scene])));
        game.TapTitleAway();
        var queue = game.Get<CutscenePlayQueue>();
        queue.Enqueue(Sight, "Base");
        game.RunUntil(queue.IsPlaying, maxSeconds: 40);
        game.Get<LetterReader>().Take(FindJetty(game));
        // The condition is also the check: whenever it is read during the scene, the page must be
        // closed, and it ends the wait once the queue has stopped.
        game.RunUntil(() =>
        {
            if (!queue.IsPlaying()) return true;
            Assert.False(game.Get<PopupManager>().IsOpen<FoundPagePopup>());
            return false;
        });
        game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>The thing is gone for good as soon as it is paid for, long before one sees what lies in it.</summary>
    [Fact]
    public void A_letter_is_found_even_if_the_game_is_killed_while_somebody_digs_it_out()
    {
        const string index = "TreasureIsland";
        // The cell given here, 10 and 12, is also the end of the id that is tapped below.
        var island = new SmallIsland(index, 2).Square(20).With(MapItemType.Other, "LogBook", 10, 12);
        using var game =
            TestGame.Start(options => (options.Island, options.Level, options.Content) = (index, 20, content => island.AddTo(content)));
        game.AnswerGreetings();
        game.Get<ICameraController>().SetPositionAndZoom(new(10, 12), 0.5f);
        var gone = false;
        game.Get<SignalBus>().Subscribe<MapItemDataRemovedSignal>(() => gone = true);
        game.Tap("Other_LogBook_2_10-12");
        game.Seconds(1);
        game.Tap("Other_LogBook_2_10-12");
        game.RunUntil(() => gone, 60);
        // Saved as soon as the removal is reported and killed two frames later, so the loaded game
        // no longer has the thing and must already have its letter.
        game.Get<DataManager>().Save();
        game.Frames(2);
        game.Kill();
        Assert.Single(game.Get<LetterReader>().GetRead(index));
        Assert.Empty(game.Errors);
    }

    /// <summary>It hung at quests only, so it was gone as soon as it was whole.</summary>
    [Fact]
    public void Whoever_has_no_quest_left_still_has_the_book_of_the_story()
    {
        const int LastOnGardens = 3007;
        using var game = TestGame.Start(options => options.Island = "Base"); // all of it is told there
        game.TapTitleAway();
        game.Get<LetterReader>().Take(FindJetty(game));
        game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
        game.Seconds(2);
        game.Press(Key.Enter);
        game.Seconds(3);
        game.Tap(nameof(ToldBook));
        game.RunUntil(() => game.IsShown(nameof(ToldPopup)));
        var book = game.Get<PopupManager>().GetActivePopup<ToldPopup>()!.Data;
        // The book must hold the long story told so far and, apart from it, this one letter.
        Assert.True(book.Earlier.Count > 100);
        Assert.Contains("third plank", Assert.Single(book.Later).Text, StringComparison.Ordinal);
        game.CloseWindows();

        game.Reopen(2047);
        game.RunUntil(() => !game.IsShown(nameof(ToldBook)));
        // The button for the book is hidden by now, so the lines are asked for directly, for a
        // quest other than those of this map.
        var told = Contexts.Of(SceneNames.Main).New<ToldLines>();
        var elsewhere = game.Get<IStoryQuestManager>().GetStoryQuestInfo(LastOnGardens)!;
        Assert.Contains("third plank", told.FindLater(elsewhere)[^1].Text, StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_page_ends_between_two_lines_and_the_next_one_says_who_speaks()
    {
        var lines = Enumerable.Range(0, 6).Select(i => new ToldLine(Speakers[i / 4], new string((char)('a' + i), 14))).ToList();
        // Four lines have 56 letters and could fit into 60, but five have 70, so the six lines
        // need more than one page.
        var pages = WrittenPage.Part(lines, text => text.Count(char.IsAsciiLetterLower) <= 60);
        Assert.True(pages.Count > 1);
        // A line that was cut in two would be found whole on no page, and a repeated one on two.
        Assert.All(lines, line => Assert.Single(pages, page => page.Text.Contains(line.Text, StringComparison.Ordinal)));
        Assert.All(pages, page => Assert.StartsWith("<color", page.Text, StringComparison.Ordinal));
    }

    /// <summary>
    /// Looks in the placement data of the map instead of among its live items, and First throws if
    /// there is no jetty.
    /// </summary>
    private static MapItemDefinition FindJetty(TestGame game) =>
        game.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item is { ItemType: MapItemType.RestorableBuilding, ItemSubType: "Jetty" });
}
