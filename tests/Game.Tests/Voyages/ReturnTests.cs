/*
 * Checks what a player finds on an island after a long absence: the same things lying there,
 * characters who speak, buildings to collect from, an open island and the right weather. The tests
 * set up a state, let days pass with CloseFor and compare what they then read from the managers
 * and the scene. Sail and Here handle the voyage, Left lists the items that don't respawn, and
 * LookAt and Ask move the camera and tap as a player would.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Ambience;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Bubbles;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Whoever sails on can come back, and somebody is glad to see him.</summary>
public class ReturnTests
{
    private const string Gardens = "GardensOfGold";
    private const int Day = 24 * 60 * 60;

    [Fact]
    public void A_finished_island_is_as_the_player_left_it_a_year_later()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(3007); // from the gardens the story leads on
        Sail(game, "BramsDen");
        var left = Left(game);
        Assert.Equal(ExpeditionState.Completed, game.Get<IExpeditionManager>().GetExpeditionState(Gardens));
        // The absence is longer than the year in the test's name, so anything that runs out within
        // a year has run out.
        game.CloseFor(400 * Day);

        game.AnswerGreetings();
        game.Get<PopupManager>().Show(new ExpeditionPopupData());
        game.Seconds(1);
        var sign = Scenes.All<ExpeditionPopupMapButton>().Single(sign => sign.GetMapInfo().TemplateName == Gardens);
        Assert.Equal((IslandLook.Done, false), (sign.Look, sign.Timer.Root.Object.ActiveInHierarchy));
        sign.Button.OnSubmit();
        game.RunUntil(() => Here(game) == Gardens && !game.Get<IExpeditionManager>().IsChangingExpedition(), maxSeconds: 30);
        game.AnswerGreetings();
        game.TapTitleAway();
        // Left reads the gardens' data model by name, so the first list could be taken from the
        // next island. Ids are sorted, which keeps a different order in the dictionary from
        // failing the comparison.
        Assert.Equal(left, Left(game));
        // Each main character is tapped in turn. Three different answers must come back, so two
        // who said the same would fail here.
        Assert.Equal(3, ICharacterManager.MainCharacterList.Select(name => Ask(game, name)).Distinct().Count());

        const string Tub = "ClaimableBuilding_PearTub_3_1";
        LookAt(game, new(12, 31));
        var energy = game.Count(ExchangeType.Score, ScoreType.Energy);
        for (var i = 0; i < 4; i++)
        {
            game.Tap(Tub);
            game.Seconds(1);
        }

        // Energy was read just before the first tap, so the 8 is what the four taps brought in
        // together.
        Assert.Equal(energy + 8, game.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.Empty(game.Errors);
    }

    /// <summary>The save was written when islands closed after a day.</summary>
    [Fact]
    public void An_island_that_was_about_to_close_stays_open()
    {
        const string Isle = "TreasureIsland";
        using var game = TestGame.Start(options => options.Island = Isle);
        var journey = game.Get<ExpeditionProgress>();
        journey.Complete(Isle, informPlayer: false);
        // The timer runs for one day and the game stays closed for two, so it has already run out
        // when the game opens again.
        game.Get<TimerManager>().StartTimer(journey, new("ExpeditionTimer-Map" + Isle, "Closing" + Isle), Day, isRepeating: false);
        game.CloseFor(2 * Day);
        game.Seconds(3);

        Assert.Equal(Isle, Here(game));
        Assert.NotEqual(ExpeditionState.Finished, game.Get<IExpeditionManager>().GetExpeditionState(Isle));
    }

    /// <summary>It rains there until the den is mended.</summary>
    [Fact]
    public void The_rain_that_has_ended_on_an_island_stays_away_when_the_ship_has_sailed_on()
    {
        const string Den = "BramsDen";
        using var game = TestGame.Start(options => options.Island = Den);
        game.Seconds(1);
        Assert.True(IsRaining());
        // The weather is changed and the island completed before the game closes, so the dry sky
        // has to survive the reload.
        game.Get<NaturalElementsManager>().ChangeStationaryState(Den, NaturalStationaryElementType.None);
        game.Get<ExpeditionProgress>().Complete(Den, informPlayer: false);
        game.CloseFor(Day);
        game.Seconds(1);

        Assert.Equal(Den, Here(game));
        Assert.False(IsRaining());

        static bool IsRaining() => Scenes.All<IslandParticles>().Any(particles => particles.Pictures.Contains("particle-raindrop"));
    }

    private static string? Here(TestGame game) => game.Get<MapLoadManager>().GetActiveMapIndex();

    /// <summary>What lies there only once: the story's things and the chests.</summary>
    private static List<string?> Left(TestGame game) =>
        [.. game.Get<IMapPlacementDataManager>().GetMapDataModel(Gardens)!.MapItemDefinitionsByDefinitionId.Values.Where(item =>
            !item.IsRespawnable).Select(item => item.Id).Order()];

    private static void LookAt(TestGame game, Vector2I cell)
    {
        game.Get<ICameraController>().SetPositionAndZoom(cell, 0.1f);
        game.Frames(3);
    }

    /// <summary>What somebody says when the player taps him.</summary>
    private static string Ask(TestGame game, string name)
    {
        var person = game.Get<ICharacterManager>().GetCharacterController(name)!;
        var camera = game.Get<ICameraController>().GetCamera();
        // The first round always taps, even if a bubble is already there. After that it goes on
        // only while no bubble is shown, up to 15 taps in all.
        for (var tries = 0; tries == 0 || (tries < 15 && Scenes.First<BaseSpeechBubbleUI>() == null); tries++) // he may be on his way
        {
            while (game.Get<PopupManager>().IsAnyPopupOpen()) game.AnswerGreetings(); // after so long a time several come
            LookAt(game, person.GetModel().CellPosition);
            // The finger aims halfway between the feet and the bubble's anchor on the screen,
            // which is on the body.
            game.Loop.Finger.Tap((camera.WorldToScreen(person.Transform.Position) + camera.WorldToScreen(person.GetBubbleAnchor())) / 2);
            game.Seconds(1);
        }

        var answer = Scenes.First<BaseSpeechBubbleUI>()?.Text.Text ?? throw new InvalidOperationException(name + " says nothing");
        // Bubbles are looked up without asking whose they are, so this one gets time to vanish
        // before the next character is asked.
        game.Seconds(5);
        return answer;
    }

    private static void Sail(TestGame game, string island)
    {
        string? arrived = null;
        game.Get<IExpeditionManager>().StartChangeExpedition(island, map => arrived = map);
        // The callback sets the name, so the wait ends when the voyage reports its arrival and not
        // when the map is merely loaded.
        game.RunUntil(() => arrived == island, maxSeconds: 30);
        game.Seconds(4);
    }
}
