/*
 * Checks how a fake user's settings, which are plain text, are read as switches that are on or
 * off.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Backend;

public class ServerSwitchTests
{
    [Theory]
    [InlineData(null, true, true)]
    [InlineData(null, false, false)]
    [InlineData("True", false, true)]
    [InlineData("false", true, false)]
    [InlineData("off", true, false)]
    public void A_switch_has_its_usual_state_only_while_nobody_has_set_it(string? text, bool usual, bool isOn)
    {
        var user = new FakeUser();
        // Null stands for no entry at all. Once there is one, the usual state has no say: "off"
        // gives false even where true is usual, and "True" counts with its capital.
        if (text != null) user.Settings["Switch"] = text;
        Assert.Equal(isOn, user.IsSettingOn("Switch", usual));
    }

    /// <summary>By it the player is told who can read their words.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("true", true)]
    public void A_backend_is_shared_only_where_it_says_so(string? text, bool isShared)
    {
        var user = new FakeUser();
        // No usual state can be given here, and without an entry the answer is false.
        if (text != null) user.Settings["IsBackendShared"] = text;
        Assert.Equal(isShared, user.IsBackendShared());
    }
}
