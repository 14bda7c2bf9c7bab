using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.ContentTools.Checks.Looks;

/// <summary>Nothing is written, set or drawn that the game never asks for.</summary>
public sealed class UnusedRule : IContentRule
{
    /// <summary>Agreed with those who read the texts elsewhere.</summary>
    private static readonly string[] AgreedTexts = ["rewarded_ads_device_low_memory"];

    /// <summary>Folders of "content/art" from which the program takes single pictures.</summary>
    private static readonly string[] Pictures = ["icons", "ui"];

    /// <summary>A brush puts these into the picture of the loading screen.</summary>
    private const string PartOfPoster = "key-art";

    public IEnumerable<Mistake> Check(GameContent content)
    {
        if (!content.Program.IsThere) return [];
        var program = SpokenNames.InProgram(content);
        var all = program.AndInTables(content);
        var settings = content.Table<ConfigurationCollection>().Settings.Select(setting => (File: "settings", setting.Name))
            .Concat(content.Remote.Select(setting => (File: "server/remote.json", Name: setting.Key)))
            .Concat(content.Server.Select(setting => (File: "server/settings.json", Name: setting.Key)));
        return
        [
            .. content.FirstTexts.Keys.Where(key => !all.MayHave(key) && !AgreedTexts.Contains(key))
                .Select(key => new Mistake("texts", key, "nobody reads this text. Show it somewhere, or take it away in all languages.")),
            .. settings.Where(setting => !program.MayHave(setting.Name))
                .Select(setting => new Mistake(setting.File, setting.Name, "nothing reads this setting. Take it away.")),
            .. Pictures.SelectMany(folder => ContentFolders.FilesIn(Path.Combine(content.Folders.Art, folder), "*.svg"))
                .Where(file => Path.GetFileNameWithoutExtension(file) is var name
                    && !name.StartsWith(PartOfPoster, StringComparison.Ordinal) && !all.MayHaveWithHyphen(name))
                .Select(file => new Mistake(Path.GetRelativePath(content.Folders.Sources, file), "the whole file",
                    "nothing shows this picture. Take it away.")),
        ];
    }
}
