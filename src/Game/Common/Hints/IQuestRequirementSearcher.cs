using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>Finds the quest that stands between the player and another one.</summary>
public interface IQuestRequirementSearcher
{
    /// <summary>Content gives it to what is still to come.</summary>
    public const int NotReleasedLevel = 999;

    /// <summary>The key of what is said of anything that nobody gets to yet, but will by clearing.</summary>
    const string KeepExploring = "top.tooltip.keepexploring";

    /// <summary>The same for what only a later version of the game brings.</summary>
    const string ComingSoon = "tooltip.hint.comingsoon";

    /// <summary>The quest to play first. None: the player was told why there is none.</summary>
    /// <param name="questID">The one that somebody asks for.</param>
    /// <param name="isMapEvent">It belongs to the event that is played.</param>
    int? SearchQuestRequirement(int questID, bool isMapEvent);

    /// <summary>Tells the player what to play before the required quest comes within reach.</summary>
    /// <param name="questId">The required quest.</param>
    /// <param name="mapIndex">Where it waits.</param>
    /// <param name="touched">What the player has touched: they are told beside it. Some things have words of their own.</param>
    void HintPreviousQuest(int questId, string mapIndex, MapItemDefinition? touched = null);

    /// <summary>The same for whatever the item still waits for.</summary>
    void HintQuestOf(MapItemDefinition item);

    /// <summary>
    /// The player has clicked it. Whoever is curious is led nowhere, and hears about the thing itself or, if it has no words of its own,
    /// what comes first. With the next click on it they are told that in any case, and shown where.
    /// </summary>
    void AnswerTouch(MapItemDefinition item);

    /// <summary>Only says it, and leads nowhere.</summary>
    /// <returns>False: it waits for no quest.</returns>
    bool TrySayWhatLacks(MapItemDefinition item);

    /// <summary>Says beside an item why it has to wait.</summary>
    /// <param name="item">Some have words of their own, which come first. Encounters say nothing else.</param>
    /// <param name="key">The reason.</param>
    /// <param name="replacements">What stands in it.</param>
    void SayNotYet(MapItemDefinition item, string key, params string[] replacements);

    /// <summary>Says beside an item from which level on it can be had, if it can be had at all.</summary>
    void SayLevel(MapItemDefinition item, int level);
}
