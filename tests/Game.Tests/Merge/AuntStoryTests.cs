/*
 * Plays the quests around the merge table and its album of torn pages, at home, at the table and
 * far away. Each test starts a game of its own, mostly jumps to a quest, lets Beachcomber hear the
 * story out and then fills orders, either in real visits or by firing MergeOrderCompletedSignal.
 * SitAtTable does that groundwork for the tests that begin at the table. HearNews reads what comes
 * up at home and returns the names of dialogues and pages, which is how the tests see the order of
 * the story. Services are asked for anew after a game was killed or closed.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Live.Islands;
using BrindleCove.MergeGame.Board;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Merge;

/// <summary>The quests of the net loft, from the luggage on the path to the last page of the album.</summary>
public sealed class AuntStoryTests
{
    /// <summary>
    /// A bound for the loop of visits, so a story that gets stuck fails the test instead of running
    /// on.
    /// </summary>
    private const int MostVisits = 45;

    /// <summary>Until the table's energy is all there again.</summary>
    private const float SecondsBetweenVisits = 12_100;

    /// <summary>
    /// The quest to jump to, the quest that must be finished at the end, and the album pages that
    /// must have come on the way, in this order.
    /// </summary>
    [Theory]
    [InlineData(2251, 2255, "Album1 Album2 Album3")]
    [InlineData(2256, 2256, "Album4")] // it also waits for another story
    public void Whoever_serves_the_aunts_customers_hears_her_story(int first, int last, string pages)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(first);
        var story = game.Get<IStoryQuestManager>();
        new Beachcomber(game).ListenToStory();
        var player = new PatientPlayer(game);
        // Gives the player up to 20 rounds to finish the first quest. If that is finished already,
        // no round is played.
        for (var minutes = 0; minutes < 20 && !story.IsFinished(2251); minutes++) player.Play(60);
        // The player must have got this far without being helped.
        Assert.Empty(player.HelpedWith);

        var news = HearNews(game, seconds: 60);
        // A visit is played, its news is read at home, and then the game rests until there is
        // energy for the next one. News is read after the rest as well, as some may come only on
        // the return.
        for (var visits = 0; visits < MostVisits && !story.IsFinished(last); visits++)
        {
            game.PlayMergeVisit();
            news.AddRange(HearNews(game, seconds: 60));
            game.Minimize(SecondsBetweenVisits);
            news.AddRange(HearNews(game, seconds: 10));
        }

        Assert.True(story.IsFinished(last));
        news.AddRange(HearNews(game, seconds: 60));
        // HearNews drops repeats only within one call, so names from several calls are made
        // distinct here. Dialogues are left out by their names.
        Assert.Equal(pages, string.Join(' ', news.Where(name => name.StartsWith("Album", StringComparison.Ordinal)).Distinct()));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever stays at the table does everything there, and hears at home what it was for.</summary>
    [Fact]
    public void Every_order_counts_though_news_waits_at_home()
    {
        using var game = SitAtTable(2252); // the order of the lesson ends the first quest
        game.Seconds(5);
        // The first reading fires no order and shows where the counter starts. Each later one
        // fires a single order: the fourth fills the first quest, so the counter goes from 3/4 to
        // 0/5 without anybody having been home. ToList runs this once, or a second pass over the
        // query would fire more orders.
        Assert.Equal(["0/4", "1/4", "2/4", "3/4", "0/5", "1/5", "2/5"], Enumerable.Range(0, 7).Select(orders =>
        {
            if (orders > 0) game.Get<SignalBus>().Fire(new MergeOrderCompletedSignal());
            game.Frames(3);
            return Scenes.All<Label>().Single(label => label.Object.GetAbove<TableButton>()?.Object.Name == "AlbumCounter").Text;
        }).ToList());

        game.Tap("AlbumButton");
        game.Seconds(1);
        // The filled page waits for its scene at home, while the next one already counts its
        // orders. Cards with nothing but a question mark are left out.
        Assert.Equal(["News at home", "Orders: 2/5"], Scenes.All<Label>().Where(label => label.Object.GetAbove<AlbumPageCard>() != null)
            .Select(label => label.Text).Where(text => text != "?"));
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        game.RunUntil(() => !TileMap.IsManagerActive());
        // At home the news comes in the order of the story, though the orders ran ahead of it.
        Assert.Equal(["dlg_2252_knack", "dlg_2253_album", "Album1"], HearNews(game, 120));

        var pages = game.Get<AlbumManager>();
        // The second page is laid by hand before its quest is done.
        pages.KeepWhole(pages.GetPages().ElementAt(1).Info); // whoever has laid a page already isn't asked to do so
        // The counter stood at 2/5, so three more orders fill it. Only the dialogue follows then,
        // and no puzzle opens for a page that is whole already.
        for (var i = 0; i < 3; i++) game.Get<SignalBus>().Fire(new MergeOrderCompletedSignal());
        Assert.Equal(["dlg_2254_race"], HearNews(game, 60));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_asks_for_the_way_to_the_table_sees_the_loft()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2252);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var story = game.Get<IStoryQuestManager>();
        story.ShowHint(story.GetStoryQuestModel(2252)!.TaskModels[0]);
        game.Seconds(2);
        var loft = Scenes.First<NetLoftBehaviour>()!.MapItem;
        // The loft must lie within a third of the screen's height from the middle of the screen.
        // The camera has had two seconds to get there.
        Assert.InRange((game.PlaceOnMap(loft.Definition.Id!) - (Screen.Size / 2)).Length(), 0, Screen.Size.Y / 3);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_clicks_the_arrow_over_the_loft_while_a_scene_begins_comes_to_the_table_after_it()
    {
        const string sight = "sight";
        // A short scene that does nothing but move the camera for half a second, so the test knows
        // exactly what is waiting and when it is over.
        var scene = SmallStory.Scene(sight, ["MoveCamera", "TargetCellX", "6", "TargetCellY", "86", "Duration", "0.5"]);
        scene.ComesBeforeRewards = true;
        using var game = TestGame.Start(options =>
            (options.IsStaff, options.Content) = (true, content => SmallStory.AddTo(content, [scene])));
        game.JumpTo(2252);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var (scenes, table, loft) =
            (game.Get<CutscenePlayQueue>(), game.Get<IMergeLaunchManager>(), Scenes.First<NetLoftBehaviour>()!.MapItem);
        // The guide of the other quest is awaited and cleared away first. Otherwise it could come
        // up later and take the place of the arrow over the loft.
        game.RunUntil(game.Get<IGuideManager>().IsAnyGuideActive); // another quest shows once where it goes on
        game.Get<IGuideManager>().ResetGuide();
        game.Get<IGuideManager>().AddMapItemGuide(loft);
        game.Seconds(2);
        game.Get<SignalBus>().Fire(new RestorationAnimationFinishedSignal(loft)); // it is looked at first
        scenes.Enqueue(sight, "Base");
        game.Seconds(0.5f);
        // Makes sure the tap falls in the gap that matters: the scene is queued, but has not
        // begun.
        Assert.True(scenes.IsWaitingPlaying());
        game.TapIn("WorldArrow", "ArrowButton");
        // The check inside the condition runs each time the condition is asked, so the table must
        // stay closed during the whole wait and not just at its end.
        game.RunUntil(() =>
        {
            Assert.False(table.IsAway);
            return scenes.IsPlaying();
        });
        game.RunUntil(() => !scenes.IsPlaying());
        // The tap must not be lost either. Once the scene is over, the table has two seconds to
        // open without another tap.
        game.RunUntil(() => table.IsAway, maxSeconds: 2);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_loft_calls_when_one_comes_home_and_until_one_has_played()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2253);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        Assert.True(Calls());
        // A visit uses up what the loft was calling for, so steam and arrow must go. The long rest
        // afterwards brings both back.
        game.PlayMergeVisit();
        game.Seconds(2); // it looks once a second, and the arrow comes a little later
        Assert.False(Calls());
        game.Minimize(SecondsBetweenVisits);
        game.Seconds(2);
        Assert.True(Calls());

        // Steam and arrow are two signs of the same call. Each question also checks that they
        // agree, so one without the other fails the test at once.
        bool Calls()
        {
            var loft = Scenes.First<NetLoftBehaviour>()!;
            var hasArrow = game.Get<IStationaryGuideManager>().HasStationaryGuide(loft.MapItem);
            Assert.Equal(loft.Steam.IsPlaying, hasArrow);
            return hasArrow;
        }
    }

    [Fact]
    public void Nobody_is_called_to_a_ruin()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(3);
        // Inactive objects are searched too, as the loft may be switched off while it is a ruin.
        // There must be exactly one, or the missing arrow would mean nothing.
        var loft = Assert.Single(Scenes.All<NetLoftBehaviour>(inactive: true)).MapItem;
        Assert.False(game.Get<IStationaryGuideManager>().HasStationaryGuide(loft));
    }

    /// <summary>Once it took more of them.</summary>
    [Fact]
    public void Whoever_has_filled_enough_orders_already_gets_the_page_at_the_next_start()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2253);
        var story = game.Get<StoryQuestManager>();
        // Sets the progress to 7 where the quest asks for 4, as if orders had been counted against
        // a larger target.
        story.GetStoryQuestModel(2253)!.TaskModels[0].ChangeProgress(7);
        // The quest data is saved and then synced before the kill. The next start can find only
        // what was stored by then.
        story.SaveData(isImmediate: true);
        game.Get<DataManager>().SyncData(false);
        game.Kill();
        game.Seconds(3);
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(2253));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Quests_of_the_table_step_down_below_the_story_once_they_were_seen()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2253);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Seconds(15);
        // The sibling index gives the order in which the rows stand in the list, so the last of
        // these is the lowest row.
        var rows = Scenes.First<StoryQuestsArea>()!.Rows.All.OrderBy(row => row.Transform.SiblingIndex)
            .Select(row => row.GetModel().GetQuestInfo().QuestId).ToList();
        // With a single row, the last would also be the first, and the next check would say
        // nothing about the order.
        Assert.True(rows.Count > 1);
        Assert.Equal(2253, rows[^1]);
    }

    [Fact]
    public void A_quest_that_ends_at_the_table_is_announced_there()
    {
        using var game = SitAtTable(2252);
        // The words must come within 4 seconds and still be there 4 seconds later.
        game.RunUntil(() => game.Get<TooltipComponent>().Text.Text.StartsWith("Done: Two of a kind!", StringComparison.Ordinal), 4);
        game.Seconds(4);
        Assert.True(game.Get<TooltipComponent>().IsShowing); // slow readers are still at it
        Assert.Empty(game.Errors);
    }

    /// <summary>The gifts come over the table while the words would still be fading in.</summary>
    [Fact]
    public void A_quest_that_ends_with_an_order_for_a_chest_is_announced_once_the_gifts_are_taken()
    {
        // Sets the first stage of every track of the merge event to a target of 1, so the single
        // order of the lesson earns a gift as well as ending the quest.
        using var game = SitAtTable(2252, content => content.ChangeTable("CascadeEvents", table =>
        {
            var weeks = table["CascadeEventInfos"]!.AsArray().First(row => (string?)row!["FeatureType"] == "Merge")!["TrackInfos"]!;
            foreach (var week in weeks.AsArray()) week!["StageInfos"]![0]!["TargetProgress"] = 1;
        }));
        var (popups, remark) = (game.Get<PopupManager>(), game.Get<TooltipComponent>());
        game.RunUntil(() => popups.CurrentPopup is AnimatedRewardPopup, 4);
        game.Seconds(3);
        // Gifts may open one after another, so Escape is pressed at each look until no window is
        // left.
        game.RunUntil(() =>
        {
            if (popups.IsAnyPopupOpen()) game.Press(Key.Escape);
            return !popups.IsAnyPopupOpen();
        });
        // Both the text and its being shown are asked for, as the text alone does not tell that
        // anybody can read it. It must also stay for the next three seconds.
        game.RunUntil(() => remark.IsShowing && remark.Text.Text.StartsWith("Done: Two of a kind!", StringComparison.Ordinal), 4);
        game.Seconds(3);
        Assert.True(remark.IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_counter_beside_the_table_goes_with_the_last_page()
    {
        using var game = SitAtTable(2256);
        game.Seconds(5);
        // The counter must be seen first, or its absence at the end would prove nothing.
        Assert.True(game.IsShown("AlbumCounter"));
        // The number of orders is taken from the quest itself, so the test still fills it exactly
        // when the content changes.
        var orders = game.Get<IStoryQuestManager>().GetStoryQuestModel(2256)!.TaskModels[0].TaskInfo.Target;
        for (var i = 0; i < orders; i++) game.Get<SignalBus>().Fire(new MergeOrderCompletedSignal());
        game.Frames(3);
        Assert.False(game.IsShown("AlbumCounter"));
        Assert.Empty(game.Errors);
    }

    /// <summary>A slip of the finger or the end of the game takes no page away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_page_that_was_left_waits_in_the_album_and_pays_once(bool isKilled)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2253);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        var page = game.Get<AlbumManager>().GetPages().First();
        Assert.Equal((AlbumPageState.ToCome, 4), (page.State, page.Work?.TaskInfo.Target));
        // Of 9 pieces, 1, 4, 6 and 9 must be there after one to four orders, so the picture is
        // complete only with the last order. ToList makes sure each order is fired once.
        Assert.Equal([1, 4, 6, 9], Enumerable.Range(0, 4).Select(_ =>
        {
            game.Get<SignalBus>().Fire(new MergeOrderCompletedSignal());
            return AlbumPageCard.CountPieces(page.Work!, pieces: 9);
        }).ToList());
        Assert.Equal(AlbumPageState.Found, game.Get<AlbumManager>().GetPages().First().State); // its scene brings it
        // Up to 400 steps of a quarter second, which is 100 seconds, to click through the scene
        // until the puzzle opens.
        for (var moments = 0; moments < 400 && !game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>(); moments++)
        {
            game.Seconds(0.25f);
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
        }

        game.Seconds(4);
        Assert.True(game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>());
        // Both ways of leaving the puzzle must end alike: the page is in the album, torn, and
        // nothing has been paid.
        if (isKilled) game.Kill();
        else game.Tap("SkipButton");
        game.Seconds(3);
        new Beachcomber(game).ListenToStory();
        Assert.Equal(AlbumPageState.Torn, game.Get<AlbumManager>().GetPages().First().State);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        // The first round mends the torn page and earns 2 gems. The second lays the whole page
        // again through the other button. The sum is counted from before both rounds, so it must
        // still be 2 and not 4.
        foreach (var (paid, button, isTorn) in new[] { (2, "AlbumButton", true), (2, "AlbumCounter", false) })
        {
            var most = game.Get<MergeEnergyManager>().GetMaxEnergy();
            game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, most - 1); // or the kettle would call, too
            game.Seconds(2);
            var loft = Scenes.First<NetLoftBehaviour>()!.MapItem;
            // The arrow over the loft calls for the torn page only. It must be gone in the second
            // round, when the page is whole.
            Assert.Equal(isTorn, game.Get<IStationaryGuideManager>().HasStationaryGuide(loft));
            game.Get<IMergeLaunchManager>().StartMerge();
            game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
            game.PlayMergeLesson();
            game.Seconds(5);
            Assert.Equal(isTorn, game.IsShown("TornPageBadge"));
            game.Tap(button);
            game.Seconds(1);
            game.Tap("LayPage");
            game.RunUntil(() => game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>());
            game.Seconds(1);
            JigsawTests.Mend(game);
            game.Tap("CollectButton");
            game.Seconds(1);
            game.Press(Key.Escape); // the gift
            game.Seconds(3);
            Assert.Equal(gems + paid, game.Count(ExchangeType.Score, ScoreType.Gem));
            Assert.Equal(AlbumPageState.Whole, game.Get<AlbumManager>().GetPages().First().State);
            // The table is left and its map gone before the next round, which begins at home again
            // and looks for the arrow there.
            game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
            game.RunUntil(() => !TileMap.IsManagerActive());
            game.Seconds(2);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Her scene waits on the home island, however often the game is closed before.</summary>
    [Fact]
    public void Far_from_home_nobody_mends_a_page_that_Odda_is_still_to_bring()
    {
        using var game = IslandVisit.Start(island: 1);
        game.Reopen(2253);
        IslandVisit.Sail(game);
        // Four orders fill the quest while the player is on the event island. The page is then
        // found, but not yet torn, as its scene has not been played.
        for (var i = 0; i < 4; i++) game.Get<SignalBus>().Fire(new MergeOrderCompletedSignal());
        Assert.Equal(AlbumPageState.Found, game.Get<AlbumManager>().GetPages().First().State);
        game.CloseFor(60);
        // After the pause the player must still be away, or the page might have changed its state
        // for another reason.
        Assert.True(IslandVisit.Events(game).IsEventMapLoaded());
        Assert.Equal(AlbumPageState.Found, game.Get<AlbumManager>().GetPages().First().State);

        game.Get<IExpeditionManager>().StartChangeExpedition("Base");
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
        Assert.Contains("Album1", HearNews(game, 60));
        // HearNews closes the puzzle with Escape as soon as it has noted the name, so the page is
        // left torn in the album.
        Assert.Equal(AlbumPageState.Torn, game.Get<AlbumManager>().GetPages().First().State);
        Assert.Empty(game.Errors);
    }

    /// <summary>They have heard the story up to this quest, and have just learned how the table works.</summary>
    private static TestGame SitAtTable(int quest, Action<TestContent>? change = null)
    {
        // The content stays as it is when no change is given. Whoever calls this owns the game and
        // has to dispose of it.
        var game = TestGame.Start(options => (options.IsStaff, options.Content) = (true, change));
        game.JumpTo(quest);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<IMergeLaunchManager>().StartMerge();
        // The manager is asked for first, so the instance is touched only once there is one.
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.PlayMergeLesson();
        return game;
    }

    /// <summary>Reads what comes, and clicks nothing else.</summary>
    /// <returns>The dialogues that have ended and the pages that have come.</returns>
    private static List<string> HearNews(TestGame game, float seconds)
    {
        var news = new List<string>();
        // Dialogues report themselves by this signal when they end, while pages are noted below
        // from the window that is open.
        game.Get<SignalBus>().Subscribe<DialogueFinishedSignal>(signal => news.Add(signal.DialogueInfo.DialogueName));
        for (var end = Time.RealNow + seconds; Time.RealNow < end; game.Seconds(0.5f))
        {
            var window = game.Get<PopupManager>().CurrentPopup;
            // The name has to be taken before Escape closes the window. A window comes before any
            // speech, so a touch never goes to words that lie beneath it.
            if (window is SkippableJigsawPuzzlePopup page) news.Add(page.Data.PuzzleInfo.Name);
            if (window != null) game.Press(Key.Escape);
            else if (Targets.CanTouch("NextSpeech")) game.Tap("NextSpeech");
        }

        // A puzzle that is still open at the next look, half a second later, is noted again. Each
        // name is returned once, in the order in which it first came.
        return [.. news.Distinct()];
    }
}
