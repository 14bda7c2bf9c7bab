using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <param name="deck">The game.</param>
/// <param name="columns">Cards in a row.</param>
public sealed class HeistPopupData(HeistDeck deck, int columns) : PopupData(nameof(HeistPopup))
{
    public HeistDeck Deck => deck;
    public int Columns => columns;
}
