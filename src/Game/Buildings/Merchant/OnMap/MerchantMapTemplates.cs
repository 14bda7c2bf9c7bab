/*
 * Builds the map object of a market. Register files NewMarket under the market's kind, and
 * NewMarket puts together the behaviour, the order board with its notes and the keeper. The
 * market's behaviour uses its board without a null check, so the board has to be handed over here.
 */
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Merchant.OnMap;

/// <summary>How markets stand on islands.</summary>
internal static class MerchantMapTemplates
{
    public const string Market = "MapItem.Market";
    /// <summary>
    /// Shrinks the notes too, since they are children of the board: their column step of 0.333
    /// comes to about 0.27 beside the stall.
    /// </summary>
    private const float BoardSize = 0.8f;

    /// <summary>Beside the stall, on the screen's plane.</summary>
    private static readonly Vector3 BoardPlace = new(3, 0.6f, 0);
    private static readonly Vector3 KeeperPlace = new(-2.1f, 0.9f, 0);

    public static void Register() => Templates.AddKind(Market, NewMarket);

    private static MapItem NewMarket(Builder b, AssetRow row)
    {
        var item = b.NewMapItem(row);
        var market = item.AddBehaviour<MerchantItemBehaviour>();
        (market.AdArrowTemplate, market.ReadyArrowTemplate) = (ArrowTemplates.WorldArrowPrefab, ArrowTemplates.WorldArrowPrefab);
        market.Board = item.AddOrderBoard(b);
        item.AddKeeper(b);
        return item;
    }

    private static void AddKeeper(this MapItem item, Builder b)
    {
        var keeper = b.New("Keeper", item.Transform);
        keeper.Transform.LocalPosition = KeeperPlace;
        item.AddPicture(keeper, ["market-woman"]);
        item.AddBehaviour<StallKeeper>().Person = keeper;
    }

    private static OrderBoardBehaviour AddOrderBoard(this MapItem item, Builder b)
    {
        var board = b.New("OrderBoard", item.Transform);
        (board.Transform.LocalPosition, board.Transform.LocalScale) = (BoardPlace, new(BoardSize));
        item.AddPicture(board, ["market-order-board"]);
        var behaviour = item.AddBehaviour<OrderBoardBehaviour>();
        // Makes a note for each place up front, in the order of the places, so the list's index 0
        // is the first note of the first row.
        for (var place = 0; place < MerchantTemplates.MostPlaces; place++)
        {
            // Three notes to a row. Place 4, counted from 0, is in column 1 of row 1: x = 0.04 +
            // 0.333 = 0.373 and y = 1.49 - 0.327 = 1.163, which the slant below raises to about
            // 1.35.
            var (x, y) = (0.04f + (place % 3 * 0.333f), 1.49f - (place / 3 * 0.327f));
            var note = b.New("Note", board.Transform).Add<OrderBoardItem>();
            note.Transform.LocalPosition = new(x, y + (x / 2), 0); // the board recedes to the right
            note.Note = note.Object.Add<SpriteRenderer>();
            note.Note.SortingLayer = MapLayers.MapItem;
            item.Parts.Add(note);
            behaviour.BoardItemList.Add(note);
        }

        return behaviour;
    }
}
