using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Detail;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestGoodsTests
{
    private const int Wood = 30;
    private const int Wheat = 80;

    /// <summary>One quest wants twelve logs in the storage, the other one a jetty of eight.</summary>
    [Theory]
    [InlineData(2001, 12)]
    [InlineData(2005, 8)]
    public void Nobody_gives_away_unaware_what_a_quest_needs(int quest, int needed)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var goods = game.Get<QuestGoods>();
        Assert.Null(FindFor(Wood, held: needed + 3, given: 3));
        Assert.Equal(quest, FindFor(Wood, held: needed + 2, given: 3));
        Assert.Equal(quest, FindFor(Wood, held: 0, given: 1));
        Assert.Null(FindFor(Wheat, held: 0, given: 1));

        int? FindFor(int item, int held, int given)
        {
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, held);
            return goods.FindThatMisses([new(ExchangeType.ResourceItem, item, given)])?.QuestId;
        }
    }
}
