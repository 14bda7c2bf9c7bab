using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestGoodsTests
{
    private const int Wood = 30;
    private const int Wheat = 80;

    private const int Feed = 160;

    /// <summary>One quest wants twelve logs in the storage, the next one a jetty of eight, and the last one three fed hens.</summary>
    [Theory]
    [InlineData(2001, Wood, 12)]
    [InlineData(2005, Wood, 8)]
    [InlineData(25, Feed, 3)]
    public void Nobody_gives_away_unaware_what_a_quest_needs(int quest, int wanted, int needed)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(quest);
        var goods = game.Get<QuestGoods>();
        Assert.Null(FindFor(wanted, held: needed + 3, given: 3));
        Assert.Equal(quest, FindFor(wanted, held: needed + 2, given: 3));
        Assert.Equal(quest, FindFor(wanted, held: 0, given: 1));
        Assert.Null(FindFor(Wheat, held: 0, given: 1));
        if (wanted == Feed)
        {
            var story = game.Get<IStoryQuestManager>();
            story.GetStoryQuestModel(quest)!.TaskModels[0].AddProgress(1); // one hen has had hers
            Assert.Null(FindFor(Feed, held: needed + 2, given: 3));
        }

        int? FindFor(int item, int held, int given)
        {
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, held);
            return goods.FindThatMisses([new(ExchangeType.ResourceItem, item, given)])?.QuestInfo.QuestId;
        }
    }
}
