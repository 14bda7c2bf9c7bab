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
        if (text != null) user.Settings["Switch"] = text;
        Assert.Equal(isOn, user.IsSettingOn("Switch", usual));
    }
}
