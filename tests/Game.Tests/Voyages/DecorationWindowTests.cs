using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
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

    [Fact]
    public void What_stands_there_goes_back_into_the_store_and_out_again()
    {
        using var game = DecorationGame.Start(PearTub, Windmill);
        var decorations = game.Get<IDecorationManager>();
        var stand = game.Reveal(Plinth);
        decorations.ReplaceDecorationItemInSlot(stand, decorations.GetDecorationItemModelByType(PearTub)!.DecorationItemDefinitionId);
        game.Seconds(0.5f);
        var popup = (DecorationPopup)game.Get<PopupManager>().Show(new DecorationPopupData(stand))!;
        game.Seconds(1);
        Assert.Equal(PearTub, popup.ChosenType);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.RemoveButton.Rect()));
        game.Seconds(0.5f);
        Assert.Equal((1, null, false), (decorations.GetUnPlacedItemCount(PearTub), popup.ChosenType, popup.RemoveButton.Object.ActiveSelf));
        Assert.Empty(Standing());

        popup.FindCard(PearTub)!.Button.OnSubmit();
        game.Seconds(0.5f);
        Assert.Equal([PearTub], Standing()); // a first look
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popup.PlaceButton.Rect()));
        game.Seconds(1);
        Assert.Equal((0, false), (decorations.GetUnPlacedItemCount(PearTub), game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.Equal([PearTub], Standing());
        Assert.Empty(game.Errors);

        IEnumerable<int> Standing() => Scenes.All<DecorationItem>()
            .Where(item => item.IsVisible && item.Transform.IsWithin(stand.Transform)).Select(item => item.Type);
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
