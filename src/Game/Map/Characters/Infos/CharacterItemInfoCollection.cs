/*
 * Holds the rows that link an animation to the item carried in it, and indexes them by either name
 * once the table is deserialized. The two dictionaries are empty until OnAfterDeserialize has run,
 * and don't follow later changes to the list.
 */
using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>What is carried in which animation. The later of two rows counts.</summary>
[ContentTable("CharacterItemInfos")]
public sealed class CharacterItemInfoCollection : ISerializationHooks
{
    public List<CharacterItemInfo> CharacterItemInfos { get; set; } = [];

    [JsonIgnore] public Dictionary<string, CharacterItemInfo> ItemsByAnimationName { get; } = new(StringComparer.Ordinal);
    [JsonIgnore] public Dictionary<string, CharacterItemInfo> ItemsByItemName { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        // Cleared first, so that a second run keeps no entries of rows that are gone.
        ItemsByAnimationName.Clear();
        ItemsByItemName.Clear();
        foreach (var info in CharacterItemInfos)
        {
            ItemsByAnimationName[info.AnimationName] = info;
            ItemsByItemName[info.ItemName] = info;
        }
    }
}

/// <summary>One row of it.</summary>
public sealed class CharacterItemInfo
{
    public string AnimationName { get; set; } = "";
    public string ItemName { get; set; } = "";
}
