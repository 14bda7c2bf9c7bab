/*
 * Tries the clan cheats in a game whose player joins a clan first. Both tests wait until the clan
 * service is ready, join, and wait again until help or chat is ready, since these steps only
 * finish while the game runs. The cheat's buttons are then pressed and the result is read from the
 * clan's managers or message box.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Tools.Cheats.Entries.Company;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class ClanCheatTests
{
    [Fact]
    public void Whoever_takes_back_their_request_for_energy_may_ask_at_once()
    {
        using var game = TestGame.Start(start => (start.Island, start.Level, start.IsStaff) = ("Base", 14, true));
        var (clans, help) = (game.Get<ClanManager>(), game.Get<ClanHelpManager>());
        game.RunUntil(() => clans.ServiceState == ServiceState.Ready);
        clans.JoinAClan(1, _ => { }, error => throw error);
        game.RunUntil(() => clans.HasClan && help.IsHelpReady());
        // The second round proves that asking again really works; the first shows only that the
        // cooldown is gone.
        for (var turn = 0; turn < 2; turn++)
        {
            help.CreateLifeRequest(() => { }, error => throw error);
            // Without this wait the check after the cancelling could pass before the request had
            // taken effect.
            game.RunUntil(help.IsHelpOnCooldown);
            game.Cheat<CheatClan>().Press("Cancel my request for energy");
            game.Seconds(1);
            Assert.False(help.IsHelpOnCooldown());
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Makers_can_fill_the_chat_of_a_clan()
    {
        using var game = TestGame.Start(start => (start.Island, start.Level, start.IsStaff) = ("Base", 14, true));
        var (clans, talk) = (game.Get<ClanManager>(), game.Get<ClanMessageManager>());
        game.RunUntil(() => clans.ServiceState == ServiceState.Ready);
        clans.JoinAClan(1, _ => { }, error => throw error);
        game.RunUntil(() => clans.HasClan && talk.IsMessagesReady());
        // Both buttons below act on the open chat, so its window has to be shown first.
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.Seconds(1);
        game.Cheat<CheatClan>().Press("Fill the open chat");
        game.Cheat<CheatClan>().Press("Say the time in the open chat");
        game.Seconds(10);
        // Messages of another kind become null here and match none of the expected lines.
        var said = game.Get<ClanMessageBox>().GetMessages().Select(line => (line.Message as WispClanChatMessage)?.message).ToList();
        Assert.All(Enumerable.Range(0, 200), line => Assert.Contains(line.ToString(CultureInfo.InvariantCulture), said));
        // The filling brings the numbers 0 to 199, so a number above 200 can't be one of them and
        // must be the time.
        Assert.Contains(said, line => long.TryParse(line, CultureInfo.InvariantCulture, out var time) && time > 200);
        Assert.Empty(game.Errors);
    }
}
