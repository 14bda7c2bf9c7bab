/*
 * Checks which lines ToldLines gives back for a quest, in what order, and how ToldPopup shows
 * them. Each test starts a game of its own, brings the story to some point by playing it, by
 * adding ids to the finished quests or by noting an answer, and then compares the texts with the
 * localized strings of their keys. FindEarlier, FindFor and FindLater part what was told into the
 * time before a quest's own scenes, those scenes, and the time since. Where a window is opened,
 * game time has to pass before it is pressed or measured.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Game.Tests.Quests;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Story.Cutscenes;

/// <summary>What was told can be read again, with what the player answered.</summary>
public class ToldStoryTests
{
    [Fact]
    public void What_was_told_before_a_quest_can_be_read_again_on_its_card()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var story = game.Get<IStoryQuestManager>();
        var told = game.Get<ToldLines>().FindFor(story.GetStoryQuestInfo(1146)!);
        Assert.NotEmpty(told);
        // Neither part may still be a key: a text such as "dlg.928_lamp.3" or a speaker that
        // begins with "character_" would mean that no translation or name was put in its place.
        Assert.All(told, line => Assert.False(line.Text.StartsWith("dlg", StringComparison.Ordinal)
            || line.Speaker.StartsWith("character_", StringComparison.Ordinal), line.ToString()));
    }

    /// <summary>
    /// Assert.Single fails on two matches as well as on none, so a page that was shown twice has to
    /// come back as one line.
    /// </summary>
    [Theory]
    [InlineData(1142, "story.letter")]
    [InlineData(2047, "story.keepers")] // it is held up twice, with more names crossed out
    public void What_was_held_up_to_be_read_can_be_read_again(int quest, string page)
    {
        using var game = TestGame.Start();
        var text = game.Get<LocalizationManager>().GetLocalizedString(page);
        Assert.Single(game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(quest)!), line => line.Text == text);
    }

    [Fact]
    public void The_book_opens_with_the_last_scenes_and_keeps_all_others_on_the_pages_before()
    {
        using var game = TestGame.Start();
        var (story, told) = (game.Get<IStoryQuestManager>(), game.Get<ToldLines>());
        var (quest, letter) = (story.GetStoryQuestInfo(17)!, game.Get<LocalizationManager>().GetLocalizedString("story.letter"));
        // In a new game no quest is finished, so nothing lies before this one. The same call gives
        // the letter once the ids below are in the set.
        Assert.Empty(told.FindEarlier(quest));
        // The ids go straight into the manager's own set, which the cast makes writable. That
        // works only while GetFinishedQuestsIds hands out the live set: with a copy, FindEarlier
        // would stay empty.
        foreach (var ended in (int[])[1141, 1143, 1144, 1145]) ((ISet<int>)story.GetFinishedQuestsIds()).Add(ended);
        Assert.Single(told.FindEarlier(quest), line => line.Text == letter); // though it was read on another island
        Assert.DoesNotContain(told.FindEarlier(story.GetStoryQuestInfo(1142)!), line => line.Text == letter); // there it is what one sees first

        // This line stands for the last scenes and goes in as the first list, the earlier lines as
        // the second. The book must show this one on opening, and the arrow back must be there
        // because the earlier ones lie on the pages before it.
        var now = new ToldLine("Tobo", "Is there more?");
        var book = (ToldPopup)game.Get<PopupManager>().Show(new ToldPopupData([now], told.FindEarlier(quest)))!;
        game.Seconds(1);
        Assert.Contains(Scenes.All<Label>(), label => label.Text.Contains(now.Text, StringComparison.Ordinal));
        Assert.True(book.Pager.Previous.Object.ActiveSelf);
    }

    [Fact]
    public void People_call_the_boat_what_the_player_has_called_her()
    {
        using var game = TestGame.Start();
        // The sail dialogue is retold with the quest that depends on 928, so the test takes that
        // quest's id from the data instead of writing it down.
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(928)!.DependentQuestIds[0];
        Assert.Contains("Our little boat won't", Tell(), StringComparison.Ordinal);
        // Noting the answer's key is enough to name the boat. The name is put in when the lines
        // are read, so the same scene reads differently before and after this call.
        game.Get<GivenAnswers>().Note("dlg.1145_sail.answer.2");
        Assert.Contains("The Soggy Sandwich won't", Tell(), StringComparison.Ordinal);

        // Looks everything up again on each call, since a list kept from the first call couldn't
        // show the answer noted in between.
        string Tell() => string.Join(' ',
            game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(quest)!).Select(line => line.Text));
    }

    [Fact]
    public void The_arrows_of_the_book_lie_on_the_screen_however_narrow_it_is()
    {
        using var game = TestGame.Start();
        game.Loop.Window.Resize(new(1024, 768));
        // Forty lines are there to fill at least three pages: after one step forward there must
        // still be a page on either side, or one of the two arrows would be hidden.
        var told = Enumerable.Repeat(new ToldLine("Tobo", "Once there was a boat, and it sank. And then it sank again."), 40).ToList();
        var book = (ToldPopup)game.Get<PopupManager>().Show(new ToldPopupData(told))!;
        game.Seconds(1);
        game.Tap("Next");
        game.Seconds(1);
        // The popup's parent is the measure, in the same world coordinates as the arrows, so the
        // check holds for whatever size the window was given.
        var screen = UIUtils.GetWorldRect((RectTransform)book.Transform.Parent!);
        foreach (var arrow in new[] { book.Pager.Previous, book.Pager.Next })
        {
            Assert.True(arrow.Object.ActiveSelf);
            var place = UIUtils.GetWorldRect(arrow.Rect());
            // Both the left and the right edge have to lie within the screen, for an arrow that is
            // half cut off would still pass with one of them.
            Assert.InRange(place.X, screen.X, screen.XMax);
            Assert.InRange(place.XMax, screen.X, screen.XMax);
        }
    }

    [Fact]
    public void The_arrow_keys_turn_the_pages_of_the_book_once_it_is_seen()
    {
        using var game = TestGame.Start();
        var told = Enumerable.Repeat(new ToldLine("Tobo", "Once there was a boat, and it sank. And then it sank again."), 40).ToList();
        var pager = ((ToldPopup)game.Get<PopupManager>().Show(new ToldPopupData(told) { ComesByItself = true })!).Pager;
        // Two frames after a book that comes by itself, the key is still meant for something else.
        // It must be lost and not kept for later: Previous stays hidden, so the book is still on
        // its first page.
        game.Frames(2);
        game.Press(Key.Right);
        Assert.False(pager.Previous.Object.ActiveSelf);
        game.Seconds(1);
        // Previous is active only away from the first page, so it tells where the book stands:
        // Right leads to the second page, Left back to the first, and the second Left has to stay
        // there without an error.
        foreach (var key in (Key[])[Key.Right, Key.Left, Key.Left]) // there is nothing before the first page
        {
            game.Press(key);
            Assert.Equal(key == Key.Right, pager.Previous.Object.ActiveSelf);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>Somebody leaves a quest lying for long, and looks up what it was about.</summary>
    [Fact]
    public void What_was_told_since_stands_behind_the_scenes_of_an_old_quest()
    {
        using var game = TestGame.Start();
        var (story, told, texts) =
            (game.Get<IStoryQuestManager>(), game.Get<ToldLines>(), game.Get<LocalizationManager>());
        var ended = (ISet<int>)story.GetFinishedQuestsIds();
        // The order counts. 928 is heard before 2009, so seen from quest 2003, whose own scenes
        // hold the lamp dialogue, the lines of 2009 came later.
        foreach (var quest in (int[])[928, 2009, 37]) ended.Add(quest);
        var (old, later) = (texts.GetLocalizedString("dlg.928_lamp.3"), texts.GetLocalizedString("dlg.2009_next.1"));
        var (first, last) = (story.GetStoryQuestInfo(2003)!, story.GetStoryQuestInfo(2012)!);
        Assert.Contains(told.FindFor(first), line => line.Text == old);
        Assert.Contains(told.FindLater(first), line => line.Text == later);
        Assert.DoesNotContain(told.FindEarlier(first), line => line.Text == later);
        // Seen from 2012 the same lamp line is an earlier one, and since nothing was told after
        // that quest's scenes, its later list is empty.
        Assert.Contains(told.FindEarlier(last), line => line.Text == old);
        Assert.Empty(told.FindLater(last));
    }

    /// <summary>It has waited for the player's level. In the save nothing is noted yet, as in those of earlier versions.</summary>
    [Fact]
    public void A_scene_keeps_the_place_at_which_it_was_heard()
    {
        const int Loft = 2251, Signpost = 2064;
        using var game = TestGame.Start(options => options.Island = "Base");
        // Both quests are open again, so the player hears their scenes in this run: first whatever
        // is ready now, then what finishing the signpost quest sets free.
        game.Reopen(Loft, Signpost);
        var (player, story) = (new Beachcomber(game), game.Get<IStoryQuestManager>());
        player.ListenToStory();
        story.AutoFinishQuest(story.GetStoryQuestModel(Signpost)!, giveRewards: false);
        player.ListenToStory();
        game.CloseFor(60);
        // The managers are fetched again after CloseFor, because the places of the scenes must
        // come out of the save and not out of objects from before.
        var (told, quest) = (game.Get<ToldLines>(), game.Get<IStoryQuestManager>().GetStoryQuestInfo(Loft)!);
        // Each pair counts a line in the earlier and the later list. The chef was heard before the
        // loft quest's scenes and gives (1, 0), the sign after them and gives (0, 1). A scene told
        // in both lists, or in neither, fails.
        Assert.Equal((1, 0), (Count(told.FindEarlier(quest), "dlg.2021_chef.1"), Count(told.FindLater(quest), "dlg.2021_chef.1")));
        Assert.Equal((0, 1), (Count(told.FindEarlier(quest), "dlg.2064_sign.1"), Count(told.FindLater(quest), "dlg.2064_sign.1")));

        int Count(IReadOnlyList<ToldLine> lines, string key) =>
            lines.Count(line => line.Text == game.Get<LocalizationManager>().GetLocalizedString(key));
    }

    /// <summary>
    /// The same two quests are finished in both orders, so the order of their ids or of the data
    /// can't be what sorts the lines.
    /// </summary>
    [Theory]
    [InlineData(2009, 37)]
    [InlineData(37, 2009)]
    public void What_was_heard_first_is_read_first(params int[] quests)
    {
        using var game = TestGame.Start();
        var (story, texts) = (game.Get<IStoryQuestManager>(), game.Get<LocalizationManager>());
        var ended = (ISet<int>)story.GetFinishedQuestsIds();
        foreach (var quest in quests) ended.Add(quest);
        var told = game.Get<ToldLines>().FindFor(story.GetStoryQuestInfo(2012)!).Select(line => line.Text).ToList();
        var firstLines = quests.Select(quest => told.IndexOf(texts.GetLocalizedString(quest == 37 ? "dlg.37_fish.1" : "dlg.2009_next.1")));
        // With 37 before 2009, "dlg.37_fish.1" must be the very first line. The other one only has
        // to come later, and asking for more than 0 also rules out the -1 of a line that wasn't
        // found.
        Assert.Equal(0, firstLines.First());
        Assert.True(firstLines.Last() > 0);
    }

    /// <summary>Or the replies hang in the air.</summary>
    [Fact]
    public void What_the_player_has_answered_stands_between_question_and_reply()
    {
        using var game = TestGame.Start();
        var texts = game.Get<LocalizationManager>();
        // Choices counts from 0, so this is the second answer, the one whose text has the key
        // "dlg.17_tobo.answer.2" below.
        var answer = game.Get<IDialogueManager>().GetDialogueInfo("dlg_17_tobo").GetSpeechById(3)!.Choices[1];
        game.Get<GivenAnswers>().Note(answer.TranslationKey);
        var quest = game.Get<IStoryQuestManager>().GetStoryQuestInfo(17)!.DependentQuestIds[0];
        var told = game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(quest)!).ToList();
        // IndexOf finds this new ToldLine because lines are compared by speaker and text. The
        // question must stand right before it and the reply to this very answer right after it.
        var at = told.IndexOf(new ToldLine("You", texts.GetLocalizedString("dlg.17_tobo.answer.2")));
        Assert.Equal((texts.GetLocalizedString("dlg.17_tobo.3"), texts.GetLocalizedString("dlg.17_tobo.reply.2")),
            (told[at - 1].Text, told[at + 1].Text));
        Assert.DoesNotContain(told, line => line.Text == texts.GetLocalizedString("dlg.17_tobo.answer.1"));
    }

    /// <summary>
    /// No answer is noted here, so the line after the question must be the next one that is told in
    /// any case, with neither an answer nor a reply between them.
    /// </summary>
    [Fact]
    public void Whoever_has_skipped_a_question_reads_no_answer_that_they_never_gave()
    {
        using var game = TestGame.Start();
        var (story, texts) = (game.Get<IStoryQuestManager>(), game.Get<LocalizationManager>());
        var quest = story.GetStoryQuestInfo(story.GetStoryQuestInfo(17)!.DependentQuestIds[0])!;
        var told = game.Get<ToldLines>().FindFor(quest).Select(line => line.Text).ToList();
        var question = told.IndexOf(texts.GetLocalizedString("dlg.17_tobo.3"));
        Assert.Equal(texts.GetLocalizedString("dlg.17_tobo.4"), told[question + 1]);
    }

    [Theory]
    [InlineData(2001)] // Tobo may not have come yet
    [InlineData(2002)] // nor has anybody spoken of the ship
    public void Only_what_was_told_can_be_read_again(int quest)
    {
        using var game = TestGame.Start();
        var story = game.Get<IStoryQuestManager>();
        var told = game.Get<ToldLines>().FindFor(story.GetStoryQuestInfo(quest)!).Select(line => line.Text);
        var texts = game.Get<LocalizationManager>();
        Assert.Empty(told.Intersect([texts.GetLocalizedString("dlg.17_tobo.1"), texts.GetLocalizedString("dlg.928_lamp.1")]));
    }

    /// <summary>It comes when the player's hand is free, and they may look at the next quest before.</summary>
    [Fact]
    public void What_people_are_still_to_say_isnt_in_the_book_yet()
    {
        // The scene is held back by a busy player, then let go. The book is looked at both times,
        // so the order of the steps below matters.
        using var game = new QuestGame(scene: SmallStory.Scene("talk", SceneGame.Talk));
        var (queue, panel) = (game.Get<CutscenePlayQueue>(), game.List.Details.Panel);
        game.TapTitleAway();
        game.Seconds(5);
        game.List.HideDetails();
        StayBusy();
        game.ReportPine(2);
        // The condition itself taps and lets time pass on each check. Without that the player's
        // hand would be free while the row fades in, and the scene would start before the book
        // could be looked at.
        game.RunUntil(() =>
        {
            StayBusy();
            return game.List.GetQuestAreaItem(QuestGame.Bridge) is { Button.Interactable: true, Parts.CanvasGroup.Alpha: 1 };
        });
        Read();
        // Both must hold: the scene is still waiting in the queue, and the button that opens the
        // book isn't offered. With an empty queue the missing button would prove nothing.
        Assert.False(queue.IsQueueEmpty() || game.IsShown("ToldButton"));

        game.List.HideDetails();
        game.RunUntil(queue.IsPlaying, maxSeconds: 40);
        // Taps through the scene line by line until the queue has stopped playing, since a line
        // waits for the player.
        game.RunUntil(() =>
        {
            if (game.IsShown("NextSpeech")) game.Tap("NextSpeech");
            return !queue.IsPlaying();
        });
        game.Seconds(3);
        Read();
        Assert.True(game.IsShown("ToldButton"));
        Assert.Empty(game.Errors);

        void StayBusy()
        {
            game.Loop.Finger.Tap(new(30, 30)); // there is only fog
            game.Seconds(0.3f);
        }

        void Read()
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(game.List.GetQuestAreaItem(QuestGame.Bridge)!.Button.RectTransform));
            game.RunUntil(panel.IsShown);
            game.Seconds(0.5f);
        }
    }
}
