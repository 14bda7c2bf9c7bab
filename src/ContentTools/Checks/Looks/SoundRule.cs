using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Sounds;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>Whatever the game plays can be heard. It passes over a key that it doesn't find, and nobody would notice.</summary>
public sealed partial class SoundRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var sounds = content.Table<SoundAssetCollection>("Sounds").SoundAssetDictByKey;
        var played = SoundSource.In(content.Folders.Sounds).SelectMany(source => source.Names()).ToHashSet();
        return
        [
            .. sounds.Values.Where(sound => !played.Contains(sound.AssetName))
                .Select(sound => Mistake.InTable("Sounds", $"Key {sound.Key}", $"there is no \"{sound.AssetName}\" in content/sounds.")),
            .. Wanted(content).Where(wanted => !sounds.ContainsKey(wanted.Key))
                .Select(wanted => new Mistake("sounds/effects", wanted.Key, $"{wanted.Who} plays this sound. Add it, or a row in Sounds that names another.")),
        ];
    }

    private static IEnumerable<(string Key, string Who)> Wanted(GameContent content) =>
    [
        .. ProgramText.Find(content, Keys()),
        .. content.Islands.SelectMany(island => island.Items).Where(item => item.ItemType.IsBasicMapItem())
            .Select(item => (ItemWork.SoundOf(item), $"Clearing a {item.ItemType}")).Distinct(),
    ];

    [GeneratedRegex(@"Sound(?:IfExists)?(?:\(| = )""(\w+)""")]
    private static partial Regex Keys();
}
