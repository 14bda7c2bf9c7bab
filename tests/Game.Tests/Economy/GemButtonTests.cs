using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Tests.Economy;

public sealed class GemButtonTests
{
    [Theory]
    [InlineData(true, 10, 3, "asks")]
    [InlineData(true, 2, 3, "pays")] // whoever sells leads to the bank
    [InlineData(true, 10, 0, "pays")]
    [InlineData(false, 10, 3, "pays")]
    public void The_player_is_asked_before_gems_are_spent_if_he_wants_that(bool wantsQuestion, int gems, int price, string answer)
    {
        using var game = new EconomyGame().Start();
        game.Get<GemButtonManager>().GemConfirmationEnabled = wantsQuestion;
        game.Set(ExchangeType.Score, ScoreType.Gem, gems);
        var (button, paid) = (NewButton(game), 0);
        button.Init(price, () => paid++, GemSpendReasonType.TimeSkip);
        button.OnSubmit();
        Assert.Equal(answer, game.Popup is GemSpendConfirmationPopupData ? "asks" : paid == 1 ? "pays" : "nothing");
        if (answer != "asks") return;

        game.Game.Seconds(1);
        var question = game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!;
        Assert.Equal((0, price), (paid, question.GemButton.Price));
        game.Game.Press(Key.Enter);
        Assert.False(question.IsClosing); // whoever closes windows with that key hasn't agreed to anything
        question.GemButton.OnSubmit();
        question.GemButton.OnSubmit();
        Assert.Equal(1, paid);
    }

    private static GemButton NewButton(EconomyGame game)
    {
        var parent = game.Get<PopupManager>().DefaultContainer!;
        return new Template<GemButton>("Buy", b => b.GemButton<GemButton>(parent)).Create(parent);
    }
}
