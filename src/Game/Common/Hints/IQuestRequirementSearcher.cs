namespace BrindleCove.Game.Common.Hints;

/// <summary>Finds the quest that stands between the player and another one.</summary>
public interface IQuestRequirementSearcher
{
    /// <summary>Content gives it to what is still to come.</summary>
    public const int NotReleasedLevel = 999;

    /// <summary>Tells the player what to play before the required quest comes within reach.</summary>
    void HintPreviousQuest(int questId, string mapIndex);
}
