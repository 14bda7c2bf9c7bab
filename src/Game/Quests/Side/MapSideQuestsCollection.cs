using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The wishes of each island, and the chest that all of them together fill.</summary>
[ContentTable("MapSideQuests")]
public sealed class MapSideQuestsCollection : ISerializationHooks
{
    public List<MapSideQuestsInfo> MapSideQuests { get; set; } = [];
    public Dictionary<string, MapSideQuestsInfo> MapSideQuestsInfoByMapIndex { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        foreach (var info in MapSideQuests) MapSideQuestsInfoByMapIndex.Add(info.MapIndex, info);
    }
}

public sealed class MapSideQuestsInfo
{
    public int MapSideQuestsId { get; set; }
    public string MapIndex { get; set; } = "";
    public string StoryTranslationKey { get; set; } = "";

    /// <summary>It follows the chest; none: nobody says anything.</summary>
    public string? SceneWhenGranted { get; set; }
    public List<MapSideQuestInfo> MapSideQuestInfos { get; set; } = [];

    /// <summary>What is in the chest.</summary>
    public List<ExchangeData> Rewards { get; set; } = [];

    /// <summary>They lie in it, too, while a season runs.</summary>
    public int SeasonPoints { get; set; }
}

public sealed class MapSideQuestInfo : BaseQuestInfo;
