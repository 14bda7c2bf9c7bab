using System.Text;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Tests.Company;

public sealed class LetterBoxTests
{
    /// <summary>Whoever began without the backend gets another id with their account.</summary>
    [Fact]
    public void A_letter_that_is_still_to_be_sent_outlives_the_first_connection()
    {
        const string Friend = "4711.brindlecove";
        var (isBusy, isSent) = (true, false);
        using var game = TestGame.Start(options => (options.IsOnline, options.Interceptor) = (false, request =>
        {
            isSent |= request.Body is { } body && Encoding.UTF8.GetString(body).Contains(Friend, StringComparison.Ordinal);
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
}
