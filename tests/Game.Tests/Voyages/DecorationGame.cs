/*
 * Starts a game on the island Base in which the player owns the given decorations, and names the
 * stands and decorations that the tests share.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Decorations that the player owns, and a plinth for them.</summary>
internal static class DecorationGame
{
    public const string Plinth = "DecorationSlot_Plinth_1_1";
    public const string LampStand = "DecorationSlot_LampStand_1_1";
    public const int PearTub = 2011;
    public const int Windmill = 2022;
    public const int LongTable = 2302;

    public static TestGame Start(params int[] owned)
    {
        var game = TestGame.Start(options => options.Island = "Base");
        // The count is set and not added to, so a type given twice still leaves one.
        foreach (var type in owned) game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, type, 1);
        return game;
    }
}
