using System.Text.RegularExpressions;
using BrindleCove.Framework.Core.Configuration;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// The texts that the program itself asks for exist. It finds them by their look: words with points between, of which the
/// first belongs to texts and to no setting.
/// </summary>
public sealed partial class AskedTextRule : IContentRule
{
    private static readonly string[] Code = ["src/Game", "src/Framework"];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var texts = content.Texts.GetValueOrDefault("en") ?? [];
        var settings = content.Table<ConfigurationCollection>("Settings").Settings.Select(setting => setting.Name).Select(FirstWord);
        var words = texts.Keys.Select(FirstWord).Except(settings).ToHashSet();
        return
        [
            .. Code.Select(folder => Path.Combine(content.Folders.Repository, folder)).Where(Directory.Exists)
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
                .AsParallel().SelectMany(KeysIn)
                .Where(asked => words.Contains(FirstWord(asked.Key)) && !IsThere(asked.Key)).OrderBy(asked => asked.Key, StringComparer.Ordinal)
                .Select(asked => new Mistake("texts/en", asked.Key, $"{asked.File} asks for this text. Add it.")),
        ];

        // Some are followed by a number.
        bool IsThere(string key) => texts.ContainsKey(key) || texts.Keys.Any(text => text.StartsWith(key + ".", StringComparison.Ordinal));
    }

    private static IEnumerable<(string Key, string File)> KeysIn(string file) =>
        Keys().Matches(File.ReadAllText(file)).Select(match => (match.Groups[1].Value, Path.GetFileName(file)));

    private static string FirstWord(string key) => key.Split('.')[0];

    /// <summary>A key that ends in a point is only the beginning of one.</summary>
    [GeneratedRegex(@"(?<!\$)""([a-z]\w*(?:\.\w+)+)""")]
    private static partial Regex Keys();
}
