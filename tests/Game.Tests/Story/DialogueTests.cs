/*
 * Plays dialogues with taps and keys and checks which lines come, what is drawn and when input has
 * to be ignored. Most tests start a game, subscribe to DialogueSpeechChangedSignal to see each
 * line as it comes, start a dialogue through DialogueManager and let the clock run until a button
 * shows. The time between two steps is part of what is tested: a press too soon after a line or an
 * answer appears must do nothing, and the same press a little later must work. The last tests ask
 * SpeechInfo and DialogueInfo directly, without playing anything.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Story;

public class DialogueTests
{
    [Fact]
    public void Taps_and_keys_lead_through_the_lines_and_answers_where_they_should()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var dialogues = game.Get<DialogueManager>();
        var lines = new List<int>();
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(signal => lines.Add(signal.SpeechInfo.Id));

        dialogues.StartDialog("small");
        game.RunUntil(() => lines.Count == 1);
        // Six frames of the greatest length pass right after the first line, and the tap after
        // them must still be ignored. So the time in which early taps don't count may not be used
        // up by slow frames.
        game.Loop.Clock.FrameLength = FakeClock.LongestFrame; // a new face takes long to load
        game.Frames(6);
        game.Loop.Clock.FrameLength = 1;
        var settles = game.Loop.Finger.BeforePress;
        // Without this hook the tap comes with nothing done before it, as from a hand that was
        // already clicking. It is put back afterwards for the taps that should count.
        game.Loop.Finger.BeforePress = null;
        game.Tap("NextSpeech"); // they were clicking something else when it began
        Assert.Single(lines);
        game.Loop.Finger.BeforePress = settles;
        game.Seconds(1.5f);
        // Three presses lead through three lines: from 1 to 2, from 2 to 3, and out of the
        // dialogue. If the second press of a pair counted too, the dialogue would be over before
        // the third round and the first check there would fail.
        Action[] ways = [() => game.Press(Key.Enter), () => game.Tap("NextSpeech"), () => game.Press(Key.Space)];
        foreach (var goOn in ways)
        {
            Assert.True(dialogues.IsDialogActive());
            goOn();
            goOn(); // a double click turns one page
            game.Seconds(0.3f);
        }

        game.RunUntil(() => !dialogues.IsDialogActive());
        dialogues.StartDialog("question");
        // Three lines came from "small", so the fourth signal is the first line of "question".
        game.RunUntil(() => lines.Count == 4);
        Assert.False(game.IsShown("NextSpeech")); // they must answer
        game.Seconds(1);
        game.Tap("Answer");
        Assert.Equal([1, 2, 3, 1, 2], lines);
        dialogues.SkipDialogue();
        game.RunUntil(() => !dialogues.IsDialogActive());

        dialogues.StartDialog("small");
        // Five lines are noted by now, and the sixth is the first line of the dialogue begun anew.
        // A tap at once must leave it at six, and one after 0.7 seconds must make it seven.
        game.RunUntil(() => lines.Count == 6);
        game.Tap("NextSpeech"); // they meant the empty panel
        Assert.Equal(6, lines.Count);
        game.Seconds(0.7f);
        game.Tap("NextSpeech"); // they were reading already
        Assert.Equal(7, lines.Count);
    }

    /// <summary>It would lie over their words for as long as it takes to read it.</summary>
    [Fact]
    public void A_remark_goes_when_people_begin_to_talk()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var remark = game.Get<TooltipComponent>();
        game.Get<DialogueManager>().StartDialog("small");
        // The order matters: the remark comes after StartDialog but before anything of the
        // dialogue is seen, so clearing remarks only at the start would leave this one standing.
        remark.Say("Orders you can fill: 1"); // they have clicked while the faces loaded
        game.RunUntil(() => game.IsShown("NextSpeech"));
        Assert.False(remark.IsShowing);
    }

    [Fact]
    public void Arrow_keys_choose_an_answer_and_enter_gives_it()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var (dialogues, lines) = (game.Get<DialogueManager>(), new List<int>());
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(signal => lines.Add(signal.SpeechInfo.Id));
        dialogues.StartDialog("question");
        game.RunUntil(() => lines.Count == 1);
        game.Seconds(2);
        foreach (var key in (Key[])[Key.Enter, Key.Up, Key.Down]) game.Press(key); // the first, the last, and round to the first
        game.Seconds(1);
        Assert.Single(lines);
        game.Press(Key.Enter);
        game.RunUntil(() => lines.Count == 2);
        Assert.Equal(2, lines[1]);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_turns_one_page_on_a_slow_machine_too()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var lines = new List<int>();
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(signal => lines.Add(signal.SpeechInfo.Id));
        game.Get<DialogueManager>().StartDialog("small");
        game.RunUntil(() => lines.Count == 1);
        game.Seconds(2);
        game.Loop.Finger.BeforePress = null;
        game.Loop.Clock.FrameLength = FakeClock.LongestFrame;
        game.Tap("NextSpeech");
        game.Tap("NextSpeech");
        Assert.Equal([1, 2], lines);
    }

    [Fact]
    public void Answers_wait_for_a_hasty_hand_take_keys_and_are_remembered()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var (dialogues, answers) = (game.Get<DialogueManager>(), game.Get<GivenAnswers>());
        dialogues.StartDialog("question");
        game.RunUntil(() => game.IsShown("Answer"));
        Assert.Contains(Scenes.All<ChoiceButton>(), answer => answer.ChoiceText.Text == "Our little boat knows the way");
        // The answers have only just appeared, so the key must not pick one. They are still shown
        // afterwards.
        game.Press(Key.Digit1); // they were still reading on
        Assert.True(game.IsShown("Answer"));
        game.Seconds(1);
        // With nothing chosen yet, Up goes to an answer other than the first: Enter then gives
        // "small.shore", while the key 1 further down gives "small.woods".
        game.Press(Key.Up);
        game.Press(Key.Enter);
        game.RunUntil(() => !dialogues.IsDialogActive());
        Assert.True(answers.Has("small.shore"));
        Assert.False(answers.Has("small.woods"));

        dialogues.StartDialog("question"); // the game was closed before the scene had ended, and tells it again
        game.RunUntil(() => game.IsShown("Answer"));
        game.Seconds(1);
        game.Press(Key.Digit1);
        // Of the answers to one question only the newest is kept, so hearing the scene again must
        // take back the one given before.
        Assert.True(answers.Has("small.woods"));
        Assert.False(answers.Has("small.shore"));
    }

    /// <summary>They are meant for the window.</summary>
    [Theory]
    [InlineData("small", Key.Space)]
    [InlineData("question", Key.Digit1)]
    public void Keys_neither_turn_a_line_nor_answer_behind_a_window(string dialogue, Key key)
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var (lines, popups) = (0, game.Get<PopupManager>());
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(() => lines++);
        game.Get<DialogueManager>().StartDialog(dialogue);
        game.RunUntil(() => lines == 1);
        game.Seconds(2);
        popups.Show(new ToldPopupData([new("", "small")]));
        game.Seconds(1);
        game.Press(key);
        // The key must neither close the window nor reach the dialogue: it is still at its first
        // line.
        Assert.Equal((true, 1), (popups.IsOpen<ToldPopup>(), lines));
        popups.Hide<ToldPopup>();
        // The window has to be gone altogether before the key is pressed again. The same key then
        // brings the second line, which shows that it was the window that held it back.
        game.RunUntil(() => !popups.IsAnyPopupOpen());
        game.Press(key);
        Assert.Equal(2, lines);
    }

    [Fact]
    public void Whoever_hears_that_a_dialogue_was_broken_off_can_skip_the_next_one()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var (dialogues, isOver) = (game.Get<DialogueManager>(), false);
        // Starting "question" breaks "small" off, and the callback of "small" then skips whatever
        // is running. By that time it must be "question", whose promise is the only thing that
        // sets isOver: nobody presses anything here, so otherwise the wait would never end well.
        dialogues.StartDialog("small").Then(dialogues.SkipDialogue);
        dialogues.StartDialog("question").Then(() => isOver = true);
        game.RunUntil(() => isOver);
        Assert.False(game.IsShown("Answer"));
    }

    [Fact]
    public void Dots_over_a_head_on_the_island_show_who_speaks()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base")).KeepStill();
        game.TapTitleAway();
        game.Get<DialogueManager>().StartDialog("small");
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(2);
        game.Tap("NextSpeech"); // Arlen answers, and he is on the island
        game.Seconds(1);
        // If there is no bubble, the left side is null and the check fails too, so this also
        // proves that one is there.
        Assert.Equal(DialogueSpeechBubbleUI.Dots, Scenes.First<BaseSpeechBubbleUI>()?.Text.Text);
        game.Get<DialogueManager>().SkipDialogue();
        game.Seconds(1);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
    }

    /// <summary>The four places from the left: 1 is taken.</summary>
    [Theory]
    [InlineData(1, 0, 0, 0)]
    [InlineData(1, 0, 0, 1)]
    [InlineData(1, 0, 1, 0)]
    [InlineData(0, 1, 1, 0)]
    [InlineData(1, 1, 0, 1)]
    [InlineData(0, 1, 1, 1)]
    public void No_answer_lies_over_a_face(params int[] places)
    {
        // Each set of places is tried in a wide and in a narrow picture, with a new game for each,
        // since the size is an option given at the start.
        foreach (var picture in ((int, int)[])[(1280, 720), (1024, 768)])
        {
            using var game = TestGame.Start(options => (options.Island, options.Picture) = ("Base", picture));
            // A taken place gets its own number as character and an empty one gets 0: 0, 1, 1, 0
            // puts character 2 and character 3 on the inner places and leaves the outer ones
            // empty.
            var people = places.Select((taken, i) => new SpeakerInfo { CharacterId = taken * (i + 1), Pose = "Talk", IsActive = taken > 0 })
                .ToList();
            game.Get<DialogueManager>().StartDialog(new DialogueInfo
            {
                DialogueName = "question",
                Speeches =
                [
                    new()
                    {
                        Id = 1, LeftSpeaker = people[0], LeftInSpeaker = people[1], RightInSpeaker = people[2], RightSpeaker = people[3],
                        Choices = [new() { TranslationKey = "a" }, new() { TranslationKey = "b" }, new() { TranslationKey = "c" }],
                    },
                ],
            });
            game.RunUntil(() => game.IsShown("Answer"));
            game.Seconds(1);
            var answers = Scenes.All<ChoiceButton>().Select(answer => UIUtils.GetWorldRect(answer.Button.Rect())).ToList();
            Assert.Equal(3, answers.Count);
            Assert.All(answers, answer => Assert.True(new Rect(0, 0, picture.Item1, picture.Item2).Contains(answer.Position)
                && answer.XMax <= picture.Item1));
            // Only the middle half of a picture counts as the face, over its full height. A
            // picture 400 wide that begins at 100 has its center at 300, so no answer may reach
            // into 200 to 400, but it may cover the edges.
            foreach (var face in Scenes.All<DialogueImage>().Select(image => UIUtils.GetWorldRect(image.Rect())))
                Assert.DoesNotContain(answers, answer => answer.Overlaps(new(face.Center.X - (face.Width / 4), face.Y, face.Width / 2, face.Height)));
        }
    }

    [Fact]
    public void One_click_too_many_on_the_spot_of_the_last_one_means_nothing()
    {
        using var game = TestGame.Start(options => (options.Content, options.Island) = (SmallStory.AddTo, "Base"));
        var (dialogues, touched) = (game.Get<DialogueManager>(), 0);
        // Both signals go into one count, so it doesn't matter whether ground or some item lies
        // under the spot.
        game.Get<SignalBus>().Subscribe<GroundTouchSuccessSignal>(() => touched++);
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(() => touched++);
        dialogues.StartDialog("small");
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(2);
        var place = Screen.Size * new Vector2(0.5f, 0.6f);
        // Taps the same spot until the dialogue has ended, so the last tap is the one that closes
        // it. The pause of 0.8 seconds lets each tap count as a new one.
        while (dialogues.IsDialogActive())
        {
            game.Loop.Finger.Tap(place);
            game.Seconds(0.8f);
        }

        // Four pixels aside is still the same spot, so this tap must not reach the island. After a
        // longer wait a tap there is meant for the island again, and must touch it exactly once.
        game.Loop.Finger.Tap(place + new Vector2(4, 0));
        game.Seconds(0.3f);
        Assert.Equal(0, touched);
        game.Seconds(2.5f);
        game.Loop.Finger.Tap(place);
        game.Seconds(0.3f);
        Assert.Equal(1, touched);
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(1, 2, 1)] // called back while the other one was still on his way in
    [InlineData(1, 2, 1, 3)]
    public void Whoever_speaks_last_stands_there_however_fast_one_reads(params int[] speakers)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var dialogue = new DialogueInfo { DialogueName = "hasty" };
        foreach (var (index, speaker) in speakers.Index())
            dialogue.Speeches.Add(new(
                )
            { Id = index + 1, NextId = index + 2, LeftSpeaker = new() { CharacterId = speaker, Pose = "Talk", IsActive = true } });
        game.Get<DialogueManager>().StartDialog(dialogue);
        game.RunUntil(() => game.IsShown("NextSpeech"));
        game.Seconds(2);
        for (var i = 1; i < speakers.Length; i++)
        {
            game.Tap("NextSpeech");
            // Long enough for the next tap to count, but too short for a speaker to have finished
            // coming in, so the changes overlap.
            game.Seconds(0.25f);
        }

        game.Seconds(1);
        Assert.Equal(speakers[^1], game.Get<StoryLayers>().Dialogues.Object.GetBelow<DialogueImage>()?.SpeakerInfo.CharacterId);
    }

    [Fact]
    public void Who_has_listened_steps_forward_to_speak_also_with_another_face()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (dialogue, sizes) = (new DialogueInfo { DialogueName = "steps" }, new List<float>());
        foreach (var (index, (pose, speaks)) in new[] { ("Talk", true), ("Talk", false), ("Worried", true) }.Index()) dialogue.Speeches.Add(
            new() { Id = index + 1, NextId = index + 2, LeftSpeaker = new() { CharacterId = 1, Pose = pose, IsActive = speaks } });
        // The size is noted at the moment a line changes, so it is the one that the change starts
        // from and not the one it ends with.
        game.Get<SignalBus>().Subscribe<DialogueSpeechChangedSignal>(
            () => sizes.Add(Scenes.First<DialogueImage>()!.Transform.LocalScale.X));
        game.Get<DialogueManager>().StartDialog(dialogue);
        game.RunUntil(() => game.IsShown("NextSpeech"));
        for (var i = 0; i < 2; i++)
        {
            game.Seconds(2);
            game.Tap("NextSpeech");
        }

        Assert.Equal([1, 1, 0.9f], sizes);
    }

    /// <summary>
    /// The name is shown only if the player is staff and has also switched the view on. Either one
    /// alone leaves it hidden.
    /// </summary>
    [Theory]
    [InlineData(true, 1, true)]
    [InlineData(true, 0, false)]
    [InlineData(false, 1, false)]
    public void Staff_who_want_to_see_it_read_the_name_of_the_dialogue(bool isStaff, int view, bool isShown)
    {
        using var game =
            TestGame.Start(options => (options.Content, options.Island, options.IsStaff) = (SmallStory.AddTo, "Base", isStaff));
        Preferences.Set("StaffViewEnabled", view);
        game.Get<DialogueManager>().StartDialog("small");
        game.RunUntil(() => game.IsShown("NextSpeech"));
        var dialogue = game.Get<StoryLayers>().Dialogues.Object.GetBelow<DialogueUI>()!;
        Assert.Equal(isShown, dialogue.CheatArea.ActiveInHierarchy);
        // The name is filled in for everybody, and only the area around it is shown or hidden.
        Assert.Equal("small", dialogue.DialogueIdText.Text);
    }

    [Fact]
    public void What_is_skipped_before_it_shows_is_never_seen()
    {
        using var game = TestGame.Start(options => options.Content = SmallStory.AddTo);
        var dialogues = game.Get<DialogueManager>();
        // A name that no dialogue has must give a promise that is settled at once, so that nobody
        // waits for a scene that can't come.
        Assert.False(dialogues.StartDialog("never written").IsPending);
        var promise = dialogues.StartDialog("small");
        dialogues.SkipDialogue();
        // Skipping must settle the promise even though the dialogue was never on the screen, or
        // whoever waits for its end would be stuck.
        game.RunUntil(() => !promise.IsPending);
        Assert.False(game.IsShown("NextSpeech"));
        Assert.False(dialogues.IsDialogActive());
    }

    /// <summary>Their name stands in the book of the story, and dots over their head on the island.</summary>
    [Fact]
    public void A_line_is_said_by_somebody_who_speaks_and_whom_the_game_knows()
    {
        // The names of these constants are compared with TemplateName through nameof, so renaming
        // one breaks the cases below.
        const int Maren = 1, Arlen = 2, Tobo = 3, Unknown = 999;
        using var game = TestGame.Start();
        var people = game.Get<CharacterInfoManager>();
        // The four places from the left, with a minus for whoever only listens
        foreach (var (places, speaker) in new (int[], string?)[]
        {
            ([Maren, 0, 0, -Arlen], nameof(Maren)),
            ([-Maren, 0, -Tobo, Arlen], nameof(Arlen)),
            ([Maren, Tobo, 0, -Arlen], nameof(Tobo)),
            ([Maren, 0, Tobo, Arlen], nameof(Tobo)),
            ([Maren, 0, Unknown, -Arlen], nameof(Maren)),
            ([-Maren, 0, Unknown, -Arlen], null),
        })
        {
            // The number without its sign is the character, and only a number above 0 speaks. An
            // empty place is 0 and so never speaks.
            var there = places.Select(place => new SpeakerInfo { CharacterId = Math.Abs(place), IsActive = place > 0 }).ToList();
            var line = new SpeechInfo
            {
                LeftSpeaker = there[0],
                LeftInSpeaker = there[1],
                RightInSpeaker = there[2],
                RightSpeaker = there[3],
            };
            // Among several who speak, the inner places go before the outer ones, as with Tobo
            // beside Maren or Arlen. A speaker the game doesn't know is passed over for one it
            // knows, and if nobody is left the result is null.
            Assert.Equal(speaker, line.FindSpeaker(people)?.TemplateName);
        }
    }

    [Fact]
    public void A_dialogue_begins_where_no_line_leads()
    {
        Assert.Equal(1, SmallStory.Dialogue.GetFirstSpeech()?.Id);
        Assert.Equal(5, new DialogueInfo
        {
            Speeches =
                [new() { Id = 5 }, new() { Id = 1, NextId = 5, Choices = [new() { NextId = 6 }, new() { NextId = 7 }] }, new() { Id = 6 }],
        }.GetFirstSpeech()?.Id); // a line with answers leads nowhere else
        // In a circle each line is led to by the other, so there is no first one and the result is
        // null.
        Assert.Null(new DialogueInfo { Speeches = [new() { Id = 1, NextId = 2 }, new() { Id = 2, NextId = 1 }] }.GetFirstSpeech());
    }
}
