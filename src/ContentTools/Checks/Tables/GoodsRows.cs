using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

internal static class GoodsRows
{
    public static Mistake Wrong(this ResourceItemInfo item, string cure) =>
        Mistake.InTable<ResourceItemCollection>($"Type {item.Type}", cure);
}
