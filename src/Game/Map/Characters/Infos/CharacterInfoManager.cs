using System.Collections;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>Who there is, and what each of them likes to do.</summary>
public sealed class CharacterInfoManager : Manager
{
    private CharacterInfoCollection _collection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <exception cref="InvalidOperationException">Nobody bears that name.</exception>
    public CharacterInfo GetInfo(string templateName) =>
        _collection.InfosByTemplateName.GetValueOrDefault(templateName)
        ?? throw new InvalidOperationException($"No character \"{templateName}\" in \"CharacterInfos\"");

    /// <exception cref="InvalidOperationException">Nobody has that id.</exception>
    public CharacterInfo GetInfo(int characterId) =>
        _collection.InfosById.GetValueOrDefault(characterId)
        ?? throw new InvalidOperationException($"No character {characterId} in \"CharacterInfos\"");

    public string GetTemplateName(int characterId) => GetInfo(characterId).TemplateName;
    public bool CharacterExists(int characterId) => _collection.InfosById.ContainsKey(characterId);

    /// <summary>Those who like to clear this kind of item; nobody means that anybody will do.</summary>
    public List<string> GetCharactersByPreference(MapItemType mapItemType) =>
        [.. _collection.CharacterInfos.Where(info => info.Preferences.Contains(mapItemType)).Select(info => info.TemplateName)];

    public CharacterInfoCollection GetCollection() => _collection;

    protected override IEnumerator PreloadAssets() => ReadNeededTable<CharacterInfoCollection>(collection => _collection = collection);
}
