namespace BrindleCove.Engine.Tests.Wiring;

public class KnownClassesTests
{
    [Fact]
    public void Classes_are_found_by_what_they_derive_from_or_bear()
    {
        Assert.Equal([typeof(Oak)], KnownClasses.HeirsOf(typeof(Tree)));
        Assert.Equal([typeof(Nest), typeof(Hive)], KnownClasses.HeirsOf(typeof(HomeOf<>)));
        Assert.Equal([typeof(Oak), typeof(Hive)], KnownClasses.MarkedWith(typeof(OldAttribute)));
    }

    [AttributeUsage(AttributeTargets.Class)]
    private sealed class OldAttribute : Attribute;

    private abstract class Tree;

    private abstract class HomeOf<T>;

    [Old] private sealed class Oak : Tree;

    private sealed class Nest : HomeOf<string>;

    [Old] private sealed class Hive : HomeOf<int>;
}
