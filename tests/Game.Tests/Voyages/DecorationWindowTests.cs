using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using static BrindleCove.Game.Tests.Voyages.DecorationGame;

namespace BrindleCove.Game.Tests.Voyages;

public sealed class DecorationWindowTests
{
    /// <summary>The first click moves the card to the middle.</summary>
    [Fact]
    public void A_double_click_chooses_the_card_that_was_clicked()
    {
        using var game = DecorationGame.Start(PearTub);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!;
        game.Seconds(1);
        var cards = popup.DecorationPopupScrollView;
        var right = UIUtils.GetWorldRect(cards.Viewport).XMax;
        var card = Enumerable.Range(0, cards.Items.Count).Select(cards.CellOf)
            .Last(card => card != null && UIUtils.GetWorldRect(card.RectTransform).XMax <= right)!;
        var (wanted, place) = (cards.Items[card.Index].DecorationItemInfo.Type, UIUtils.GetWorldRect(card.RectTransform).Center);
        game.Loop.Finger.Tap(place);
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        Assert.Equal(wanted, popup.ChosenType);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void There_is_room_for_all_that_is_said_of_a_decoration(string language)
    {
        using var game = DecorationGame.Start();
        game.Get<LocalizationManager>().ChangeLanguage(language);
        var area = ((DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(game.Reveal(Plinth)))!).DecorationInfoArea;
        game.Seconds(1);
        foreach (var decoration in game.Get<IDecorationManager>().GetAllDecorationItemInfoList())
        {
            area.Show(new(decoration, null), canChoose: true);
            Assert.All((Label[])[area.HeaderText, area.InfoText, area.UnlockText],
                text => Assert.True(text.DrawnSize.Y <= text.RectTransform.Rect.Height, text.Text));
        }
    }
}
