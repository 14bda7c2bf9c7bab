/*
 * Checks the helpers for lists, random choice, version settings and graphs on small inputs whose
 * result can be worked out by hand. Random draws are judged by what holds for any draw, such as
 * size, order or a wide range for a ratio, while the shuffle is repeated with a fixed seed. The
 * small records at the end supply the weight and priority interfaces and carry an index where
 * equal entries have to be told apart.
 */
namespace BrindleCove.Framework.Tests.Core;

public sealed class VelListExtensionsTests
{
    [Theory]
    [InlineData(new[] { 1, 2, 2, 2, 3 }, 2, 2)]
    [InlineData(new[] { 1, 3 }, 0, 0)]
    [InlineData(new[] { 1, 3 }, 4, 2)]
    [InlineData(new int[0], 4, 0)]
    public void A_sorted_list_takes_a_value_where_the_search_ends(int[] list, int value, int index)
    {
        var entries = list.Select(key => (Key: key, IsNew: false)).ToList();

        // The comparer looks at the key alone, so the flag can mark the new entry among equal
        // ones. In 1, 2, 2, 2, 3 a binary search for 2 hits the middle at index 2 at once, and the
        // new entry goes there, neither before nor after all its equals.
        entries.AddSorted((value, true), Comparer<(int Key, bool IsNew)>.Create((a, b) => a.Key.CompareTo(b.Key)));

        Assert.Equal(index, entries.FindIndex(entry => entry.IsNew));
    }

    [Fact]
    public void Weights_decide_how_often_something_is_drawn()
    {
        using var project = TestProject.Start();
        Weighted[] items = [new(0), new(3), new(1)];

        var counts = Enumerable.Range(0, 4000).Select(_ => items.GetWeightedRandom()!.Weight).CountBy(weight => weight).ToDictionary();

        Assert.False(counts.ContainsKey(0));
        // Weights of 3 and 1 share 4000 draws as about 3000 to 1000, a ratio of 3. The range
        // leaves room for chance.
        Assert.InRange(counts[3] / (double)counts[1], 2.5, 3.5);
        Assert.Null(new Weighted[] { new(0), new(0) }.GetWeightedRandom());
    }

    [Fact]
    public void A_sample_has_its_size_and_keeps_the_order()
    {
        using var project = TestProject.Start();
        int[] numbers = [.. Enumerable.Range(0, 10)];

        for (var i = 0; i < 100; i++)
        {
            var sample = numbers.SelectSample(4);
            Assert.Equal(4, sample.Count);
            // The numbers ascend, so a sample equals its own sorted form only if it kept their
            // order.
            Assert.Equal(sample.Order(), sample);
        }
        Assert.Equal(numbers, numbers.SelectSample(10));
        // Asking for more than there is gives back the very same list, not a copy.
        Assert.Same(numbers, numbers.SelectSample(11));
        Assert.Empty(numbers.SelectSample(0));
    }

    /// <summary>
    /// The highest priority wins and ties come together, in their order. Being the highest isn't
    /// enough, though: a lone -2 is not chosen, a lone -1 is.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 3, 3, 2 }, new[] { 1, 2 })]
    [InlineData(new[] { -2 }, new int[0])]
    [InlineData(new[] { -1 }, new[] { 0 })]
    public void The_most_important_ones_come_together(int[] priorities, int[] chosen)
    {
        var items = priorities.Select((priority, index) => new Prioritised(priority, index)).ToList();

        Assert.Equal(chosen, items.GetMostPrioritised().Select(item => item.Index));
        Assert.Empty(items.GetMostPrioritised(_ => false));
    }

    [Fact]
    public void A_seed_gives_the_same_shuffle_again()
    {
        int[] first = [.. Enumerable.Range(0, 20)], second = [.. first];
        first.Shuffle(7);
        second.Shuffle(7);

        Assert.Equal(first, second);
        Assert.NotEqual(first.Order(), first);
        // Sorting brings back 0 to 19, so the shuffle has neither lost nor doubled a number.
        Assert.Equal(Enumerable.Range(0, 20), first.Order());
    }

    [Fact]
    public void Lists_turn_and_compare()
    {
        List<char> list = ['a', 'b', 'c', 'd'];

        Assert.Equal("bcda", string.Concat(list.ShiftLeft(1)));
        Assert.Equal("dabc", string.Concat(list.ShiftRight(1)));
        // Four steps in a list of four are a full turn, which returns the list itself.
        Assert.Same(list, list.ShiftLeft(4));
        Assert.True(list.IsSame(['d', 'c', 'b', 'a']));
        Assert.False(list.IsSame(null));
        Assert.True(((List<char>?)null).IsSame([], isNullAndEmptySame: true));
        Assert.Equal("[a, b, c, d]", list.ToDebugString(", ", "[", "]"));
    }

    [Fact]
    public void Settings_for_the_exact_version_win()
    {
        var version = Version.Parse(App.Version);
        // Each entry added below is more exact than the last and has to win over it: first "all",
        // then major and minor, then the full version. Read looks the value up anew each time.
        var settings = new Dictionary<string, int> { ["all"] = 1 };

        Assert.Equal(1, Read());
        settings[$"{version.Major}.{version.Minor}"] = 2;
        Assert.Equal(2, Read());
        settings[App.Version] = 3;
        Assert.Equal(3, Read());
        Assert.False(new Dictionary<string, int> { ["0.1"] = 1 }.GetVersionValue(out _));

        int Read() => settings.GetVersionValue(out var value) ? value : 0;
    }

    [Fact]
    public void A_circle_in_a_graph_is_named()
    {
        var graph = new DirectedGraph();
        graph.AddEdge("start", "a");
        graph.AddEdge("a", "b");
        graph.AddEdge("b", "c");
        Assert.Null(graph.CheckCycles());

        // This edge closes the circle. The expected path repeats its first node at the end and
        // omits "start", which only leads into the circle.
        graph.AddEdge("c", "a");
        Assert.Equal(["a", "b", "c", "a"], graph.CheckCycles()!);
    }

    private sealed record Weighted(int Weight) : IWeighted
    {
        public int GetWeight() => Weight;
    }

    private sealed record Prioritised(int Priority, int Index) : IPrioritised
    {
        public int GetPriority() => Priority;
    }
}
