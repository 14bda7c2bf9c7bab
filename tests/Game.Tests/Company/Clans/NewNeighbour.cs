/*
 * Brings a player from a lonely start into a clan, for the tests that need one. Start makes the
 * game, Knock goes through the bell to the clan door, and MoveIn joins Lantern Row and claims the
 * reward; StartInClan does all of it. LookAtFounder takes another way, with a request that the
 * other player grants. The helpers hold no state of their own: all of it is in the game that is
 * passed in, and the caller who started the game disposes of it.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>A player without neighbours, and their way to them by taps.</summary>
internal static class NewNeighbour
{
    public const int Coin = ScoreType.Coin;

    /// <summary>
    /// The caller's options are applied last, so they can override the island, the level and the
    /// wish for company.
    /// </summary>
    public static TestGame Start(Action<TestGameOptions>? more = null) => TestGame.Start(options =>
    {
        (options.Island, options.Level, options.WantsCompany) = ("Base", 14, true);
        more?.Invoke(options);
    });

    /// <summary>Whoever has no neighbours yet finds them in the bell.</summary>
    public static void Knock(TestGame game)
    {
        // The door opens some time after the start, and a tap before that would find nothing to
        // open.
        game.RunUntil(() => game.Get<ClanDoor>().IsOn);
        Assert.False(game.Get<ClanArea>().IsShown());
        game.Tap("BellButton");
        game.Seconds(0.5f);
        game.Tap("ClanDoorButton");
    }

    /// <summary>
    /// The game is handed over running, and the caller has to dispose of it.
    /// </summary>
    public static TestGame StartInClan(Action<TestGameOptions>? more = null)
    {
        var game = Start(more);
        MoveIn(game);
        return game;
    }

    public static void MoveIn(TestGame game)
    {
        game.Get<IProfileManager>().ChangeUsername("Juno");
        Knock(game);
        game.Seconds(1);
        game.TapIn("Clan Lantern Row", "JoinButton");
        // The reward comes up after joining and lies over the clan's window. It is claimed here,
        // so that later taps aren't caught by it.
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
    }

    /// <summary>Somebody has let the player into their clan, and both stand in the open list of its members.</summary>
    public static OtherPlayer LookAtFounder(TestGame game)
    {
        var other = new OtherPlayer(game, "by_request");
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // This clan takes members by request, so the call ends with a request that waits. HasClan
        // turns true only after the other player has let them in.
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(other.Clan, callback, error));
        other.LetIn();
        game.RunUntil(() => game.Clans.HasClan);
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Members));
        // Two rows, the player and the other, mean that the list has been read and drawn.
        game.RunUntil(() => Rows<ClanMemberItem>().Count == 2);
        return other;
    }

    /// <summary>The way to them says so to whoever asks.</summary>
    public static bool HasNews(TestGame game) =>
        Scenes.All<ClanArea>().Single().FindName(game.Get<LocalizationManager>()) == "The neighbours have news";

    /// <summary>
    /// Null when no such popup is active, which tests also use to wait until one has closed.
    /// </summary>
    public static T? Popup<T>(TestGame game) where T : BasePopup => game.Get<PopupManager>().GetActivePopup<T>();
    /// <summary>
    /// Rows that are hidden, themselves or through a parent, are left out, so that counts and
    /// Single see what the player sees.
    /// </summary>
    public static List<T> Rows<T>() where T : Component => [.. Scenes.All<T>().Where(row => row.Object.ActiveInHierarchy)];
}
