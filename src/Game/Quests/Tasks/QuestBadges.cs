using System.Globalization;

namespace BrindleCove.Game.Quests.Tasks;

public static class QuestBadges
{
    /// <summary>The badge that a quest bears until the player has looked at it.</summary>
    public static string Of(int questId) => "QuestActivated" + questId.ToString(CultureInfo.InvariantCulture);
}
