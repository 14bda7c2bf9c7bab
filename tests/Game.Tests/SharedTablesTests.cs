using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests;

/// <summary>Whoever wants a table of the content to be different changes it in a content of their own.</summary>
public sealed class SharedTablesTests
{
    [Fact]
    public void No_test_writes_into_what_all_games_share() => Assert.Empty(ReadOnce.FindChanged());
}
