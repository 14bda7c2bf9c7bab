/*
 * Drives the cheat overlay by simulated keys, taps and typing, and checks who can open it, what
 * its entries show and how their failures are told. Each test starts its own TestGame, whose
 * options decide staff rights, the island and whether the island is entered at all. The usual path
 * is F1 or a round of corner taps, then typing to narrow the list, then a button. The waits in
 * between belong to the path, as popups and searches need time to follow the input. Refusals are
 * read from the ConfirmationPopup, where an ExceptionPopup would count as a crash.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Cheats.Access;
using BrindleCove.Tools.Cheats.Entries.Program;
using BrindleCove.Tools.Cheats.Entries.Story;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class OverlayTests
{
    /// <summary>The tools are there, as for a player who has built the game themselves, and they try everything.</summary>
    [Theory]
    [InlineData(null)] // where makers find ways past the beginning
    [InlineData("Base")]
    public void Players_find_no_door(string? island)
    {
        // GameParts brings in the assembly of the cheats while IsStaff stays unset, so the tools
        // are present and only the right to use them is missing.
        using var game = TestGame.Start(start => (start.Island, start.Parts) = (island, new GameParts(typeof(BaseCheat).Assembly)));
        Preferences.Set("StaffViewEnabled", 1);
        TapCorners(game, pause: 0.2f);
        // Looking after each key also catches a tool that a later key would close again.
        foreach (var key in Enum.GetValues<Key>())
        {
            game.Press(key);
            Assert.Empty(ShownTools());
        }

        game.Seconds(1);
        Assert.Empty(ShownTools());
        Assert.Empty(game.Get<CheatList>().GetCheatList());
        // Auto play is asked for by code here, past any button, and still must not start.
        game.Get<AutoPlayArea>().Activate(true);
        game.Get<AutoPlayManager>().StartAutoPlay();
        game.Seconds(2);
        Assert.Empty(ShownTools());
        Assert.False(game.Get<AutoPlayManager>().IsPlaying());
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever can be seen of them.</summary>
    private static IEnumerable<string> ShownTools()
    {
        var pieces = new List<Graphic>();
        // A component counts as a tool when its type comes from the assembly of BaseCheat, and its
        // graphics count only while active in the hierarchy, so hidden widgets are no find. Each
        // find is told as type and object name, which a failing Assert.Empty then prints.
        foreach (var tool in Scenes.All<Component>()
            .Where(component => component.GetType().Assembly == typeof(BaseCheat).Assembly).ToList())
        {
            tool.Object.GetAll(pieces, below: true);
            foreach (var piece in pieces.Where(piece => piece.Object.ActiveInHierarchy))
                yield return $"{tool.GetType().Name}: {piece.Object.Name}";
            pieces.Clear();
        }
    }

    /// <summary>
    /// The same gesture is made twice: a round with pauses of 1.2 seconds lasts 4.8 seconds and
    /// must open nothing, one with pauses of 0.2 lasts 0.8 and must open the popup.
    /// </summary>
    [Fact]
    public void Staff_find_an_entry_by_typing_and_use_it()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        TapCorners(game, pause: 1.2f); // too slowly
        Assert.False(game.Get<PopupManager>().IsOpen<CheatPopup>());
        TapCorners(game, pause: 0.2f);
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!;
        var names = popup.ShownItems.Select(item => item.Label.Text).ToList();
        // The entry on show needn't be the top of the list: StoryQuest is open while the list
        // begins with Ads.
        Assert.Equal("StoryQuest", popup.CheatView.CheatName.Text);
        Assert.Equal(["Ads", "Facebook Social", "Level", "Map Complete"], names.Take(4));
        // Compared with its space, "Play Test" would come first, as a space sorts before "e". The
        // order wanted is that of "PlayerPrefs" and "PlayTest" without regard to case.
        Assert.True(names.IndexOf("Player Prefs") < names.IndexOf("Play Test"));

        // Capitals don't matter to the search. The list is narrowed as soon as the typing is done,
        // but the view beside it gets half a second before its button is tapped.
        game.Loop.Type("TIME SC");
        Assert.Equal(["Time Scale"], popup.ShownItems.Select(item => item.Label.Text));
        game.Seconds(0.5f);
        game.Tap("x2");
        Assert.Equal(2, Time.Scale);
        // The scale is static, so it is set back as soon as it has been checked.
        Time.Scale = 1;

        // The first F1 closes the popup and the second opens it again, with the entry that was
        // last in use and not with StoryQuest.
        game.Press(Key.F1);
        game.Seconds(1);
        game.Press(Key.F1);
        game.Seconds(1);
        Assert.Equal("TimeScale", game.Get<PopupManager>().GetActivePopup<CheatPopup>()!.CheatView.CheatName.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Every_entry_can_be_read_and_pinned()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!;
        // The copy keeps the loop valid even if a click changes the shown items.
        foreach (var item in popup.ShownItems.ToList())
        {
            item.Button.Clicked.Invoke();
            game.Frames(1);
            // The apply button is active only for an entry that got its services, so it serves as
            // the sign here.
            Assert.True(popup.CheatView.ApplyButton.Object.ActiveSelf, item.Label.Text + " lacks a service");
            Assert.False(game.Errors.Any(), item.Label.Text + ": " + game.Errors.FirstOrDefault());
        }

        foreach (var item in popup.ShownItems.ToList())
        {
            // Each panel is made directly from the template and destroyed at the end of its turn,
            // so an error belongs to the entry named in the message.
            var panel = CheatTemplates.Pinned.Create(popup.PopupManager.DefaultCanvas);
            panel.SetCheatInstance(item.Cheat);
            game.Frames(2);
            Assert.False(game.Errors.Any(), item.Label.Text + ": " + game.Errors.FirstOrDefault());
            panel.Object.Destroy();
        }
    }

    [Fact]
    public void An_entry_opened_on_the_title_fills_when_it_can_whichever_it_is()
    {
        using var game = TestGame.Start(start => (start.IsStaff, start.Enters) = (true, false));
        // F1 is pressed again at every check, because the first presses may come before the tools
        // can answer.
        game.RunUntil(() =>
        {
            game.Press(Key.F1);
            return game.IsShown("NeedsIsland");
        });
        Assert.False(game.IsShown("ApplyButton"));
        // The apply button takes the place of the notice while the game is still on the title, as
        // the check of the main scene below confirms.
        game.RunUntil(() => game.IsShown("ApplyButton"), maxSeconds: 60);
        game.Frames(1);
        Assert.False(game.IsShown("NeedsIsland")); // its place would stay empty
        Assert.False(game.IsInMainScene);
        // Arguments are kept under their kind and name, so the number QuestId is found as
        // "int_QuestId".
        Assert.Contains("int_QuestId", game.Cheat<CheatStoryQuest>().argumentDictionary.Keys);
        var entries = game.Get<CheatList>().GetCheatList();
        Assert.NotEmpty(entries);
        foreach (var entry in entries)
        {
            // All entries must get their services on the title, not just the one on show.
            // PrepareAnew comes second because it works with what TryFill has supplied.
            Assert.True(CheatServices.TryFill(entry), entry.GetCheatName());
            entry.PrepareAnew();
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_opens_only_on_the_island_is_no_shipwreck_on_the_title()
    {
        using var game = TestGame.Start(start => (start.IsStaff, start.Enters) = (true, false));
        game.RunUntil(() =>
        {
            game.Press(Key.F1);
            return game.IsShown("NeedsIsland");
        });
        game.RunUntil(() => game.IsShown("ApplyButton"), maxSeconds: 60);
        game.Loop.Type("daily gift");
        game.Seconds(0.5f);
        // The apply button is there because the entry has its services, yet what it opens needs
        // the island. The refusal has to arrive as a plain message.
        game.Tap("ApplyButton");
        game.Seconds(1);
        Assert.Equal("Needs the island: click \"Play\" first", game.Get<PopupManager>()
            .GetActivePopup<ConfirmationPopup>()!.InformationLabel.GetText());
        Assert.Empty(Scenes.All<ExceptionPopup>());
    }

    /// <summary>Else nobody could ask why the island doesn't come.</summary>
    [Fact]
    public void Who_asks_for_no_island_needs_none_while_it_is_loaded()
    {
        using var game = TestGame.Start(start => (start.IsStaff, start.Enters) = (true, false));
        // Catches the span in which the main scene is loaded and has a context of its own, no
        // longer that of the project, while the island isn't there yet. The next line makes sure
        // that the span wasn't missed.
        game.RunUntil(() => Scenes.IsLoaded(SceneNames.Main) && Contexts.Of(SceneNames.Main) != Contexts.Project);
        Assert.False(CheatServices.IsIslandThere);
        var entries = game.Get<CheatList>().GetCheatList();
        foreach (var entry in entries.Where(entry => entry is CheatLoading or CheatServiceStates))
        {
            Assert.True(CheatServices.TryFill(entry), entry.GetCheatName());
            entry.PrepareAnew();
        }

        Assert.Contains(entries.OfType<CheatServiceStates>().Single().argumentDictionary.Values,
            line => line is CheatArgumentDescription { Value: nameof(MapInfoManager) }); // also those of the island
        // The counterpart at the same moment: an entry that does need the island is refused, so
        // the two above were filled without it and not because it had come meanwhile.
        Assert.False(CheatServices.TryFill(entries.OfType<CheatStoryQuest>().Single()));
    }

    /// <summary>They lead through the story of a player, and what has been drawn there would be lost.</summary>
    [Fact]
    public void Nobody_finds_them_at_a_desk()
    {
        using var game = TestGame.Start(start =>
        {
            // With staff rights given, the design tool is the only thing left that can keep F1
            // from opening the popup.
            start.IsStaff = true;
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Design, ToolIsland = "Tutorial" };
        });
        game.Seconds(3);
        Assert.Equal("Tutorial", game.Get<MapLoadManager>().GetActiveMapIndex());
        game.Press(Key.F1);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen() || game.IsShown("Skip this island"));
    }

    [Fact]
    public void An_entry_that_fails_says_why()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("notification");
        game.Seconds(0.5f);
        // A delay of zero is what makes the entry fail. The popup applies the same object that
        // game.Cheat returns, so the value needn't be typed.
        game.Cheat<Tools.Cheats.Entries.Company.CheatNotification>().SetIntArgument("delay", 0);
        game.Tap("ApplyButton");
        game.Seconds(1);
        Assert.Equal("Parameters are not correct", game.Get<PopupManager>()
            .GetActivePopup<ConfirmationPopup>()!.InformationLabel.GetText());
        // The failure has to reach the errors of the game as well as the popup, so this test
        // expects an entry where others expect none.
        Assert.Contains("Parameters are not correct", game.Errors.First(), StringComparison.Ordinal);
    }

    [Fact]
    public void Nothing_covers_people_who_are_made_to_speak()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("dialogue");
        game.Seconds(0.5f);
        game.Tap("ApplyButton");
        game.Seconds(1);
        // The dialogue must be running and the popup gone, though nothing here closes it: the
        // entry has to do so itself.
        Assert.True(game.Get<IDialogueManager>().IsDialogActive());
        Assert.False(game.Get<PopupManager>().IsOpen<CheatPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void All_that_people_say_is_told_until_one_has_heard_enough()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        var (dialogues, cheat, told) = (game.Get<IDialogueManager>(), game.Cheat<CheatDialogue>(), new List<string>());
        // Subscribed before the button is pressed, so that the first dialogue is counted too.
        game.Get<SignalBus>().Subscribe<DialogueStartedSignal>(signal => told.Add(signal.DialogueInfo.DialogueName));
        cheat.Press("Show All");
        // Three rounds end the first three dialogues, and each end starts the next. The fourth is
        // already running when the showing is stopped, so it is heard out but followed by none:
        // four names in all.
        for (var i = 0; i < 3; i++) HearOut();
        cheat.Press("Stop Showing All");
        HearOut();
        Assert.Equal(dialogues.GetDialogueNames().Take(4), told);
        Assert.False(dialogues.IsDialogActive());
        Assert.Empty(game.Errors);

        // The first second lets the dialogue get going before it is skipped, the last one lets a
        // following dialogue start before the caller goes on.
        void HearOut()
        {
            game.Seconds(1);
            dialogues.SkipDialogue();
            game.Seconds(1);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wrong_number_is_no_shipwreck(bool isPinned)
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        if (isPinned) game.Tap("FloatButton");
        game.Seconds(1);
        game.Cheat<CheatStoryQuest>().SetIntArgument("QuestId", 11352101);
        // The button is called "Apply" on a pinned panel and "ApplyButton" in the popup. Both ways
        // have to end in the same message.
        game.Tap(isPinned ? "Apply" : "ApplyButton");
        game.Seconds(1);
        Assert.Equal("There is no quest 11352101", game.Get<PopupManager>()
            .GetActivePopup<ConfirmationPopup>()!.InformationLabel.GetText());
        Assert.Empty(Scenes.All<ExceptionPopup>());
    }

    [Theory]
    [InlineData("int_CheatTimeOffset", null, "Apply Offset", "\"CheatTimeOffset\" needs a number")]
    [InlineData("int_Year", 2226, "ApplyButton", "The clock can't be moved so far")]
    public void A_number_that_is_missing_or_too_large_is_named(string argument, int? value, string button, string words)
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("time");
        game.Seconds(0.5f);
        var popup = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!;
        // Typing "time" also leaves "Time Scale" in the list, so the entry is picked by its exact
        // label.
        popup.ShownItems.Single(item => item.Label.Text == "Time").Button.Clicked.Invoke();
        ((CheatArgumentInt)popup.CheatView.Cheat!.argumentDictionary[argument]).Value = value;
        game.Seconds(0.5f);
        game.Tap(button);
        game.Seconds(1);
        Assert.Equal(words, game.Get<PopupManager>()
            .GetActivePopup<ConfirmationPopup>()!.InformationLabel.GetText());
        Assert.Empty(Scenes.All<ExceptionPopup>());
    }

    /// <summary>Its widgets are made anew with each choice.</summary>
    [Fact]
    public void An_offer_stays_chosen_while_one_reads_about_it()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("special offer");
        game.Seconds(0.5f);
        var view = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!.CheatView;
        view.Object.GetBelow<Dropdown>()!.Value = 1;
        game.Seconds(0.5f);
        // The dropdown is looked up again, because the one that was set may have been replaced
        // meanwhile.
        Assert.Equal(1, view.Object.GetBelow<Dropdown>()!.Value);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_goes_on_to_another_entry_while_a_search_waits_finds_it_whole()
    {
        using var game = TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
        game.Press(Key.F1);
        game.Seconds(1);
        // One letter that both "User Settings" and "Level" contain, so both stay in the list for
        // the choices below.
        game.Loop.Type("e");
        game.Seconds(0.5f);
        var popup = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!;
        void Choose(string name) => popup.ShownItems.Single(item => item.Label.Text == name).Button.Clicked.Invoke();
        Choose("User Settings");
        popup.CheatView.Object.GetBelow<InputField>()!.Focus();
        // No time passes between this typing and the next choice, so the search for "ads" is still
        // waiting when Level opens. Coming late, it must not be applied to the new entry, whose
        // number has to be there.
        game.Loop.Type("ads");
        Choose("Level");
        game.Seconds(1);
        Assert.True(popup.CheatView.Cheat!.IsStarred());
        Assert.Equal(game.Get<LevelManager>().GetLevel(), popup.CheatView.Cheat!.GetIntArgument("Level"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Goes round the screen from corner to corner, one unit inside the edge: 1920 by 1080 gives
    /// (1, 1079), (1919, 1079), (1919, 1) and (1, 1). The pause also follows the last tap, so a
    /// round lasts four pauses.
    /// </summary>
    private static void TapCorners(TestGame game, float pause)
    {
        var (width, height) = (Screen.Size.X - 1, Screen.Size.Y - 1);
        foreach (var corner in (Vector2[])[new(1, height), new(width, height), new(width, 1), new(1, 1)])
        {
            game.Loop.Finger.Tap(corner);
            game.Seconds(pause);
        }
    }
}
