/*
 * Checks that neighbours answer friendly words with one fitting line. The constructor puts a
 * player into a clan on a clock that the tests control and lets two hours pass, so that
 * introductions don't mix with the answers. The tests then say something and look at the single
 * line that comes back.
 */
using BrindleCove.Backend.Neighbours;
using BrindleCove.Backend.Settings;

namespace BrindleCove.Backend.Tests;

/// <summary>What neighbours say to somebody who is in good spirits.</summary>
public sealed class SmallTalkTests : IDisposable
{
    private const int Minute = 60;

    private readonly TestFolder _folder = new();
    private readonly TestBackend _backend;
    private readonly ClanPlayer _player;

    public SmallTalkTests()
    {
        _backend = new TestBackend(_folder.Path, ManualTime.At(1_790_000_000));
        _player = new ClanPlayer(_backend, "abc");
        _player.Join(1);
        _player.Wait(120 * Minute); // until all have introduced themselves
    }

    public void Dispose()
    {
        _backend.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData("Welcome, Nightjar! Sit down.", nameof(Occasion.Invitation))]
    [InlineData("Thank you all! Does anybody need help?", nameof(Occasion.Offer))]
    [InlineData("Well done, Mother Marrow!", nameof(Occasion.Kindness))]
    [InlineData("What are you baking today?", nameof(Occasion.Doings))]
    public void Whoever_is_friendly_hears_something_that_fits(string text, string occasion)
    {
        // The lines allowed are read from the content file itself, so the test stays valid when
        // their wording changes.
        var lines = ContentFiles.Read<LinesFile>("lines.en.json").Everybody[Enum.Parse<Occasion>(occasion)];
        var answer = Assert.Single(_player.Answers(1, text, Minute)).Text;
        // The file has [you] where the player's name goes. Putting it back turns "Hello, Ada!"
        // into "Hello, [you]!", which can be looked up.
        Assert.Contains(answer.Replace("Ada", "[you]", StringComparison.Ordinal), lines);
    }

    [Theory]
    [InlineData("What are you all doing today?")]
    [InlineData("how are you")]
    public void Whoever_asks_how_they_are_hears_news_and_no_confession(string question)
    {
        // Asked five times, as one fitting answer wouldn't rule out that another turn brings a
        // confession.
        for (var turn = 0; turn < 5; turn++)
            Assert.DoesNotMatch("part of the game|[Mm]ade up|hat on|computer|don't know",
                Assert.Single(_player.Answers(1, question, 15)).Text);
    }
}
