/*
 * Follows gift requests from the server's message list through the box to the friend's answer. An
 * interceptor slips made-up letters into one fetch of messages, and SocialInteractionManager then
 * picks those that can be answered. The local functions Answer and IsInBox show whether the corn
 * and the letter go together: both stay if the gift couldn't be sent.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Friends.Gifts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Tests.Bank;

namespace BrindleCove.Game.Tests.Company;

public sealed class GiftRequestTests
{
    private const int Corn = 40;

    [Fact]
    public void What_a_friend_asks_for_waits_until_they_have_got_it()
    {
        var letters = new JsonArray();
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
        {
            // Letters are delivered once: after the answer the list is emptied, and later fetches
            // get null here until there are new ones.
            if (letters.Count == 0 || request.Method != "GET" || !request.Url.Contains("/messages?_cursor=", StringComparison.Ordinal))
                return null;
            var answer = GatewayAnswer.With(letters);
            letters.Clear();
            return answer;
        }
        ));
        // The new page brings the five friends from whom the senders are taken.
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5 && game.Get<SocialInteractionManager>().IsReady(), 20);
        var (gifts, box) = (game.Get<SocialInteractionManager>(), game.Get<IMessageManager>());
        var (first, second) = (game.Get<IFriendManager>().GetAllFriends()[0].Id, game.Get<IFriendManager>().GetAllFriends()[1].Id);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Corn, 5);
        // One friend asks twice and one sender is unknown. All four letters reach the box, but
        // just two requests are offered, one for each real friend.
        foreach (var friend in (string[])[first, first, second, "999999.brindlecove"]) letters.Add(Request(friend, letters.Count));
        game.RunUntil(() => box.GetMessages(WispMessageType.GiftRequestMessage).Count == 4, 120);
        Assert.Equal([second, first], gifts.GetGiftRequestMessages().Select(letter => letter.senderId));

        game.IsOnline = false;
        Answer(first);
        // Offline nothing may be lost: the corn is still 5 and the letter is there for another
        // try.
        Assert.Equal((5, true), (game.Count(Corn), IsInBox(first)));
        game.IsOnline = true;
        game.Seconds(60);
        Assert.True(Answer(first));
        Assert.Equal((4, false), (game.Count(Corn), IsInBox(first)));
        Assert.False(Answer(second)); // one a day is all that they can send
        Assert.Equal((4, true), (game.Count(Corn), IsInBox(second)));

        bool Answer(string friend)
        {
            // Single relies on there being one request for each friend, as checked above.
            var letter = gifts.GetGiftRequestMessages().Single(letter => letter.senderId == friend);
            var isAnswered = gifts.AcceptGiftRequest(letter, new ExchangeData(ExchangeType.ResourceItem, Corn, 1));
            // Gives the sending a minute, so that the caller sees the settled corn and box.
            game.Seconds(60);
            return isAnswered;
        }

        // Asks the box itself, not the filtered list that Answer uses.
        bool IsInBox(string friend) => box.GetMessages(WispMessageType.GiftRequestMessage).Any(letter => letter.senderId == friend);
    }

    private static JsonObject Request(string friend, int number) => new()
    {
        ["mid"] = $"2000000000.{number:000}",
        ["type"] = nameof(WispMessageType.GiftRequestMessage),
        ["from"] = friend,
        ["message"] = new JsonObject { ["gty"] = ExchangeType.ResourceItem, ["gsty"] = Corn },
    };
}
