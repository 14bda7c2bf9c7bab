/*
 * Finds the story quest that is among the EggOrders, lets an IslandWalk clear each island that is
 * neither for expeditions nor for events, and reports what is gone by then though its base rewards
 * hold stone.
 */
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>The third customer asks for stone. Nobody has any before the lesson with the eggs is over, whatever they clear.</summary>
public sealed class EarlyStoneRule : IPlayedRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var stones = content.MapItems.Where(info => info.HasResourceInBaseRewards(GoodsIds.Stone))
            .Select(info => (info.Type, info.SubType)).ToHashSet();
        var eggOrder = content.Story.Find(quest => EggOrders.Quests.Contains(quest.QuestId))!;
        // TakeWhile stops before the egg quest, so Append puts it back: if 1, 2 and 3 lead up to
        // quest 4, all four are begun. Story leaves out the passed quests, so they are added too.
        var begun = content.Story.TakeWhile(quest => quest != eggOrder).Append(eggOrder).Select(quest => quest.QuestId)
            .Concat(content.Passed).ToHashSet();
        foreach (var island in content.Islands.Where(island => !MapTypeHelper.IsExpeditionMap(island.Source.Name)
            && !MapTypeHelper.IsEventMap(island.Source.Name)))
        {
            var walk = new IslandWalk(island);
            walk.ClearFor(begun);
            foreach (var item in island.Items.Where(item => walk.IsGone(item) && stones.Contains((item.ItemType, item.ItemSubType))))
                yield return island.Wrong(item, $"it yields stone before the quest {eggOrder.QuestId}. Put it behind a later gate.");
        }
    }
}
