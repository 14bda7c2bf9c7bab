using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Economy.Rewards.Popup;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>A player without neighbours, and their way to them by taps.</summary>
internal static class NewNeighbour
{
    public const int Coin = ScoreType.Coin;

    public static TestGame Start(Action<TestGameOptions>? more = null) => TestGame.Start(options =>
    {
        (options.Island, options.Level, options.WantsCompany) = ("Base", 14, true);
        more?.Invoke(options);
    });

    /// <summary>Whoever has no neighbours yet finds them in the bell.</summary>
    public static void Knock(TestGame game)
    {
        game.RunUntil(() => game.Get<ClanDoor>().IsOn);
        Assert.False(game.Get<ClanArea>().IsShown());
        game.Tap("BellButton");
        game.Seconds(0.5f);
        game.Tap("ClanDoorButton");
    }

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
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);
    }

    public static T? Popup<T>(TestGame game) where T : BasePopup => game.Get<PopupManager>().GetActivePopup<T>();
    public static List<T> Rows<T>() where T : Component => [.. Scenes.All<T>().Where(row => row.Object.ActiveInHierarchy)];
}
