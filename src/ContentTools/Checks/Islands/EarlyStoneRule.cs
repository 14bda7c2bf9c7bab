using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>The third customer asks for stone. Nobody has any before the lesson with the eggs is over, whatever he clears.</summary>
public sealed class EarlyStoneRule : IPlayedRule
{
    private const int Stone = 10;
    private const int EggOrder = 928;

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var stones = content.MapItems.Where(info => info.HasResourceInBaseRewards(Stone)).Select(info => (info.Type, info.SubType)).ToHashSet();
        var begun = content.Story.TakeWhile(quest => quest.QuestId != EggOrder).Select(quest => quest.QuestId).Append(EggOrder).ToHashSet();
        foreach (var island in content.Islands.Where(island => !MapTypeHelper.IsExpeditionMap(island.Source.Name)))
        {
            var walk = new IslandWalk(island);
            walk.RemoveAll(item => island.Pieces.GetValueOrDefault(item.Id!) is not { } piece || begun.Contains(piece.Quest));
            foreach (var item in island.Items.Where(item => walk.IsGone(item) && stones.Contains((item.ItemType, item.ItemSubType))))
                yield return new(
                    $"maps/{island.Source.Name}", $"{item.ItemType}-{item.ItemSubType} at {item.Rect.Position}",
                    $"it yields stone before the quest {EggOrder}. Put it behind a later gate.");
        }
    }
}
