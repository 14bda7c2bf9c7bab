using System.Globalization;
using System.Text.Json.Serialization;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>What the designers say of somebody.</summary>
public sealed class CharacterInfo
{
    public int Id { get; set; }
    public string TemplateName { get; set; } = "";

    /// <summary>Of their name.</summary>
    [JsonIgnore] public string TranslationKey { get; set; } = "";

    /// <summary>
    /// Until this quest is finished nobody has met them; with two, one is for each opening of the story. None: they have always been there.
    /// </summary>
    public List<int> ComesWithQuests { get; set; } = [];

    public CharacterBaseSpawnInfo CharacterBaseSpawnInfo { get; set; } = new();

    /// <summary>What they like to clear. Who has none doesn't listen to taps on the ground.</summary>
    public List<MapItemType> Preferences { get; set; } = [];

    /// <summary>The key of somebody's name, known or not.</summary>
    public static string NameKeyOf(int id) => string.Create(CultureInfo.InvariantCulture, $"character_{id}_name");
}

/// <summary>Where on the home island they turn up, and after which step of the story; 0 means none.</summary>
public sealed class CharacterBaseSpawnInfo
{
    public int SpawnQuestId { get; set; }

    /// <summary>The same on the other opening path of the story.</summary>
    public int OtherPathQuestId { get; set; }
    public int X { get; set; }
    public int Y { get; set; }

    /// <summary>Let those who come together look at each other.</summary>
    public CharacterFacing Facing { get; set; }
}
