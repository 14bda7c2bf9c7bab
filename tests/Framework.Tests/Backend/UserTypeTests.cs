/*
 * Checks that the type of a user follows the details of the login: Player at first, and Staff once
 * UserDetail lists an app with the player's own appuid and "staff" as sut.
 */
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Tests.Backend;

public sealed class UserTypeTests
{
    /// <summary>The game begins with what an older login has told.</summary>
    [Fact]
    public void A_login_may_make_a_player_one_of_the_staff()
    {
        using var framework = new StartedFramework().UntilReady();
        var users = framework.Get<UserManager>();
        Assert.Equal(UserType.Player, users.GetUserType());
        users.UserDetail = new UserDetailsResponse { apps = [new UserApp { appuid = users.GetWispAppUID(), sut = "staff" }] };
        Assert.Equal(UserType.Staff, users.GetUserType());
    }
}
