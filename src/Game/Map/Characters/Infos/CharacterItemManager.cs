/*
 * Reads the table of carried items at preload and loads their templates from one bundle on demand.
 * GetCharacterItemTemplate answers from _templates, joins a load under way through _waiting, or
 * starts one; OnLoaded then keeps the template and answers everybody who waited.
 */
using System.Collections;

namespace BrindleCove.Game.Map.Characters.Infos;

/// <summary>The things that people carry about.</summary>
public sealed class CharacterItemManager : Manager
{
    private const string Bundle = "character-item-prefabs";

    private readonly Dictionary<string, Template<CharacterItem>> _templates = new(StringComparer.Ordinal);
    private readonly Dictionary<string, List<Action<Template<CharacterItem>?>>> _waiting = new(StringComparer.Ordinal);
    private CharacterItemInfoCollection _collection = new();

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>None: nothing is carried in it.</summary>
    public CharacterItemInfo? GetCharacterItemAnimationInfo(string animationName) =>
        _collection.ItemsByAnimationName.GetValueOrDefault(animationName);

    /// <summary>Answers at once when it is known already, and with none when there is no such thing.</summary>
    public void GetCharacterItemTemplate(string itemName, Action<Template<CharacterItem>?> callback)
    {
        if (_templates.TryGetValue(itemName, out var known))
        {
            callback(known);
            return;
        }

        if (_waiting.TryGetValue(itemName, out var waiting))
        {
            waiting.Add(callback);
            return;
        }

        // Entered before the load starts, because OnLoaded takes the callbacks from here and would
        // find none if the asset came at once.
        _waiting.Add(itemName, [callback]);
        LoadAsset<Template<CharacterItem>>(Bundle, itemName, template => OnLoaded(itemName, template));
    }

    protected override IEnumerator PreloadAssets() => ReadTable<CharacterItemInfoCollection>(collection => _collection = collection);

    private void OnLoaded(string itemName, Template<CharacterItem>? template)
    {
        // Only a success is kept, so asking again for a missing item loads again.
        if (template != null) _templates[itemName] = template;
        else LogManager.sendLogErrorEvent("Character item not found: " + itemName, LogPriority.HIGH, nameof(CharacterItemManager));
        // Taken out before the callbacks run, so that one asking for the same item can't add to
        // the list being walked.
        _waiting.Remove(itemName, out var waiting);
        foreach (var callback in waiting ?? []) callback(template);
    }
}
