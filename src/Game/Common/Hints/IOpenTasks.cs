using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Common.Hints;

/// <summary>What the story and the wishes of this island want of the player just now.</summary>
public interface IOpenTasks
{
    /// <summary>For this thing, or for any of its kind.</summary>
    bool AskFor(MapItem item);
}
