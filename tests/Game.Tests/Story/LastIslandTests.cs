/*
 * Checks the end of the story: its last quests, the closing picture, the fog that goes, the boats
 * that stay and the ship that sails among them. Some tests jump to a quest as staff and let a
 * Beachcomber listen to the scenes, while others play a small scene made of a few steps, so that
 * one step can be watched alone. Simulated time passes between action and assertion, as scenes,
 * movement and popups need it. Where something must last, the game is closed and opened again, and
 * the same question is asked a second time. The private helpers at the end find and take items on
 * the active map and read the places of the boats.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Night;
using BrindleCove.Game.Story.Thanks;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tests.Quests;
using BrindleCove.Support.LongPlay;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Story;

public sealed class LastIslandTests
{
    /// <summary>
    /// The first quest of the last part of the story. The test of the earlier end also relies on
    /// the number before it being the quest that players had finished last.
    /// </summary>
    private const int FirstQuest = 2043;
    private const string Island = "HiddenLibrary";
    private const string Lighthouse = "RestorableBuilding_Lighthouse_1_1";

    /// <summary>Whoever looked into it first had to follow the prints to a boot that was gone.</summary>
    [Fact]
    public void The_boot_waits_until_somebody_has_followed_the_prints()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FirstQuest);
        game.Seconds(5);
        new Beachcomber(game).ListenToStory();
        // A click on the boot must do nothing yet, so it is still found afterwards, and dynamite
        // must not reach it either.
        Take(game, "RightBoot");
        Assert.Single(Find(game, "RightBoot"));
        Assert.False(IsBlasted());

        // Take works on the first match and would throw on an empty list, so there must still be
        // prints to take at the second call.
        Take(game, "PawPrints");
        Take(game, "PawPrints");
        Assert.True(IsBlasted());
        Take(game, "RightBoot");
        Assert.Empty(Find(game, "RightBoot"));
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(FirstQuest), maxSeconds: 60);

        // True only if exactly one boot is left and a small charge laid on its own cell would
        // affect it. Nothing is blown up here, so the boot is still there to be taken afterwards.
        bool IsBlasted() => Find(game, "RightBoot") is [var boot] && game.Get<IPowerUpManager>()
            .GetPowerUpAffectedMapItems(PowerUpType.DynamiteSmall, boot.Definition.Rect.Position).Contains(boot);
    }

    /// <summary>
    /// The setting makes the game begin with the last fog still to be lifted by a scene. After
    /// closing and reopening, the clouds must stay lifted and a minute must pass with the scene
    /// queue idle, so the scene is not played twice.
    /// </summary>
    [Fact]
    public void When_the_story_is_told_the_rest_of_the_fog_goes_for_good()
    {
        using var game = TestGame.Start(options => (options.Island, options.Settings[LastFog.SettingKey]) = ("Base", "true"));
        game.TapTitleAway();
        Assert.False(game.Get<ICloudManager>().IsLifted);
        game.RunUntil(() => game.Get<CutscenePlayQueue>().IsPlaying(), maxSeconds: 120);
        new Beachcomber(game).ListenToStory();
        Assert.True(game.Get<ICloudManager>().IsLifted);

        game.CloseFor(60);
        game.Seconds(60);
        Assert.True(game.Get<ICloudManager>().IsLifted && game.Get<CutscenePlayQueue>().IsIdle);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The same popup is queued at both quests. That it does come at 2043 shows that nothing but
    /// the point in the story holds it back at 2046.
    /// </summary>
    [Theory]
    [InlineData(2043, true)]
    [InlineData(2046, false)]
    public void No_gift_or_invitation_comes_into_the_last_pages(int quest, bool comes)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        game.Seconds(5);
        new Beachcomber(game).ListenToStory();
        game.Get<PopupManager>().Queue(new PopupData("TipsPopup") { ComesUnasked = true, IsTreat = true });
        game.Loop.Finger.Tap(new(3, 3));
        game.Seconds(100);
        Assert.Equal(comes, game.Get<PopupManager>().IsAnyPopupOpen());
    }

    /// <summary>Before there was another island the story ended with the lamp.</summary>
    [Fact]
    public void Whoever_had_reached_the_earlier_end_of_the_story_goes_on()
    {
        // Both games below save into this folder, the second going on from what the first has
        // left. It is declared first and therefore disposed of last, after the games that use it.
        using var device = new DeviceFolder();
        using (var earlier = TestGame.Start(options =>
        {
            (options.Save, options.IsStaff) = (Path.Combine(device.Path, "player"), true);
            options.Content = content =>
            {
                // Single throws if the island's name is not found exactly once, so a renamed map
                // fails here instead of leaving the test without its meaning.
                content.ChangeTable("MapInfos", table => table["Maps"]!.AsArray()
                    .Single(map => (string?)map!["TemplateName"] == Island)!["IsPlayable"] = false);
                // In this pattern "and" binds tighter than "or", so 2043 to 2047, 3207 and
                // everything from 3301 on are removed, while 2042 and 3206 stay.
                content.ChangeTable("StoryQuests", table => table["StoryQuests"]!.AsArray()
                    .RemoveAll(quest => (int)quest!["QuestId"]! is >= FirstQuest and <= 2047 or 3207 or >= 3301));
            };
        }))
        {
            earlier.JumpTo(FirstQuest - 1);
            var story = earlier.Get<IStoryQuestManager>();
            story.AutoFinishQuest(story.GetStoryQuestModel(FirstQuest - 1)!, giveRewards: true);
            earlier.Seconds(5);
            // Makes sure that the story really ended here. Otherwise the quest found in the second
            // game could have been active all along.
            Assert.DoesNotContain(FirstQuest, story.GetActiveQuestsIds());
            earlier.CloseFor(1);
        }

        // Opens the same save with the unchanged content, in which the next quest exists again. It
        // must become active although the quest before it was finished long ago.
        using var game = TestGame.Start(options => (options.Save, options.Later) = (Path.Combine(device.Path, "player"), 3600));
        game.Seconds(5);
        Assert.Contains(FirstQuest, game.Get<IStoryQuestManager>().GetActiveQuestsIds());
        game.Get<IStoryQuestManager>().AutoFinishQuest(game.Get<IStoryQuestManager>().GetStoryQuestModel(FirstQuest)!, giveRewards: true);
        game.RunUntil(() => game.Get<IExpeditionManager>().GetExpeditionState(Island) >= ExpeditionState.Activated, maxSeconds: 120);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever closes the game while somebody goes up to light the lamp finds it lit.</summary>
    [Fact]
    public void What_a_scene_changes_for_itself_is_in_no_save()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var states = game.Get<IMapItemCustomStateDataManager>();
        // This is the value that belongs in the save. The scene below sets the lamp to "0" for
        // itself only, and the stored "4" has to survive that.
        states.AddCustomState("Base", Lighthouse, VisualStateItemBehaviour.CUSTOM_STATE_KEY, "4", notify: true);
        var lamp = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Single(item => item.Definition.Id == Lighthouse);
        var looks = lamp.GetMapItemBehaviour<VisualStateItemBehaviour>()!.VisualRoots;
        // The long wait keeps the scene running while the test compares the two. The lamp on the
        // map must already show look 0 instead of look 4, while the stored state still says "4".
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["SetMapItemCustomState", "MapItemDefinitionId", Lighthouse, "CustomStateKey", "VisualState", "CustomStateValue", "0",
                "IsForScene", "true"],
            ["Wait", "Duration", "50"]));
        game.RunUntil(() => looks[0].ActiveSelf && !looks[4].ActiveSelf);
        Assert.Equal("4", states.GetCustomState("Base", Lighthouse, VisualStateItemBehaviour.CUSTOM_STATE_KEY));
    }

    [Fact]
    public void The_last_picture_stays_until_somebody_touches_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Nightfall"], ["LastWords", "TranslationKey", "story.lent"]))
            .Then(() => isOver = true);
        // Ten minutes without a touch: the picture must still stand and the promise of the scene
        // must not be fulfilled.
        game.Seconds(600);
        Assert.True(game.IsShown("LastTouch"));
        Assert.True(game.Get<FirstPicture>().Stands);
        Assert.False(isOver);

        // A window that opens over the picture takes the Escape key for itself. The key must close
        // that window only and not end the scene behind it.
        game.Get<PopupManager>().Show(new ErrorPopupData("ui.popup.error.timedifference"));
        game.Seconds(1);
        game.Press(Key.Escape); // answers the window
        game.Seconds(3);
        Assert.Equal((false, false), (game.IsShown("ErrorPopup"), isOver));

        game.Tap("LastPicture");
        game.RunUntil(() => isOver, maxSeconds: 5);
        game.Seconds(3);
        Assert.False(game.IsShown("LastPicture"));
        Assert.Empty(Scenes.All<PictureLayer>());
    }

    /// <summary>It ended the story, and its last words are never told again.</summary>
    [Fact]
    public void A_click_to_go_on_leaves_the_last_picture_standing_until_its_words_can_be_read()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["LastWords", "TranslationKey", "story.lent"]));
        game.RunUntil(() => game.IsShown("LastPicture"));
        game.Seconds(7); // the words are there, but nobody has read them yet
        // A tap and a key are tried, as either could be meant to skip on. Seven seconds in,
        // neither may take the picture away.
        game.Tap("LastPicture");
        game.Press(Key.Space);
        game.Seconds(2);
        Assert.True(game.IsShown("LastPicture"));
    }

    /// <summary>All has been said by then. Who leaves before that hears it again.</summary>
    [Theory]
    [InlineData(15, true)]
    [InlineData(300, false)]
    public void Whoever_closes_the_game_at_the_last_picture_has_heard_the_story(int secondsAtPicture, bool isToldAgain)
    {
        var end = SmallStory.Scene("end", ["LastWords", "TranslationKey", "story.lent"]);
        using var game = new QuestGame(scene: end);
        game.TapTitleAway();
        game.ReportPine();
        game.ReportPine();
        game.RunUntil(() => game.IsShown("LastPicture"), maxSeconds: 60);
        game.Seconds(secondsAtPicture);
        // LastTouch marks the point from which the story counts as heard. After 15 seconds it is
        // not there yet, and the scene is played again when the game is reopened; after 300
        // seconds it is there, and the scene does not return.
        Assert.Equal(!isToldAgain, game.IsShown("LastTouch"));
        game.CloseFor(60);
        game.TapTitleAway();
        game.Seconds(30);
        Assert.Equal(isToldAgain, game.IsShown("LastPicture"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The others are painted.</summary>
    [Fact]
    public void Maren_steps_into_the_last_picture_and_everybody_is_then_where_they_were()
    {
        (string Name, string X, string Y)[] everybody =
            [("Maren", "18", "88"), ("Arlen", "16", "85"), ("Tobo", "16", "88"), ("Bram", "16", "90"), ("Fenn", "19", "90"), ("Roon", "13", "87")];
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // One step for each person puts all six on the map, and the closing picture follows, so
        // there are others besides Maren who could wrongly be lifted into it.
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            [.. everybody.Select(person => new[] { "ShowCharacter", "Character", person.Name, "CellX", person.X, "CellY", person.Y }),
            ["LastWords", "TranslationKey", "story.lent"]]));
        game.Seconds(12);
        var people = game.Get<ICharacterManager>().Present;
        // Whoever is part of the picture is drawn on the MapUI layer, and the others stay on the
        // layer of the map items. After the tap everybody must be found on that layer again, Maren
        // included.
        var painted = people.Where(person => BodyOf(person).SortingLayer == MapLayers.MapUI);
        Assert.Equal("Maren", Assert.Single(painted).GetModel().TemplateName);

        game.Tap("LastPicture");
        game.Seconds(3);
        Assert.All(people, person => Assert.Equal(MapLayers.MapItem, BodyOf(person).SortingLayer));
        Assert.Empty(game.Errors);

        static Renderer BodyOf(CharacterController person) => person.AnimationController.View.Body;
    }

    /// <summary>Whoever skipped the talk before it saw words over a harbour by day.</summary>
    [Fact]
    public void Skipping_ends_before_the_last_picture_and_then_leads_to_the_whole_of_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var player = game.Get<ICutscenePlayer>();
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(
            ["Wait", "Duration", "50"], ["StopSkipping"], ["Nightfall"], ["Wait", "Duration", "50"],
            ["SendBoats", "CellX", "-14", "CellY", "100", "TargetCellX", "-14", "TargetCellY", "75", "Count", "11", "Stay", "true"],
            ["LastWords", "TranslationKey", "story.lent"]));
        // The first skip passes the first wait and ends at StopSkipping. Five seconds later the
        // second wait is running, so the scene can be skipped again but is no longer being
        // skipped.
        player.Skip();
        game.Seconds(5);
        Assert.True(player.CanSkip() && !player.IsSkipping());
        Assert.False(game.IsShown("LastPicture"));

        player.Skip();
        game.Seconds(1);
        Assert.True(game.IsShown("LastPicture"));
        // Skipped steps must still have their effect: night has fallen and all eleven boats are
        // there, though the second wait was cut short.
        Assert.True(game.Get<Nightfall>().IsNight);
        Assert.Equal(11, Scenes.All<NightBoat>().Count);
    }

    /// <summary>They dissolved in the morning, and the harbour was as empty as before.</summary>
    [Fact]
    public void The_boats_that_came_for_the_last_light_stay()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2046);
        game.Seconds(5);
        // Without boats at 2046, those found after the jump to 2047 are sure to come from that
        // quest.
        Assert.Empty(PlacesOfBoats());
        game.JumpTo(2047);
        game.Seconds(5);
        var berths = PlacesOfBoats();
        Assert.Equal(11, berths.Count);

        var isOver = false;
        game.Get<CutsceneManager>().PlayCutscene(SmallStory.Scene(["Nightfall"],
            ["SendBoats", "CellX", "-14", "CellY", "100", "TargetCellX", "-14", "TargetCellY", "75", "Count", "11", "Stay", "true"]))
            .Then(() => isOver = true);
        game.RunUntil(() => isOver, maxSeconds: 30);
        // Right after the scene the boats are still where it has sent them. Half a minute later
        // they must lie at exactly the berths noted before, and in the same order, as the lists
        // are compared item by item.
        Assert.NotEqual(berths, PlacesOfBoats());
        game.Seconds(30);
        Assert.Equal(berths, PlacesOfBoats());
    }

    [Fact]
    public void The_ship_sails_in_and_out_past_the_boats()
    {
        const float RoomForHulls = 4;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2047);
        game.Seconds(5);
        var boats = PlacesOfBoats();
        var ship = game.ItemOf(MapItemType.SailBuilding).Transform;
        var sails = game.Get<ShipInSight>();
        // Runs the arrival and the departure through the same check. SailAway has to be started as
        // a routine, while ComeIn is called directly; the cast gives the list its element type.
        foreach (var sail in (Action[])[sails.ComeIn, () => sails.StartRoutine(sails.SailAway(() => { }))])
        {
            sail();
            // Forty steps of 0.1 seconds follow the ship for four seconds each way. The places of
            // the boats are read once beforehand, as they are expected to lie still.
            for (var moment = 0; moment < 40; moment++)
            {
                Assert.All(boats, boat => Assert.True(Vector3.Distance(boat, ship.Position) > RoomForHulls, $"{boat} is in her way"));
                game.Seconds(0.1f);
            }
        }
    }

    /// <summary>A tap lets things jump, and puts them back to where they were when it came.</summary>
    [Fact]
    public void The_ship_takes_no_taps_before_she_lies_at_home()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(2047);
        game.Seconds(5);
        var ship = game.ItemOf(MapItemType.SailBuilding);
        var (place, size) = (ship.Transform.LocalPosition, ship.Transform.LocalScale);
        // At least one collider must take touches beforehand, or finding none during the arrival
        // would prove nothing.
        Assert.Contains(ship.Colliders, touch => touch.MeshCollider.Enabled);
        game.Get<ShipInSight>().ComeIn();
        game.Seconds(2);
        Assert.DoesNotContain(ship.Colliders, touch => touch.MeshCollider.Enabled);
        // Two seconds in, no collider may be enabled; after four, the ship takes taps again. She
        // must then also have exactly the place and size that she had before.
        game.Seconds(2);
        Assert.Contains(ship.Colliders, touch => touch.MeshCollider.Enabled);
        Assert.Equal((place, size), (ship.Transform.LocalPosition, ship.Transform.LocalScale));
    }

    /// <summary>A good part of the cove stayed cloud for ever, with nothing behind it.</summary>
    [Fact]
    public void When_the_story_is_told_the_fog_over_the_rest_of_the_cove_goes_for_good()
    {
        const int lastQuest = 2047;
        var meadow = new Vector2I(90, 36);
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(lastQuest);
        game.Seconds(5);
        var story = game.Get<IStoryQuestManager>();
        story.AutoFinishQuest(story.GetStoryQuestModel(lastQuest)!, giveRewards: true);
        // Finishing the quest does not clear the fog at once. It is the scenes told afterwards, in
        // the reopened game, that do.
        Assert.True(game.Get<ICloudManager>().IsCovered(meadow));

        game.CloseFor(60);
        game.TapTitleAway();
        var listener = new Beachcomber(game);
        // Listens to at most five scenes and stops as soon as the meadow is free, so fog that
        // never goes ends in a failed assertion and not in an endless loop.
        for (var scenes = 0; scenes < 5 && game.Get<ICloudManager>().IsCovered(meadow); scenes++)
        {
            listener.ListenToStory();
            game.Seconds(10);
        }

        Assert.False(game.Get<ICloudManager>().IsCovered(meadow));
        game.CloseFor(60);
        Assert.False(game.Get<ICloudManager>().IsCovered(meadow));
        // The uncovered ground must also be listed as open land, with a place less than 3 cells
        // from the meadow, so that there is something to see once the cloud is gone.
        Assert.Contains(game.Get<ICloudManager>().OpenLand, land => Vector2.Distance(land.Position.ToVector2(), meadow.ToVector2()) < 3);
        Assert.Empty(game.Errors);
    }

    /// <summary>The game reports whoever stands in a hedge.</summary>
    [Theory]
    [InlineData("Base", "cs_2045_post")]
    [InlineData("Base", "cs_2046_post")]
    [InlineData("Base", "cs_2047_post")]
    [InlineData(Island, "cs_3302_post")]
    public void Everybody_stands_where_one_can_stand(string island, string scene)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.TapTitleAway();
        // Nothing here looks at the characters' places. The test relies on the game adding an
        // error for a bad one during the eight seconds in which the scene begins.
        SmallStory.Queue(game, scene);
        game.Seconds(8);
        Assert.Empty(game.Errors);
    }

    /// <summary>He strolled away from the book in which he mustn't lose his place.</summary>
    [Fact]
    public void The_librarian_stays_with_his_book()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3307);
        game.Seconds(5);
        var folio = game.Get<ICharacterManager>().GetCharacterController("Folio")!.GetModel();
        var desk = folio.CellPosition;
        // Long enough for someone who strolls to have left his cell.
        game.Seconds(90);
        Assert.Equal(desk, folio.CellPosition);
    }

    [Fact]
    public void The_settings_lead_to_those_on_whose_work_the_game_stands()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("Link");
        game.RunUntil(() => game.IsShown(nameof(ThanksPopup)));
        Assert.Contains("SQLite", ThanksTo.Names);
        Assert.Contains("HarfBuzz", ThanksTo.Names); // "Skia and HarfBuzz" is English
        var licences = File.ReadAllText(Path.Combine(ContentFolder.FindSources()!, "..", "licences.txt"));
        // Each person thanked must occur in the licences file, letter for letter and with the same
        // capitals. A new name therefore has to be entered in both places.
        Assert.All(ThanksTo.People.SelectMany(craft => craft.People), name => Assert.Contains(name, licences, StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Keeps the order in which the scene lists the boats, and comparing two such lists depends on
    /// it.
    /// </summary>
    private static List<Vector3> PlacesOfBoats() => [.. Scenes.All<NightBoat>().Select(boat => boat.Transform.Position)];

    private static List<MapItem> Find(TestGame game, string kind) =>
        game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().FindAll(item => item.Definition.ItemSubType == kind);

    /// <summary>
    /// Acts like a click to remove the first item of the kind, then waits long enough for the work
    /// to end. It throws if there is none, so callers must know that one is there.
    /// </summary>
    private static void Take(TestGame game, string kind)
    {
        game.Get<IBasicMapItemInteractionHandler>().OnRemoveItemClick(Find(game, kind)[0]);
        game.Seconds(15);
    }
}
