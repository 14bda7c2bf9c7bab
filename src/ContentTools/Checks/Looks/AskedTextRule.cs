using System.Text.RegularExpressions;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>
/// The texts that the program itself asks for exist. It finds them by their look: words with points between, of which the
/// first begins other texts, too, or which stand where only texts do: those of a new feature may all be missing. Settings look the same.
/// And the program knows each value that a text wants.
/// </summary>
public sealed partial class AskedTextRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var texts = content.FirstTexts;
        var settings = content.Table<ConfigurationCollection>().Settings.Select(setting => setting.Name + ".").ToList();
        var words = texts.Keys.Select(FirstWord).ToHashSet();
        return
        [
            .. content.Program.Find(Keys()).Where(asked => words.Contains(FirstWord(asked.Name)) && !IsSetting(asked.Name))
                .Union(content.Program.Find(ShownKeys())).Where(asked => !IsThere(asked.Name))
                .Select(asked => new Mistake(GameContent.PlaceOfFirstTexts, asked.Name, $"{asked.File} asks for this text. Add it.")),
            .. content.Program.IsThere ? Unfilled(content, texts) : [],
        ];

        // Or the beginning of several.
        bool IsSetting(string key) => settings.Exists(setting => setting.StartsWith(key + ".", StringComparison.Ordinal));

        // Some are followed by a number, others are the middle of a longer one.
        bool IsThere(string key) =>
            texts.ContainsKey(key) || texts.Keys.Any(text => $".{text}".Contains($".{key}.", StringComparison.Ordinal));
    }

    private static IEnumerable<Mistake> Unfilled(GameContent content, Dictionary<string, string> texts)
    {
        var names = content.Program.Find(Names()).Select(name => name.Name).ToHashSet();
        return from text in texts
               from value in Values().Matches(text.Value).Select(value => value.Groups[1].Value).Distinct()
               where !names.Contains(value)
               select new Mistake(
                   GameContent.PlaceOfFirstTexts, text.Key, $"nobody fills [[{value}]], and players would read it as it stands.");
    }

    private static string FirstWord(string key) => key.Split('.')[0];

    /// <summary>
    /// A key that ends in a point is only the beginning of one, what gets a value is a field of the log, and what is called PREFS is stored
    /// on the machine.
    /// </summary>
    [GeneratedRegex(@"(?<!\$|PREFS\w* = )""([a-z]\w*(?:\.\w+)+)""(?!\] =)")]
    private static partial Regex Keys();

    /// <summary>What is handed to labels, windows and buttons. Behind a plus stands only the end of a key.</summary>
    [GeneratedRegex(
        @"\b(?:(?:Text|Popup|Page)(?:<\w+>)?\(|NameKey = |(?:Write|GetLocalizedString|SetLocalizationTextKey)\()"
            + @"[^"";]*(?<!\+ )""([a-z]\w*(?:\.\w+)+)""")]
    private static partial Regex ShownKeys();

    [GeneratedRegex(@"\[\[(.*?)\]\]")]
    private static partial Regex Values();

    /// <summary>Any of them may be the name of a value.</summary>
    [GeneratedRegex(@"""(\w+)""")]
    private static partial Regex Names();
}
