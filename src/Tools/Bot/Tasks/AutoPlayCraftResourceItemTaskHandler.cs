using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Makes goods. What was made before the quest doesn't count.</summary>
public sealed class AutoPlayCraftResourceItemTaskHandler : AutoPlayCollectResourceItemTaskHandler
{
    public override TaskType TaskType => TaskType.CraftResourceItem;
}
