using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>Everybody whom the content knows. Where two rows bear one name, the later one is found by it.</summary>
[ContentTable("CharacterInfos")]
public sealed class CharacterInfoCollection : ISerializationHooks
{
    public List<CharacterInfo> CharacterInfos { get; set; } = [];

    [JsonIgnore] public Dictionary<int, CharacterInfo> InfosById { get; } = [];
    [JsonIgnore] public Dictionary<string, CharacterInfo> InfosByTemplateName { get; } = new(StringComparer.Ordinal);

    public void OnAfterDeserialize()
    {
        InfosById.Clear();
        InfosByTemplateName.Clear();
        foreach (var info in CharacterInfos)
        {
            info.TranslationKey = CharacterInfo.NameKeyOf(info.Id);
            InfosById[info.Id] = info;
            InfosByTemplateName[info.TemplateName] = info;
        }
    }
}
