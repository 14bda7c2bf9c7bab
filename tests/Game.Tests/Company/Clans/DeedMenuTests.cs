/*
 * Opens the menu beside a member or a chat line and then lets the data under it change. Each test
 * submits a row's button, sees that the mute entry is there, and then brings about the change: a
 * new rank in one, new lines in the talk in the other. The first expects the entry to go, the
 * second expects the list to hold still until the menu is closed.
 */
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What can be done to somebody hangs beside them, and lists go on changing.</summary>
public sealed class DeedMenuTests
{
    [Fact]
    public void With_another_rank_what_can_be_done_is_asked_anew()
    {
        using var game = ClanGame.Start();
        var other = LookAtFounder(game);
        game.Seconds(1);
        // Two rows are open here, and Single also checks that just one of them offers its edit
        // button.
        Rows<ClanMemberItem>().Single(row => row.EditButton.Object.ActiveSelf).EditButton.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown("clan.menu.mute"));
        other.SetRank((int)ClanMemberType.Moderator);
        // The badge proves that the new rank has reached the row. Without this wait the menu could
        // be checked before the game knew of the change.
        game.RunUntil(() => Rows<ClanMemberItem>().Exists(row => row.ModeratorBadge.ActiveSelf));
        game.Seconds(1);
        Assert.False(game.IsShown("clan.menu.mute"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_was_said_stays_beside_its_menu_while_others_speak()
    {
        using var game = StartInClan();
        var (talk, list) = (game.Get<ClanMessageBox>(), Scenes.All<ClanChatList>().Single());
        var row = Rows<ClanChatItem>().First(item => item.Button != null);
        row.Button!.OnSubmit();
        game.Seconds(1);
        Assert.True(game.IsShown("clan.menu.mute"));
        // Counted while the menu is open. The box may take in newer messages, but the list must
        // keep this number of lines until Escape closes the menu, and only then grow.
        var (last, lines) = (talk.GetNewestMessageTime(), list.ChatScroll.Items.Count);
        game.RunUntil(() => talk.GetNewestMessageTime() > last, 300);
        game.Seconds(3);
        Assert.Equal(lines, list.ChatScroll.Items.Count);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(list.ChatScroll.Items.Count > lines);
        Assert.Empty(game.Errors);
    }
}
