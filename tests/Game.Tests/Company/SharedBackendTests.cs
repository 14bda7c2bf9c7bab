/*
 * Lets two games meet on one in-memory backend, to check clan chat across restarts and what
 * happens when one game takes over the page of the other. Start builds both games and hands them
 * the same backend. Maren's game is played directly, Tobo's only through the Do and Ask of
 * GameNextDoor. KeepOnPage, Say and Hear wait for their result before they return, so the steps of
 * the two players follow one another in a fixed order.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.BookPlayer;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Two people with a game each, and one backend.</summary>
public sealed class SharedBackendTests : IDisposable
{
    /// <summary>
    /// Made by the first game that starts and used by the next. The test framework creates a new
    /// object of this class for each case, so cases don't share a backend.
    /// </summary>
    private BackendInMemory? _backend;

    public void Dispose() => _backend?.Dispose();

    [Fact]
    public void Two_games_found_a_clan_and_talk_also_while_one_is_killed_and_comes_back()
    {
        using var maren = Start(seed: 1);
        using var tobo = new GameNextDoor(() => Start(seed: 2));
        maren.RunUntil(() => maren.Clans.ServiceState == ServiceState.Ready);
        var clan = maren.Ask<ClanData>((callback, error) => maren.Clans.CreateClan(
            "Lee shore", "", ClanJoinMethods.Open, "US", "en", ClanEmblemData.Create(3, 8)
                .Serialize(), new() { ["level"] = 1 }, callback, error));
        maren.OpenClan();
        tobo.Do(game => game.JoinClan(clan.Id));
        Assert.NotEqual(maren.MyId, tobo.Ask(game => game.MyId));

        Say(maren, "Ahoy, Tobo");
        tobo.Do(game => Hear(game, "Ahoy, Tobo"));
        tobo.Do(game => Say(game, "Who blinks there?"));
        Hear(maren, "Who blinks there?");

        // The next message is sent while Tobo's game is down, so he can only hear it by fetching
        // it after his return.
        tobo.Do(game => game.Kill());
        Say(maren, "Are you still there?");
        tobo.Do(game =>
        {
            game.OpenClan();
            Hear(game, "Are you still there?");
            Say(game, "I fell into the port");
        });
        maren.Kill();
        maren.OpenClan();
        Hear(maren, "I fell into the port");
        var members = maren.Ask<IReadOnlyList<ClanMember>>((callback, error) => maren.Clans.GetMyClanMembers(false, callback, error));
        Assert.All([maren.MyId, tobo.Ask(game => game.MyId)], id => Assert.Contains(members, member => member.UserId == id));
        Assert.Empty(maren.Errors);
        Assert.Empty(tobo.Ask(game => game.Errors.ToList()));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)] // who has taken it has only heard so later
    [InlineData(true, true)] // or never
    public void Whose_page_has_gone_to_another_game_hears_so_and_keeps_their_own(bool isAnswerLost, bool closes)
    {
        var isLost = false;
        // Once isLost is set, the backend does carry out the merge, but the game is told that
        // nobody could be reached. So the page has moved although the one who took it doesn't
        // know. For other requests null lets them go their usual way.
        using var maren = Start(seed: 1);
        using var tobo = new GameNextDoor(() => Start(seed: 2, request =>
            isLost && request.Url.EndsWith("/merge", StringComparison.Ordinal) && _backend!.Answer(request) != null
                ? OrderlyHttp.Unreachable : null));
        KeepOnPage(maren, "Maren");
        tobo.Do(game =>
        {
            Call(game, "Tobo");
            // TakePage gets a switch for isLost only when the answer is to be lost; otherwise the
            // merge is answered normally.
            TakePage(game, "Maren", isAnswerLost ? isOn => isLost = isOn : null, closes);
        });
        maren.RunUntil(() => maren.IsShown("MultipleSessionPopup"), 60);
        // The name must outlast both the loss of the page and a restart.
        maren.Kill();
        Assert.Equal("Maren", NameOf(maren));
        maren.RunUntil(() => StateOf(maren) == ApiState.Connect, 30); // she has none now, and can write another
        maren.OpenHarbourBook().NewPageButton.OnSubmit();
        maren.RunUntil(() => StateOf(maren) == ApiState.Connected, 20);
        Assert.Equal("Tobo", tobo.Ask(NameOf));
    }

    [Theory]
    [InlineData(true)] // on a machine that slept
    [InlineData(false)]
    public void Only_a_game_that_runs_is_closed_because_its_page_has_gone(bool isRunning)
    {
        using var maren = Start(seed: 1);
        using var tobo = new GameNextDoor(() => Start(seed: 2));
        KeepOnPage(maren, "Maren");
        // The game that isn't to be closed is offline while its page goes, and comes online only
        // just before it is killed, so it learns of the loss at a start.
        maren.IsOnline = isRunning;
        tobo.Do(game =>
        {
            Call(game, "Tobo");
            TakePage(game, "Maren");
        });
        if (isRunning) maren.Minimize(3600);
        else
        {
            maren.IsOnline = true;
            maren.Kill();
        }
        // Time enough for the popup to come up, which matters most where it must not appear.
        maren.Seconds(90);
        Assert.Equal(isRunning, maren.IsShown("MultipleSessionPopup"));
    }

    /// <summary>
    /// The seeds differ to give the games different players. Because of ??= the clock and settings
    /// of the first game shape the backend, and later calls get that same object.
    /// </summary>
    private TestGame Start(int seed, Func<HttpRequest, HttpAnswer?>? interceptor = null) => ClanGame.Start(options =>
    {
        (options.Seed, options.Interceptor) = (seed, interceptor);
        options.Backend = (clock, backend) => _backend ??= new(clock, backend with { IsShared = true });
    });

    private static void KeepOnPage(TestGame game, string name)
    {
        Call(game, name);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Seconds(70); // the cloud has it
    }

    /// <summary>
    /// Returns once the text is in the sender's own message box; an error from sending fails the
    /// test.
    /// </summary>
    private static void Say(TestGame game, string text)
    {
        game.Get<ClanMessageManager>().Say(text, error => throw error);
        Hear(game, text);
    }

    /// <summary>
    /// Asks for new messages once and then waits up to 30 seconds for this exact text. Older
    /// messages count too, so a test needs a different text for every line it listens for.
    /// </summary>
    private static void Hear(TestGame game, string text)
    {
        game.Get<ClanMessageManager>().CheckMessages();
        game.RunUntil(() => game.Get<ClanMessageBox>().GetMessages()
            .Any(message => message.Message is WispClanChatMessage line && line.message == text), 30);
    }
}
