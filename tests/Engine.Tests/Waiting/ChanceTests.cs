/*
 * Checks that a seed fixes the sequence of random numbers, that draws stay in range, and that
 * weights steer the picks.
 */
using BrindleCove.Support;

namespace BrindleCove.Tests.Engine.Waiting;

public sealed class ChanceTests
{
    [Fact]
    public void Chance_repeats_with_its_seed_and_keeps_to_its_limits()
    {
        using var game = TestLoop.Start(new() { Seed = 3 });
        var first = Enumerable.Range(0, 200).Select(_ => Chance.Play.Next(0, 3)).ToList();
        Assert.Equal([0, 1, 2], first.Distinct().Order());
        // The game was started with seed 3, so Chance.Play matches a new Chance(3) only if nothing
        // has drawn from it before these 200 numbers.
        Assert.Equal(first, Repeat(new Chance(3)));
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(Chance.Looks.Next(-1f, 1f), -1f, 1f));
        Assert.Equal("b", Chance.Play.Pick(["a", "b", "c"], item => item == "b" ? 0.2f : item == "c" ? -1 : 0));
        Assert.Throws<ArgumentException>(() => Chance.Play.Pick(["a"], _ => 0));

        static List<int> Repeat(Chance chance) => [.. Enumerable.Range(0, 200).Select(_ => chance.Next(0, 3))];
    }

    [Fact]
    public void Each_comes_as_often_as_its_weight_says()
    {
        var chance = new Chance(3);
        var picks = Enumerable.Range(0, 8000).Select(_ => chance.Pick([5, 0, 1, 2], weight => weight)).ToList();
        // The weights add up to 8, so 8000 picks give about 1000 per unit: 5 may come 4500 to 5500
        // times, 0 not once.
        foreach (var weight in new[] { 5, 0, 1, 2 })
            Assert.InRange(picks.Count(pick => pick == weight), weight * 900, weight * 1100);
    }
}
