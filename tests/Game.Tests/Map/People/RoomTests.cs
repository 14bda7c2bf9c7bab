/*
 * Checks that people on an island keep room between one another, that a touch on a face meets its
 * owner, and that nobody who is spawned again is still held back from strolling. Some tests spawn
 * people on a drawn meadow through PeopleOnIsland, the others open a whole island with TestGame.
 * Distances are straight lines between cells, held against the two constants or a plain 1. Each
 * test starts and disposes a game of its own, so nothing passes from one to the next.
 */
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map.People;

public class RoomTests
{
    /// <summary>
    /// From 8 to 11 is 3, with 9 and 10 free between them. On a slant more is needed: (8, 8) to
    /// (10, 10) is only about 2.83 and falls short.
    /// </summary>
    private const float TwoFreeCells = 3;
    /// <summary>
    /// From 8 to 10 is 2, with 9 free between them. Neighbours on a slant are about 1.41 apart and
    /// fail.
    /// </summary>
    private const float OneFreeCell = 2;

    /// <summary>A share of a person's height.</summary>
    private const float FaceHeight = 0.65f;

    [Fact]
    public void Whoever_arrives_finds_room_beside_the_others()
    {
        using var game = new PeopleOnIsland(Meadow());
        var (places, taken) = (game.Get<StrollingPlaces>(), new List<Vector2I>());
        foreach (var name in new[] { "Maren", "Arlen", "Tobo" })
        {
            // The wish is the same cell each time. Those found before have been spawned by then,
            // so the answer has to move away from them. In the first round the list is empty and
            // the check below passes without comparing anything.
            var place = places.FindRoom(new(8, 8));
            Assert.All(taken,
                other => Assert.True((place - other).ToVector2().Length() >= TwoFreeCells, $"{place} is too near to {other}"));
            game.Spawn(name, place.X, place.Y);
            taken.Add(place);
        }

        Assert.Equal(new(8, 8), taken[0]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // they have something else to do
    public void Whoever_goes_elsewhere_needs_no_room_where_they_were_going(bool isGone)
    {
        using var game = new PeopleOnIsland(Meadow());
        var (places, arlen) = (game.Get<StrollingPlaces>(), game.Spawn("Arlen", 2, 2));
        var goal = places.Find(arlen.GetModel(), 4, 8, mayWade: true, out _)!.Value;
        Send(goal);
        // Guards the last assertion: if the goal weren't held for Arlen now, finding it free later
        // would prove nothing.
        Assert.NotEqual(goal, places.FindRoom(goal));
        // Two ways to give up the goal: to leave the island, or to be sent back to (2, 2).
        if (isGone) game.Get<ICharacterManager>().DespawnCharacter(arlen.GetModel());
        else Send(new(2, 2));
        Assert.Equal(goal, places.FindRoom(goal));

        void Send(Vector2I cell)
        {
            game.Moves.MoveCharacter(arlen, cell, teleport: false, isUserMove: false, run: false, closeBubble: false, onComplete: null);
            game.Loop.Seconds(0.5f);
        }
    }

    /// <summary>Their work has led them there.</summary>
    [Fact]
    public void Two_who_stand_in_one_place_soon_part()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var people = game.Get<ICharacterManager>();
        var (maren, arlen) = (people.GetCharacterController("Maren")!, people.GetCharacterController("Arlen")!);
        // Ends the walks that are under way, so that none of them carries somebody off once both
        // are put on one cell.
        foreach (var person in (CharacterController[])[maren, arlen]) person.MoveController.StopMoveSequence();
        // The cell in the model and the place in the scene are kept apart, so both have to be set.
        arlen.GetModel().CellPosition = maren.GetModel().CellPosition;
        arlen.Transform.Position = maren.Transform.Position;
        game.Seconds(6);
        Assert.True((maren.GetModel().CellPosition - arlen.GetModel().CellPosition).ToVector2().Length() >= OneFreeCell);
        Assert.Empty(game.Errors);
    }

    /// <summary>They don't hear when it ends, and would stand there like a statue.</summary>
    [Theory]
    [InlineData("lesson")]
    [InlineData("scene")]
    [InlineData("journey")]
    public void Whoever_was_away_when_something_ended_strolls_again(string what)
    {
        using var game = new PeopleOnIsland(Meadow());
        var (signals, arlen) = (game.Get<SignalBus>(), game.Spawn("Arlen", 8, 8));
        Assert.False(IsKept());
        if (what == "lesson") signals.Fire(new TutorialStepStartedSignal(null!));
        else if (what == "scene") signals.Fire<CutsceneQueuePlayStartedSignal>();
        else signals.Fire(new ExpeditionChangeStartedSignal("Base", "TreasureIsland"));
        Assert.True(IsKept());
        // Only the start was fired and never an end. The lock can therefore go only through
        // leaving and coming back.
        game.Get<ICharacterManager>().DespawnCharacter(arlen.GetModel());
        // The same controller comes back, so IsKept looks at the very lock that was closed before.
        Assert.Equal(arlen, game.Spawn("Arlen", 8, 8));
        Assert.False(IsKept());

        bool IsKept() => arlen.Object.Get<DefaultIdleBehaviour>()!.LockBin.IsLocked();
    }

    /// <summary>At first no more than the landing is open, and five people stand there beside the crab.</summary>
    [Fact]
    public void People_come_home_with_room_between_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var people = game.Get<ICharacterManager>().Present.Select(person => person.GetModel()).ToList();
        var animals = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition.Values
            .Where(item => item.ItemType.IsEncounter()).Select(item => item.Rect.Position).ToList();
        Assert.True(people.Count > 2);
        // Skipping up to index + 1 compares each pair once: with three people 0-1, 0-2 and 1-2.
        foreach (var (index, person) in people.Index())
        {
            Assert.All(people.Skip(index + 1), other => Assert.True(
                (person.CellPosition - other.CellPosition).ToVector2()
                    .Length() >= OneFreeCell, $"{person.TemplateName} stands beside {other.TemplateName}"));
            // More than 1 rules out the animal's main cell and the four cells at its sides; a
            // slanted neighbour, at about 1.41, is allowed.
            Assert.All(animals, animal =>
                Assert.True((person.CellPosition - animal).ToVector2().Length() > 1, $"{person.TemplateName} stands inside an animal"));
        }
    }

    /// <summary>Whoever touches the place of somebody's face touches them, and not a tree, a house or somebody else before them.</summary>
    [Theory]
    [InlineData("Base")]
    [InlineData("GardensOfGold")]
    [InlineData("HiddenLibrary")]
    public void Nobody_arrives_where_their_face_is_hidden(string island)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.TapTitleAway();
        game.Seconds(1); // before that they pose for a picture
        var camera = game.Get<ICameraController>().GetCamera();
        foreach (var person in game.Get<ICharacterManager>().Present)
        {
            var face = camera.WorldToScreen(Vector3.Lerp(person.Transform.Position, person.GetBubbleAnchor(), FaceHeight));
            // Goes from the screen back into the world and along the camera's view, as a touch
            // would. Whatever is hit first must bear the person's name.
            Assert.True(Picking.Ray(camera.ScreenToWorld(new(face.X, face.Y)), camera.Forward, out var hit));
            Assert.Equal(person.Object.Name, hit.Collider.Object.Name);
        }
    }

    /// <summary>
    /// Sixteen rows of sixteen cells, so that around (8, 8) there are at least seven cells on each
    /// side to move away to.
    /// </summary>
    private static SmallIsland Meadow() => DrawnIsland.Of([.. Enumerable.Repeat("................", 15), "P..............."]);
}
