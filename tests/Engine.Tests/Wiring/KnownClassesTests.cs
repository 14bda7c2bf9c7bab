/*
 * Checks that KnownClasses.MarkedWith yields the classes that bear the given attribute, Oak and
 * Hive in this order, and leaves out the unmarked Nest.
 */
namespace BrindleCove.Engine.Tests.Wiring;

public class KnownClassesTests
{
    [Fact]
    public void Classes_are_found_by_what_they_bear() =>
        Assert.Equal([typeof(Oak), typeof(Hive)], KnownClasses.MarkedWith(typeof(OldAttribute)));

    [AttributeUsage(AttributeTargets.Class)]
    private sealed class OldAttribute : Attribute;

    [Old] private sealed class Oak;

    private sealed class Nest;

    [Old] private sealed class Hive;
}
