/*
 * Cuts, delays or swallows answers of the backend and checks what the game then believes about the
 * player's clan. An interceptor sees each request first: null lets it go its way, and a returned
 * response takes the place of the real one. The tests change captured flags while the game runs,
 * so that the trouble begins at a chosen moment and not at the start. Each then runs the game
 * until it has settled, and compares the clan state with what the player was told.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What the game says while it doesn't know the player's clan yet, or after an answer that came late or never.</summary>
public sealed class LateAnswerTests
{
    /// <summary>
    /// HasClan is false in both cases, since nothing could be confirmed without a connection. The
    /// help stage alone tells them apart: CanAsk for who had a clan before, Alone for who had none.
    /// </summary>
    [Theory]
    [InlineData(true, ClanHelpStage.CanAsk)]
    [InlineData(false, ClanHelpStage.Alone)]
    public void Nobody_who_begins_without_a_connection_is_sent_to_find_neighbours_whom_they_have(bool hasClan, ClanHelpStage stage)
    {
        using var game = hasClan ? NewNeighbour.StartInClan() : NewNeighbour.Start();
        // Offline before closing, so that the next start has no connection from its first request
        // on.
        game.IsOnline = false;
        game.CloseFor(60);
        game.RunUntil(() => Scenes.First<ClanArea>() is { IsAwake: true });
        Assert.Equal((false, stage), (game.Clans.HasClan, game.Get<IClanArea>().HelpStage));
    }

    [Fact]
    public void A_clan_whose_founder_hears_no_answer_counts_as_founded()
    {
        var (backend, isCutOff) = (default(BackendInMemory), false);
        using var game = ClanGame.Start(options =>
        {
            // The backend is made while the game starts, and is kept here because the interceptor
            // must hand requests to it by hand.
            options.Backend = (clock, own) => backend = new(clock, own);
            options.Interceptor = request =>
            {
                // The POST that founds the clan is carried out by the backend, but its answer is
                // thrown away and the game hears Unreachable. Other requests pass, so the game can
                // find out afterwards that it has a clan.
                if (!isCutOff || request.Method != "POST" || !request.Url.EndsWith("/clans", StringComparison.Ordinal)) return null;
                backend!.Answer(request);
                return OrderlyHttp.Unreachable;
            };
        });
        // Declared after the start because the backend doesn't exist sooner. Being declared later,
        // it is disposed of before the game.
        using var _ = backend;
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        var reasons = new List<VelLogReason>();
        game.Get<SignalBus>().Subscribe<ClanJoinSignal>(signal => reasons.Add(signal.Reason));
        isCutOff = true;
        // The caller is told of a failure although the clan exists by now. HasClan must turn true
        // later without a second attempt.
        Assert.Throws<ApiException>(() => game.Ask<ClanData>((callback, error) => game.Clans.CreateClan(
            "Odd Socks", "", ClanJoinMethods.Open, "", "en", ClanEmblemData.CreateDefault().Serialize(), [], callback, error)));
        game.RunUntil(() => game.Clans.HasClan, 60);
        game.Seconds(1);
        // Exactly one signal, with the reason of a founder: the late discovery must be neither
        // silent nor announced twice.
        Assert.Equal([VelLogReason.CLAN_CREATE], reasons);
    }

    /// <summary>They were a member when the game asked, and the letter comes before it has heard who lives there.</summary>
    [Fact]
    public void Whoever_is_sent_away_while_the_game_starts_hears_it()
    {
        // http is null until the watch begins. Both are set in one assignment below, and the check
        // of isWatching comes first in the interceptor, so http is not touched before it is there.
        var (isWatching, http) = (false, default(OrderlyHttp));
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            // The first request about members after the watch begins ends the watch and raises the
            // delay to 1000 frames. It is still let through, so its answer is late and not lost.
            if (!isWatching || !request.Url.Contains("/members", StringComparison.Ordinal)) return null;
            (isWatching, http!.FramesUnderWay) = (false, 1000);
            return null;
        });
        var other = new OtherPlayer(game, "open");
        game.JoinClan(other.Clan);
        game.IsOnline = false;
        game.CloseFor(60);
        game.RunUntil(() => Scenes.First<ClanArea>() is { IsAwake: true });

        (http, isWatching, game.IsOnline) = (game.Loop.Http, true, true);
        // The game has now asked for the members, while the player still belonged to the clan.
        game.RunUntil(() => !isWatching, 400);
        // Back to one frame before the player is sent away, so that what follows isn't held up as
        // well. The check below makes sure that the game is still not ready when the letter is
        // sent.
        http.FramesUnderWay = 1;
        other.SendAway();
        Assert.NotEqual(ServiceState.Ready, game.Clans.ServiceState);
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready, 400);
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), 60);
        Assert.False(game.Clans.HasClan);
        // The letter has to be used up too, or it would still be waiting after the player has read
        // the news.
        game.RunUntil(() => game.Get<IMessageManager>().GetMessages(WispMessageType.ClanSystemMessage).Count == 0, 100);
        Assert.Empty(game.Errors);
    }
}
