/*
 * Checks what islanders say unasked, on a click and after new land appears: who speaks, how often,
 * and when a bubble must wait, hide or close. Most tests start a game on the island "Base", tap
 * the title away and then prompt somebody, either through LetSpeak, which fires the signal for the
 * end of an idle move, or through the click listener. They then read the first speech bubble found
 * in the scenes. Others put their own remarks into a RemarkOccasions, or place bubbles directly on
 * the canvas.
 */
using System.Text.RegularExpressions;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Remarks;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Story;

public sealed class RemarkTests
{
    [Fact]
    public void Nobody_says_the_same_twice_within_minutes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var said = new List<string>();
        // The turns go round all the people, and 60 of them take a little over five minutes. A
        // bubble that outlived the 5 seconds would be read twice and look like a repetition.
        for (var i = 0; i < 60; i++)
        {
            if (LetSpeak(game, i) is { } bubble) said.Add(bubble.Text.Text);
            game.Seconds(5);
        }

        Assert.NotEmpty(said);
        Assert.Equal(said.Distinct(), said);
    }

    [Fact]
    public void Whoever_strolls_by_first_tells_what_is_new_and_never_again()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15)).KeepStill();
        game.TapTitleAway();
        // LetSpeak takes a turn and not a name. The place in the list serves as a turn that always
        // falls to Tobo, as long as the list stays the same.
        var tobo = game.Get<ICharacterManager>().GetAllCharacters().ToList().FindIndex(person => person.GetModel().TemplateName == "Tobo");
        Assert.Contains("stall", LetSpeak(game, tobo)?.Text.Text);
        // Twenty waits of 700 seconds make nearly four hours, so the news mustn't come back after
        // some pause either. Silence counts as an empty text and passes.
        for (var i = 0; i < 20; i++)
        {
            game.Seconds(700);
            Assert.DoesNotContain("stall", LetSpeak(game, tobo)?.Text.Text ?? "");
        }
    }

    [Fact]
    public void Compost_is_explained_once_to_whoever_has_some_before_all_other_news()
    {
        const int Compost = 1200;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15)).KeepStill();
        game.TapTitleAway();
        // Has to be in the inventory before Tobo speaks. At the same level but without compost his
        // first words are about the stall, so this shows which of the two goes first.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Compost, 1);
        var tobo = game.Get<ICharacterManager>().GetAllCharacters().ToList().FindIndex(person => person.GetModel().TemplateName == "Tobo");
        Assert.StartsWith("Compost", LetSpeak(game, tobo)?.Text.Text, StringComparison.Ordinal);
        for (var turn = 0; turn < 6; turn++)
        {
            game.Seconds(30);
            // Without its first letter the word is found at the start of a sentence as well as
            // within one.
            Assert.DoesNotContain("ompost", LetSpeak(game, turn)?.Text.Text ?? "", StringComparison.Ordinal); // nor by anybody else
        }
    }

    /// <summary>Clicks come every few seconds, and a window or a journey cuts most remarks short.</summary>
    [Fact]
    public void Whoever_has_seen_half_a_remark_hears_it_from_nobody_again()
    {
        const int Compost = 1200;
        // Declared outside the block of the game, so the folder with the save is still there while
        // the game shuts down.
        using var device = new DeviceFolder();
        using (var game = TestGame.Start(options =>
            (options.Save, options.Island, options.Level) = (Path.Combine(device.Path, "player"), "Base", 15)).KeepStill())
        {
            game.TapTitleAway();
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Compost, 1);
            Assert.Contains("ompost", LetAnybodySpeak(game), StringComparison.Ordinal);
            // Long enough to count as heard, although the bubble is then closed before its time.
            game.Seconds(2);
            game.Get<IdleSpeechBubbleManager>().CloseAllBubbles();
            // Twelve turns go round the people, since a remark cut short must not pass on to
            // another speaker.
            for (var turn = 0; turn < 12; turn++)
            {
                game.Seconds(15);
                Assert.DoesNotContain("ompost", LetSpeak(game, turn)?.Text.Text ?? "", StringComparison.Ordinal);
            }

            game.Get<HeardRemarks>().Note("ToboHens");
            game.CloseFor(600);
            // The note has to outlast the restart, and it must hold for its own name only: the
            // other name is still fresh.
            Assert.False(game.Get<HeardRemarks>().IsFresh("ToboHens"));
            Assert.True(game.Get<HeardRemarks>().IsFresh("ToboCompost"));
        }
    }

    [Fact]
    public void Nobody_points_at_a_slab_that_is_out_of_sight_or_not_open_yet()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 15, content => content.LiftFog("Base")));
        game.TapTitleAway();
        var occasions = game.Get<Container>().New<RemarkOccasions>();
        // The only remark there is, so whatever is found is this one. It sets no reason, which is
        // why the searches below ask for the default one.
        occasions.Remarks = new()
        {
            IdleSpeechBubbles =
            [
                new() { IdleSpeechBubbleName = "Slab", MapIndex = "Base", CharacterName = "Maren", PointsAt = MapItemType.DecorationSlot },
            ],
        };
        occasions.Remarks.OnAfterDeserialize();
        var view = game.Get<CameraController>();
        var slabs = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .FindAll(item => item.Definition.ItemType == MapItemType.DecorationSlot);
        // The query moves the camera while it runs: it goes to a slab, waits three frames and asks
        // what is in sight there. ToList makes that happen once and right here. Without it, each
        // check below would send the camera round again.
        var seen = slabs.Select(slab =>
        {
            view.SetPositionAndZoom(slab.Definition.Rect.Position, 0.1f);
            game.Frames(3);
            // Two steps: first whether the remark may be said at all, then which slab it would
            // point at. Where either gives null, OfType drops the entry.
            return occasions.FindOf("Maren", IdleSpeechReason.Default) is { } remark ? occasions.FindInSight(remark) : null;
        }).OfType<MapItem>().ToList();
        Assert.NotEmpty(seen);
        // The slab found need not be the one the camera was sent to, so the check is made on what
        // was found.
        Assert.DoesNotContain(seen, slab => slab.GetMapItemBehaviour<DecorationSlotItemBehaviour>()!.Locked());
        view.SetPositionAndZoom(new(-20, -20), 0.1f);
        game.Frames(3);
        // With no slab in view the remark itself is withheld, and not just left without a target.
        Assert.Null(occasions.FindOf("Maren", IdleSpeechReason.Default));
    }

    [Fact]
    public void That_the_storage_could_be_larger_is_also_said_when_a_part_was_handed_over()
    {
        const int Wheat = 80;
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        var occasions = game.Get<Container>().New<RemarkOccasions>();
        occasions.Remarks = new()
        {
            IdleSpeechBubbles =
            [
                new() { IdleSpeechBubbleName = "Room", MapIndex = "Base", ReasonId = IdleSpeechReason.InventoryUpgrade },
            ],
        };
        occasions.Remarks.OnAfterDeserialize();
        var (inventory, storage) = (game.Get<InventoryManager>(), game.Get<IInventoryCapacityController>());
        var price = game.Get<InventoryUpgradeController>().GetUpgradeRequirements()[0];
        // Wheat alone fills the storage, so room is short in both checks and only the price
        // decides.
        inventory.SetValue(ExchangeType.ResourceItem, Wheat, storage.Capacity);
        // One too few. If the price were 5, then 4 in stock give no remark. Those 4 are handed
        // over, and a single one in stock afterwards makes up the rest, so the remark comes.
        inventory.SetValue(price.Type, price.SubType, price.Value - 1);
        Assert.Null(occasions.FindForFullStorage());
        storage.PartialGiveIngredients(null, price);
        inventory.SetValue(price.Type, price.SubType, 1);
        Assert.NotNull(occasions.FindForFullStorage());
    }

    [Fact]
    public void Whoever_is_to_click_a_slab_sees_which_one()
    {
        const int Arch = 2003;
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 15, content => content.LiftFog("Base"))).KeepStill();
        game.TapTitleAway();
        game.Get<CameraController>().SetPositionAndZoom(new(17, 80), 0.5f);
        game.Frames(3);
        // Without a decoration to put up there would be no reason to send the player to a slab.
        game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, Arch, 1);
        var slabs = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .FindAll(item => item.Definition.ItemType == MapItemType.DecorationSlot);
        var outline = game.Get<MapMaterialReferences>().OutlineSpriteMaterial;
        var people = game.Get<ICharacterManager>().GetAllCharacters().ToList();
        var arlen = people.FindIndex(person => person.GetModel().TemplateName == "Arlen");
        // Arlen is moved into the part of the map the camera was set to, since a remark waits for
        // a speaker who can be seen.
        people[arlen].Transform.Position = CellPlaces.CenterOf(new(12, 70)); // nothing hides him there
        Assert.Contains("Click a stone slab", LetSpeak(game, arlen)?.Text.Text);
        // Exactly one slab may be marked, or the player still wouldn't know which is meant. The
        // mark has to go together with the bubble.
        Assert.Single(slabs, IsOutlined);
        game.Get<IdleSpeechBubbleManager>().CloseAllBubbles();
        Assert.DoesNotContain(slabs, IsOutlined);

        // A slab may be drawn in several parts, and one part with the outline is enough.
        bool IsOutlined(MapItem slab) => slab.Renderers.Any(part => part.Material == outline);
    }

    [Fact]
    public void Land_that_comes_out_of_the_fog_is_greeted_by_whoever_stands_there()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Fired by hand, so no fog has to be lifted for it.
        game.Get<SignalBus>().Fire<NewLandSignal>();
        // Several greetings are possible, so the pattern accepts a piece of any of them. A bubble
        // about something else doesn't end the wait.
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() is { } bubble
            && Regex.IsMatch(bubble.Text.Text, "the clouds|new corner|New land|behind the cove|more island"), maxSeconds: 20);
    }

    [Fact]
    public void New_land_is_greeted_only_when_the_player_is_no_longer_led_somewhere()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        var (guides, view) = (game.Get<IGuideManager>(), game.Get<CameraController>().CameraPositionController);
        // The guide may move the view to the market. Going back to this cell leaves the guide as
        // the thing that holds the greeting back, and not the distance to the people.
        var before = view.GetCellPosition();
        game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.MerchantBuilding, null);
        game.Seconds(2);
        view.SetPosition(before);
        game.Get<SignalBus>().Fire<NewLandSignal>();
        game.Seconds(3);
        // If the guide had ended by itself, the silence checked next would prove nothing.
        Assert.True(guides.IsAnyGuideActive());
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
        guides.ResetGuide();
        // The signal isn't fired again, so the greeting must have been kept waiting and not
        // dropped.
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 3);
    }

    [Fact]
    public void New_land_is_greeted_by_nobody_who_is_hidden()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")))
            .KeepStill();
        game.TapTitleAway();
        game.Get<CameraController>().SetPositionAndZoom(new(14, 74), 0.5f);
        // Everybody is put on the same hidden cell, so no one is left who could greet in their
        // place.
        Gather(new(17, 77)); // behind the post of the fields
        game.Get<SignalBus>().Fire<NewLandSignal>();
        game.Seconds(3);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
        // The same greeting, still waiting, is spoken as soon as its speakers stand in the open.
        Gather(new(12, 70));
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 3);

        void Gather(Vector2I cell)
        {
            foreach (var person in game.Get<ICharacterManager>().GetAllCharacters())
            {
                (person.GetModel().CellPosition, person.Transform.Position) = (cell, CellPlaces.CenterOf(cell));
                // Fired after both the cell in the model and the place in the scene are set, so
                // whoever listens finds the two in agreement.
                game.Get<SignalBus>().Fire(new CharacterModelPositionChangedSignal(person.GetModel()));
            }
        }
    }

    [Fact]
    public void What_is_said_once_waits_until_the_player_sees_who_says_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        game.TapTitleAway();
        var people = game.Get<ICharacterManager>().GetAllCharacters().ToList();
        var tobo = people.FindIndex(person => person.GetModel().TemplateName == "Tobo");
        var view = game.Get<CameraController>().CameraPositionController;
        // Thirty cells away in both directions, so that Tobo is well out of the picture.
        view.SetPosition(people[tobo].GetModel().CellPosition + new Vector2I(30, 30));
        Assert.Null(LetSpeak(game, tobo));
        game.Seconds(20);
        view.SetPosition(people[tobo].GetModel().CellPosition);
        // The condition itself prompts him to speak, so each look fires the signal and lets 30
        // more frames pass. He may take several tries, because other remarks can come first.
        game.RunUntil(() => LetSpeak(game, tobo)?.Text.Text.Contains("stall", StringComparison.Ordinal) == true, maxSeconds: 300);
    }

    [Fact]
    public void What_is_said_once_is_said_again_if_a_window_came_over_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        game.TapTitleAway();
        var tobo = game.Get<ICharacterManager>().GetAllCharacters().ToList().FindIndex(person => person.GetModel().TemplateName == "Tobo");
        var words = LetSpeak(game, tobo)?.Text.Text;
        // The window comes while the remark is still up and stays for 20 seconds. The remark must
        // not count as heard, so the same words have to return afterwards.
        game.Get<PopupManager>().Queue(new MapComingSoonPopupData());
        game.Seconds(20);
        game.Get<PopupManager>().HideActivePopups();
        game.RunUntil(() => LetSpeak(game, tobo)?.Text.Text == words, maxSeconds: 300);
    }

    [Fact]
    public void A_remark_is_seen_whole_or_not_at_all()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        BaseSpeechBubbleUI? bubble = null;
        // Goes on until somebody speaks. There is no upper limit, so a game in which all stay
        // silent would never get past this line.
        for (var i = 0; bubble == null; i++) bubble = LetSpeak(game, i);
        var camera = game.Get<CameraController>();
        var seen = new HashSet<bool>();
        // The offsets are shares of the screen. On one 1000 wide, 0.46 centres the camera on a
        // point 460 to the side of the bubble, which then lands close to the opposite edge.
        // Together they try the middle, edges and corners.
        foreach (var (x, y) in new[] { (0, 0), (0, -0.46f), (0.46f, 0), (-0.4f, -0.3f), (0.42f, 0.4f) })
        {
            var head = bubble.Transform.Position;
            camera.CameraPositionController.SetPosition(
                camera.GetCamera().OnGround(new Vector2(head.X, head.Y) + (Screen.Size * new Vector2(x, y))));
            // The bubble has to follow the camera before its state is read.
            game.Frames(2);
            seen.Add(bubble.Object.ActiveSelf);
            // Hiding is a valid answer near an edge. The checks below are for bubbles that are
            // shown: the paper lies wholly on the screen, and no other UI covers its middle.
            if (!bubble.Object.ActiveSelf) continue;
            var paper = UIUtils.GetWorldRect(bubble.Paper.RectTransform);
            Assert.True(paper is { X: >= 0, Y: >= 0 } && paper.XMax <= Screen.Size.X && paper.YMax <= Screen.Size.Y);
            Assert.Null(EventSystem.TopUiAt(paper.Center));
        }

        // Both answers must have come up, shown and hidden, or one half of the rule would have
        // gone unchecked.
        Assert.Equal(2, seen.Count);
    }

    [Fact]
    public void Whoever_leaves_takes_no_voice_but_their_own_along()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        var people = game.Get<ICharacterManager>();
        game.TapTitleAway();
        var (arlen, tobo) = (people.GetCharacterController("Arlen")!, people.GetCharacterController("Tobo")!);
        game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 0.5f);
        // Arlen fades and is removed while Tobo is speaking, and that must leave Tobo's bubble
        // alone.
        arlen.AnimationController.FadeOut(() => people.DespawnCharacter(arlen.GetModel()));
        game.Seconds(1);
        Assert.NotNull(Scenes.First<BaseSpeechBubbleUI>());
        // Tobo only fades here and isn't removed, so the fading itself has to end his words. That
        // also lets him come back below and answer a click again.
        tobo.AnimationController.FadeOut(() => { });
        game.Seconds(1);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
        tobo.AnimationController.FadeIn(() => game.Get<ICharacterClickListener>().OnCharacterClick("Tobo"));
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 2);
    }

    [Fact]
    public void Nobody_talks_before_what_the_player_is_led_to()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 0.5f);
        // Leading the player to the market has to close a bubble that is already open, and not
        // merely keep new ones away.
        game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.MerchantBuilding, null);
        game.Seconds(1);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_repeats_themselves_as_long_as_they_have_something_else_to_say()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        var (remarks, character) = (game.Get<IdleSpeechBubbleManager>(), game.Get<ICharacterClickListener>());
        var said = new List<string>();
        for (var i = 0; i < 20; i++)
        {
            character.OnCharacterClick("Tobo");
            game.Frames(30);
            if (Scenes.First<BaseSpeechBubbleUI>() is { } bubble) said.Add(bubble.Text.Text);
            // Each bubble is closed before the next click, so the click brings a new remark and
            // isn't taken as part of the last one.
            remarks.CloseAllBubbles();
            game.Seconds(1);
        }

        // The number of different remarks tells how long one round is. If it is 8, the first 8
        // must all differ, so nothing comes twice before the round is over.
        var first = said.Distinct().Count();
        Assert.True(first >= 8, string.Join('\n', said));
        Assert.Equal(said.Take(first), said.Distinct());
        // Compares the list with itself moved on by one round. With 20 remarks and rounds of 8,
        // the first 12 must equal the last 12, so the 9th repeats the 1st and so on.
        Assert.Equal(said.Take(said.Count - first), said.Skip(first)); // then in the same order
    }

    [Fact]
    public void A_double_click_is_answered_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base").KeepStill();
        game.TapTitleAway();
        game.Seconds(1);
        // Two double clicks give different words. That shows that Tobo has more than one thing to
        // say, so the equal words within a double click come from the second click being passed
        // over.
        Assert.NotEqual(DoubleClick(), DoubleClick());

        string DoubleClick()
        {
            game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
            // Ten frames are enough for the bubble to appear and still few enough for the next
            // click to belong to the same double click.
            game.Frames(10);
            var words = Scenes.First<BaseSpeechBubbleUI>()!.Text.Text;
            game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
            game.Seconds(1);
            Assert.Equal(words, Scenes.First<BaseSpeechBubbleUI>()!.Text.Text);
            return words;
        }
    }

    /// <summary>
    /// Runs with unasked talk on and off, because the words have to go with their speaker in both
    /// cases. The click makes him speak either way.
    /// </summary>
    [Theory]
    [InlineData("true")]
    [InlineData("false")] // people only answer clicks
    public void Whoever_leaves_leaves_no_words_behind(string speaksUnasked)
    {
        using var game = TestGame.Start(options => (options.Island, options.Settings["IdleSpeechEnabled"]) = ("Base", speaksUnasked))
            .KeepStill();
        game.TapTitleAway();
        game.Get<ICharacterClickListener>().OnCharacterClick("Tobo");
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null, maxSeconds: 0.5f);
        var people = game.Get<ICharacterManager>();
        people.DespawnCharacter(people.GetCharacterController("Tobo")!.GetModel());
        // Only two frames are allowed, far less than a bubble would need to run out by itself.
        game.Frames(2);
        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
    }

    [Fact]
    public void A_scene_begins_in_silence()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // The body is empty because LetSpeak lets the time pass itself. The loop ends as soon as a
        // bubble is open, so there is something for the scene to silence.
        for (var i = 0; LetSpeak(game, i) == null; i++) { }
        // A scene that only waits for 5 seconds. It is still running when the check comes after
        // one second, and it shows no bubble of its own.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Wait", "Duration", "5"]));
        game.Seconds(1);

        Assert.Null(Scenes.First<BaseSpeechBubbleUI>());
    }

    [Fact]
    public void What_the_story_waits_for_stays_in_the_picture()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var (position, canvas) =
            (game.Get<ICharacterManager>().GetAllCharacters()[0].GetModel().CellPosition, game.Get<SpeechBubbleCanvasHandler>());
        // This bubble belongs to a cell and not to a person. Unlike an idle remark, it must not
        // hide when its place leaves the screen.
        canvas.ShowPositionSpeechBubble(new() { TranslationKey = "ui.popup.consent.info" }, position, () => { });
        // Three directions, each far enough to take the cell out of the picture, so the bubble has
        // to be held at different edges.
        foreach (var away in new Vector2I[] { new(30, 30), new(-30, 10), new(12, -30) })
        {
            game.Get<CameraController>().CameraPositionController.SetPosition(position + away);
            game.Seconds(0.5f);
            var paper = UIUtils.GetWorldRect(Scenes.First<BaseSpeechBubbleUI>()!.Paper.RectTransform);
            Assert.True(paper.X >= 0 && paper.Y >= 0 && paper.XMax <= Screen.Size.X
                && paper.YMax <= Screen.Size.Y, $"{paper} isn't on the screen");
        }
    }

    [Fact]
    public void Words_leave_the_face_of_whoever_listens_free()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<CameraController>().SetPositionAndZoom(new(14, 92), 0);
        // The two stand in the same row, two cells apart, so a bubble over Tobo could easily reach
        // Maren.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["ShowCharacter", "Character", "Tobo", "CellX", "11", "CellY", "85", "Facing", "LeftDown"],
            ["ShowCharacter", "Character", "Maren", "CellX", "13", "CellY", "85", "Facing", "LeftDown"],
            ["SpeechBubble", "SpeechBubbleName", "say_992_hand_1", "Character", "Tobo", "Duration", "4"]));
        game.RunUntil(() => Scenes.First<BaseSpeechBubbleUI>() != null);
        game.Seconds(0.5f);
        var head = game.Get<CameraController>().GetCamera().WorldToScreen(
            game.Get<ICharacterManager>().GetCharacterController("Maren")!.GetBubbleAnchor());
        var paper = UIUtils.GetWorldRect(Scenes.First<BaseSpeechBubbleUI>()!.Paper.RectTransform);
        // The face is taken as a square of 30 just off the anchor of her bubble. For an anchor at
        // (200, 300) it spans 185 to 215 in X and 260 to 290 in Y.
        Assert.False(paper.Overlaps(new(head.X - 15, head.Y - 40, 30, 30)), $"{paper} lies over {head}");
    }

    [Fact]
    public void A_click_goes_on_as_long_as_anybody_speaks()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var canvas = game.Get<SpeechBubbleCanvasHandler>();
        // Two speakers are needed to see that the button stays when the first is done and goes
        // only with the last.
        Vector2I[] speakers = [new(1, 1), new(2, 2)];
        foreach (var place in speakers) canvas.ShowPositionSpeechBubble(new() { TranslationKey = "ui.popup.consent.info" }, place, () => { });
        Assert.False(canvas.SpeechBubbleSkipButton.Object.ActiveSelf); // nobody has read it yet
        game.Seconds(1);
        foreach (var place in speakers)
        {
            // Checked before each removal, so the second round looks at the button after one
            // bubble has gone and the other is still up.
            Assert.True(canvas.SpeechBubbleSkipButton.Object.ActiveSelf);
            canvas.DestroyPositionSpeechBubble(place);
        }

        Assert.False(canvas.SpeechBubbleSkipButton.Object.ActiveSelf);
    }

    /// <summary>
    /// Gives the first words anybody says within 20 turns. If all stay silent the text is empty, so
    /// a check for a certain word fails instead of throwing.
    /// </summary>
    private static string LetAnybodySpeak(TestGame game)
    {
        for (var turn = 0; turn < 20; turn++)
            if (LetSpeak(game, turn) is { } bubble) return bubble.Text.Text;
        return "";
    }

    /// <summary>
    /// Tells the game that a person has ended an idle stroll, which is an occasion to speak, and
    /// waits 30 frames for a bubble. Turns beyond the number of people start again with the first.
    /// The result is the first bubble in the scenes, whoever it belongs to, so an older one that is
    /// still open is returned as well. Null means that nobody is speaking.
    /// </summary>
    private static BaseSpeechBubbleUI? LetSpeak(TestGame game, int turn)
    {
        var people = game.Get<ICharacterManager>().GetAllCharacters();
        game.Get<SignalBus>().Fire(new CharacterIdleMoveEndedSignal(people[turn % people.Count].GetModel().TemplateName));
        game.Frames(30);
        return Scenes.First<BaseSpeechBubbleUI>();
    }
}
