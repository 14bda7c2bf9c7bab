using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Tests.Company;

/// <summary>What players of the harbour book do.</summary>
internal static class BookPlayer
{
    /// <summary>Whoever plays gets a page, and the next player a new one.</summary>
    public static void LetSomebodyElseBegin(TestGame game)
    {
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        Accept(game);
    }

    /// <summary>Maren has a page, and Tobo plays.</summary>
    /// <param name="coins">What each has then; none: they earn nothing.</param>
    public static void LetTwoBegin(TestGame game, Dictionary<string, int>? coins = null)
    {
        Call(game, "Maren");
        if (coins != null) Earn(game, coins, 1000);
        LetSomebodyElseBegin(game);
        game.Enter();
        Call(game, "Tobo");
        if (coins != null) Earn(game, coins, 7);
    }

    /// <summary>Keeps their own game on the page of somebody else.</summary>
    /// <param name="loseAnswers">The first try ends without an answer, and they try again. None: the line is good.</param>
    /// <param name="closes">They don't: they close the game instead, and come back later.</param>
    public static void TakePage(TestGame game, string name, Action<bool>? loseAnswers = null, bool closes = false)
    {
        loseAnswers?.Invoke(true);
        game.OpenPage(name).ChooseLocalButton.OnSubmit();
        Accept(game);
        game.Seconds(1);
        if (loseAnswers != null)
        {
            Accept(game); // it couldn't be done, they read
            loseAnswers(false);
            game.Seconds(1);
            if (closes) game.CloseFor(10);
            else game.OpenHarbourBook().Lines[0].OpenButton.OnSubmit(); // the only page there is, and it is theirs
        }
        game.RunUntil(() => StateOf(game) == ApiState.Connected && !game.IsShown("DataSelectionPopup"), 20);
        game.Seconds(1);
    }

    /// <summary>Maren has a page. Tobo has none, and opens hers on a computer that has never seen her.</summary>
    public static DataSelectionPopup AskForMaren(TestGame game, Dictionary<string, int> coins)
    {
        Call(game, "Maren");
        Earn(game, coins, 1000);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => StateOf(game) == ApiState.Connected, 20);
        game.Seconds(70); // the cloud has it

        var folder = Files.DataFolder;
        game.IsOnline = false;
        game.CloseFor(1, enters: false);
        Preferences.DeleteAll();
        foreach (var path in Directory.GetFileSystemEntries(folder).Where(path => Path.GetFileName(path) != Files.LockFile))
            Files.Delete(path);
        Preferences.Set("Vel.Consent.AcceptedRevision", ConsentInfo.Revision);
        game.IsOnline = true;
        game.Kill();

        Call(game, "Tobo");
        Earn(game, coins, 7);
        var book = game.OpenHarbourBook();
        Assert.Equal("Maren", book.Lines[0].NameText.Text);
        return game.OpenPage(book.Lines[0]);
    }

    public static void Accept(TestGame game)
    {
        game.RunUntil(() => game.IsShown("ConfirmationPopup"), 20);
        game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
    }

    public static ApiState StateOf(TestGame game) => game.Get<SocialApiManager>().GetApiState(VendorType.ggs);
    public static string NameOf(TestGame game) => game.Get<IProfileManager>().GetUsername();
    public static void Call(TestGame game, string name) => Assert.True(game.Get<IProfileManager>().ChangeUsername(name));

    public static void Earn(TestGame game, Dictionary<string, int> coins, int amount)
    {
        game.Get<ExchangeManager>().ProcessAtomic([new(ExchangeType.Score, ScoreType.Coin, amount)], 0, 0);
        coins[NameOf(game)] = game.Count(ExchangeType.Score, ScoreType.Coin);
    }
}
