/*
 * Tests how a player's account is joined without any window, and what a quiet sign-in may still
 * report. The first test starts the game with the parts of this assembly and the tool name
 * "signed-in", which lets SignedInInstaller put SignedInPlatform in place of the usual platform.
 * That platform agrees to every sign-in at once and gets its token by opening a page in the book
 * of the backend. The second test keeps the usual platform and calls the vendor handler directly.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Accounts;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Where another platform than the harbour book keeps accounts, and has signed the player in before the game starts.</summary>
public sealed class AutoLoginTests
{
    internal const string Tool = "signed-in";

    [Theory]
    [InlineData("True", ApiState.Connected)]
    [InlineData("False", ApiState.Connect)]
    public void The_account_is_joined_unseen_if_the_backend_wants_that(string isWanted, ApiState state)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Parts) = ("Base", new GameParts(typeof(AutoLoginTests).Assembly) { Tool = Tool });
            options.Settings["ggsAutoLoginEnabledOldUser"] = isWanted;
        });
        // Time enough to join, so that Connect in the second case means that it wasn't tried.
        game.Seconds(10);
        Assert.Equal(state, game.Get<SocialApiManager>().GetApiState(VendorType.ggs));
        Assert.False(game.IsShown("HarbourBookPopup") || game.IsShown("ConfirmationPopup"));
    }

    [Fact]
    public void An_unseen_sign_in_tells_only_of_what_it_is_asked_to()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var handler = game.Get<IVendorHandler>();
        // Quiet, a failure shows nothing until that very result is on the list of those to be
        // told.
        handler.IsQuiet = true;
        handler.ShowInfo(ConnectionResult.Fail);
        Assert.False(game.IsShown("ConfirmationPopup"));
        game.Get<SocialApiManager>().SelectiveConnectionResults.Add(ConnectionResult.Fail);
        handler.ShowInfo(ConnectionResult.Fail);
        Assert.True(game.IsShown("ConfirmationPopup"));
    }
}

[OnlyInTool(AutoLoginTests.Tool)]
public sealed class SignedInInstaller : LastingFeatureInstaller
{
    public override void InstallBindings() => Container.BindInstead<IGamesPlatform, SignedInPlatform>().AsObject().Single();
}

/// <summary>It knows the player before anybody asks.</summary>
public sealed class SignedInPlatform : IGamesPlatform
{
    [Inject] private readonly UserManager _userManager = null!;

    public bool IsSupported => true;
    /// <summary>
    /// A made-up name until a token is asked for; then the id of the opened page takes its place,
    /// and signing out clears it.
    /// </summary>
    public string? UserId { get; private set; } = "somebody";

    public void Authenticate(bool isSilent, Action<bool> callback) => callback(true);
    public void SignOut() => UserId = null;

    public void RequestAccessToken(Action<string?> callback)
    {
        // Needs a client by the time a token is requested. If the page can't be opened, the caller
        // gets null and UserId stays as it was.
        var client = _userManager.client!;
        client.BookApi.OpenPageAsync(client.config.AppId, new(), page =>
        {
            UserId = page.id;
            callback(page.token);
        }, _ => callback(null));
    }
}
