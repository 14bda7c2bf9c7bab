/*
 * Checks that WispTestGroupProvider takes the group from the number in the player's id, that None
 * from before the login isn't kept, and that the first real group is.
 */
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class TestGroupTests : IDisposable
{
    private readonly RealServer _server = new();
    private readonly OnlineGame _game;

    public TestGroupTests() => _game = new OnlineGame(_server);

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Theory]
    [InlineData("100.isle", TestGroup.A)]
    [InlineData("101.isle", TestGroup.B)]
    [InlineData("102.isle", TestGroup.C)]
    [InlineData("103.isle", TestGroup.D)]
    public void The_players_number_decides_once(string id, TestGroup group)
    {
        var provider = new WispTestGroupProvider(_game.Users);
        Assert.Equal(TestGroup.None, provider.GetTestGroup("")); // nobody is known yet

        _game.Loop.RunUntil(() => _game.Users.PelkoStatus == PelkoStatus.Online);
        // The number before the dot decides: 100 to 103 give A to D in turn. The other id, set
        // afterwards on the same provider, no longer changes the answer.
        _game.Users.client!.appuid = id;
        Assert.Equal(group, provider.GetTestGroup(""));
        _game.Users.client.appuid = "99.isle";
        Assert.Equal(group, provider.GetTestGroup(""));
    }
}
