using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>Finds the quest that stands between the player and another one.</summary>
public interface IQuestRequirementSearcher
{
    /// <summary>Content gives it to what is still to come.</summary>
    public const int NotReleasedLevel = 999;

    /// <summary>Tells the player what to play before the required quest comes within reach.</summary>
    /// <param name="questId">The required quest.</param>
    /// <param name="mapIndex">Where it waits.</param>
    /// <param name="building">What the player has touched, as content names its kind. Some have words of their own.</param>
    void HintPreviousQuest(int questId, string mapIndex, string? building = null);

    /// <summary>The same for whatever the item still waits for.</summary>
    void HintQuestOf(MapItemDefinition item);

    /// <summary>Only says it, and leads nowhere.</summary>
    /// <returns>False: it waits for no quest.</returns>
    bool TrySayWhatLacks(MapItemDefinition item);
}
