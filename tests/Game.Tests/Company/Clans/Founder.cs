using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Economy.Inventory;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>A player who founds a clan of their own, and changes it.</summary>
internal static class Founder
{
    public static void Change(TestGame game, Action<ClanForm> change, string button)
    {
        game.Tap("EditButton");
        game.Seconds(1);
        change(Popup<ClanEditPopup>(game)!.Form);
        game.Tap(button);
        game.RunUntil(() => Popup<ClanEditPopup>(game) == null);
        game.Seconds(1);
    }

    /// <summary>All is ready for the first clan of a player who has so much.</summary>
    public static void FillInForm(TestGame game, int coins)
    {
        game.Get<IProfileManager>().ChangeUsername("Juno");
        Keep(game, coins);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: false));
        game.Seconds(1);
        Scenes.All<ClanForm>().Single().NameInputField.Text = "Odd Socks";
    }

    public static void Keep(TestGame game, int coins)
    {
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, coins);
        game.Get<DataManager>().Save();
    }
}
