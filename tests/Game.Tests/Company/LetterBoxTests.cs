using System.Text;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company;

public sealed class LetterBoxTests
{
    private const string Friend = "4711.brindlecove";

    /// <summary>Whoever began without the backend gets another id with their account.</summary>
    [Fact]
    public void A_letter_that_is_still_to_be_sent_outlives_the_first_connection()
    {
        var (isBusy, isSent) = (true, false);
        using var game = TestGame.Start(options => (options.IsOnline, options.Interceptor) = (false, request =>
        {
            isSent |= IsForFriend(request);
            return isBusy && request.Url.Contains("/messages", StringComparison.Ordinal)
                ? new(HttpEnd.ReadTimeout, 0, "", [], new Dictionary<string, string>())
                : null;
        }
        ));
        var (users, letters) = (game.Get<UserManager>(), game.Get<IMessageManager>());
        var id = users.GetWispAppUID();
        letters.SendOrSchedule(new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, _ => { });
        game.IsOnline = true;
        game.RunUntil(() => users.GetWispAppUID() != id, 60);
        game.Seconds(IMessageManager.UsualCheckPeriod * 2);
        Assert.False(isSent);

        game.Kill();
        isBusy = false;
        game.RunUntil(() => isSent, 60);
    }

    [Fact]
    public void A_letter_that_had_to_wait_comes_once_however_long_the_backend_takes()
    {
        var (timesSent, http) = (0, default(OrderlyHttp));
        using var game = TestGame.Start(options => options.Interceptor = request =>
        {
            var isLetter = IsForFriend(request);
            if (isLetter) timesSent++;
            http?.FramesUnderWay = isLetter ? 1000 : 1;
            return null;
        });
        http = game.Loop.Http;
        var letters = game.Get<IMessageManager>();
        game.IsOnline = false;
        letters.SendOrSchedule(new WispGiftRequestMessage(), Friend, WispMessageType.GiftRequestMessage, _ => { });
        game.Seconds(5);
        game.IsOnline = true;
        letters.CheckMessagePeriod = 1;
        game.RunUntil(() => timesSent > 0, 60);
        game.Seconds(5);
        Assert.Equal(1, timesSent);
    }

    private static bool IsForFriend(HttpRequest request) =>
        request.Body is { } body && Encoding.UTF8.GetString(body).Contains(Friend, StringComparison.Ordinal);
}
