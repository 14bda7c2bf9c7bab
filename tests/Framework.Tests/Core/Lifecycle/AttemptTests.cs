/*
 * Checks that Attempt.Run releases what nested routines hold, whether they end, throw or are
 * stopped, and hands an exception to its callback instead of the game's errors.
 */
using System.Collections;

namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class AttemptTests
{
    [Theory]
    [InlineData("ends", "")]
    [InlineData("fails", "the rope tore")]
    [InlineData("is stopped", "")]
    public void Nothing_stays_held_however_it_ends(string end, string told)
    {
        using var game = TestLoop.Start();
        var (held, heard) = (new List<string>(), "");
        var attempt = Routine.Start(Attempt.Run(Hold("ship", Hold("anchor", Sail())), error => heard = error.Message));
        game.Frames(2);
        Assert.Equal(["ship", "anchor"], held);

        if (end == "is stopped") attempt.Stop();
        game.Seconds(2);
        Assert.Empty(held);
        Assert.Equal(told, heard);
        Assert.Empty(game.Errors);

        // While Hold waits at its yield, its finally block runs only if whoever drives the
        // iterator disposes it. Failing and stopping both depend on that.
        IEnumerator Hold(string thing, IEnumerator meanwhile)
        {
            held.Add(thing);
            try
            {
                yield return meanwhile;
            }
            finally
            {
                held.Remove(thing);
            }
        }

        IEnumerator Sail()
        {
            yield return Wait.Seconds(1);
            if (end == "fails") throw new InvalidOperationException("the rope tore");
        }
    }
}
