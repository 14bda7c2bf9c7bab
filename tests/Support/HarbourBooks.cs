using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Book;

namespace BrindleCove.Support;

/// <summary>The book in which players have a page each.</summary>
public static class HarbourBooks
{
    public static HarbourBookPopup OpenHarbourBook(this TestGame game)
    {
        game.RunUntil(() => game.Get<SocialApiManager>().IsReady(), 30);
        game.Get<ISocialApiManager>().StartVendorConnection(VendorType.ggs, isSwitch: false, onComplete: null, showLoading: true);
        game.RunUntil(() => game.IsShown(nameof(HarbourBookPopup)), 20);
        game.Seconds(1);
        return Scenes.First<HarbourBookPopup>()!;
    }

    /// <summary>Looks at somebody's page, and is asked whose game goes on.</summary>
    public static DataSelectionPopup OpenPage(this TestGame game, string name) => game.OpenPage(game.OpenHarbourBook().LineOf(name));

    /// <param name="line">Theirs in the open book.</param>
    /// <inheritdoc cref="OpenPage(TestGame, string)"/>
    public static DataSelectionPopup OpenPage(this TestGame game, BookLine line)
    {
        line.OpenButton.OnSubmit();
        game.RunUntil(() => game.IsShown(nameof(DataSelectionPopup)), 20);
        game.Seconds(1);
        return Scenes.First<DataSelectionPopup>()!;
    }

    public static BookLine LineOf(this HarbourBookPopup book, string name) =>
        book.Lines.Single(line => line.Object.ActiveInHierarchy && line.NameText.Text == name);
}
