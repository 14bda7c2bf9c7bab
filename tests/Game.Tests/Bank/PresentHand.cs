using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Bank;

internal static class PresentHand
{
    /// <summary>Waits until the card of a present can be touched, and presses one of its buttons.</summary>
    public static void TapPresent(this TestGame game, string card, string button = "BuyButton")
    {
        if (game.Get<MapDescriptorCinematic>().IsPlaying) game.TapTitleAway();
        game.RunUntil(() => PresentAside.PlaceToTake != null, 20);
        game.Seconds(0.5f);
        game.TapIn(card, button);
    }
}
