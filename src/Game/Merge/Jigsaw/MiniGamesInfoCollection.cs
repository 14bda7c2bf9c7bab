using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Merge.Jigsaw;

/// <summary>The puzzles, and the names by which scenes ask for them.</summary>
[ContentTable("MiniGames")]
public sealed class MiniGamesInfoCollection
{
    public List<MiniGamesInfo> MiniGames { get; set; } = [];
}

public sealed class MiniGamesInfo
{
    public string Name { get; set; } = "";

    /// <summary>The quest with which it comes into Odda's album; 0: it belongs to none.</summary>
    public int QuestId { get; set; }

    /// <summary>The template of its window.</summary>
    public string PopupPrefabName { get; set; } = "";

    /// <summary>For the log: why its reward was given.</summary>
    public int ReasonId { get; set; }
    public int RewardPackId { get; set; }
    public string PopupTitleTranslationKey { get; set; } = "";
    public string RewardTitleTranslationKey { get; set; } = "";
}
