/*
 * Blocks neighbours and checks who can still be heard and who gets blocked. One test silences all
 * the others, lets the player speak, and takes back the mute from the row that answers. The other
 * puts a forged line into the box and mutes its writer through the menu. Both act through the chat
 * rows and then ask UserBlockManager, where the blocked ids are kept.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>Neighbours whom the player doesn't want to hear answer all the same where it matters.</summary>
public sealed class SilencedNeighbourTests
{
    /// <summary>What nobody understands could be a cry for help.</summary>
    [Theory]
    [InlineData("Are you real people?")]
    [InlineData("flonk wubb dorrit")]
    public void Whoever_has_silenced_everybody_gets_an_honest_answer_and_can_hear_them_again(string words)
    {
        using var game = StartInClan();
        var silenced = game.Get<UserBlockManager>();
        string[] others = [.. game.Clans.CachedMyClanMembers.Select(member => member.UserId).Where(id => id != game.MyId)];
        // From here on no neighbour is heard, so a row with a button that appears later must be
        // the answer to what the player says.
        foreach (var id in others) silenced.BlockUser(id);
        game.Get<ClanMessageManager>().Say(words, error => throw error);
        game.RunUntil(() => Answer() != null, 60);

        Answer()!.Button!.OnSubmit();
        game.Seconds(1);
        game.Tap("clan.menu.unmute");
        // Exactly one of the others is heard again, the one whose row was used. The rest stay
        // silenced.
        Assert.Single(others, id => !silenced.IsBlocked(id));

        // Looked up anew at each call, because the row doesn't exist before the answer comes. The
        // player's own rows are passed over, as they have no button.
        static ClanChatItem? Answer() => Rows<ClanChatItem>().Find(row => row.Button != null);
    }

    [Fact]
    public void Whoever_says_that_they_are_the_player_can_be_silenced_all_the_same()
    {
        using var game = StartInClan();
        var box = game.Get<ClanMessageBox>();
        // The sender is a neighbour, but the id inside the text is the player's own. The two
        // disagree on purpose, to see which of them the game goes by.
        var line = new WispMessageInfo
        {
            MessageId = (box.GetNewestMessageTime() + 1).ToString(CultureInfo.InvariantCulture),
            senderId = game.Get<ClanManager>().CachedMyClanMembers.First(member => member.UserId != game.MyId).UserId,
            MessageType = WispMessageType.ClanChatMessage,
            MessageContext = $$"""{"m":"It's me","typ":0,"id":"{{game.MyId}}"}""",
        };
        // First into the box, then the signal, so that whoever hears the signal finds the line
        // already stored.
        box.AddOrUpdateMessage(line);
        game.Get<SignalBus>().Fire(new ClanMessageArrivedSignal([line]));
        game.Seconds(1);
        Rows<ClanChatItem>().Single(row => row.Message.Text == "It's me").Button!.OnSubmit();
        game.Seconds(1);
        game.Tap("clan.menu.mute");
        game.Seconds(1);
        Popup<ConfirmationPopup>(game)!.AcceptButton!.OnSubmit();
        var silenced = game.Get<UserBlockManager>();
        // The mute has followed the sender and not the id that the line claims. Otherwise the
        // player would have silenced themselves.
        Assert.Equal((true, false), (silenced.IsBlocked(line.senderId), silenced.IsBlocked(game.MyId)));
    }
}
