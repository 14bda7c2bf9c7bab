/*
 * Writes a temporary content folder in the layout that the bundle loader reads: a folder for each
 * bundle with its data files and an index that names them. The constructor writes settings,
 * collections and one translation bundle for each language, and WithPictures links in the real
 * picture bundles when a test needs them. The folder belongs to this object and is deleted with
 * it, so it must outlive the framework that reads it.
 */
using System.Text.Json;
using BrindleCove.Engine.Assets;

namespace BrindleCove.Framework.Tests.Core;

/// <summary>A content folder with the little that the framework's services read.</summary>
internal sealed class TestContent : IDisposable
{
    /// <param name="texts">By language: keys and what they say.</param>
    public TestContent(IReadOnlyDictionary<string, Dictionary<string, string>>? texts = null)
    {
        // Without texts there is still one language, "en", with an empty table, so the list of
        // languages is not empty.
        texts ??= new Dictionary<string, Dictionary<string, string>> { ["en"] = [] };
        var languages = string.Join(',', texts.Keys.Select(code => $$"""{"LanguageCode":"{{code}}","Name":"{{code}}"}"""));
        Add("resources", new()
        {
            ["OfflineStart/Settings_Development"] = """{"versionCheckGgl":"{\"minVer\":\"0.0.1\"}"}""",
            ["OfflineStart/UserDefaultData_Development"] = """{"Settings":{"no":1}}""",
            ["OfflineStart/Firebase_Remote_Configs"] = """{"fps_limit_high":60,"tavern_open":true,"tavern_test_group":"b"}""",
            ["PartialTranslations/Languages"] = $$"""{"LanguageList":[{{languages}}]}""",
            ["TextColorInfos/TextColorInfos"] = """{"redColor":"#ff0000"}""",
        });
        Add("collections", new()
        {
            ["Settings"] = """{"versionCode":3,"Settings":[{"Name":"Energy.Base.Max.Value","A":"5","B":"7","C":"","D":"many"}]}""",
            ["Sounds"] = """{"Sounds":[]}""",
            ["Haptics"] = "{}",
            ["Languages"] = """{"LanguageList":[{"LanguageCode":"en","Name":"English"}]}""",
        });
        // The language code appears in the bundle's name and in the name of its single entry: "en"
        // gives translation_en with Translation-en.
        foreach (var (code, table) in texts)
        {
            var rows = table.Select(text => new { text.Key, text.Value });
            Add($"translation_{code}", new() { [$"Translation-{code}"] = JsonSerializer.Serialize(new { LanguageCode = code, KeyValueList = rows }) });
        }
    }

    /// <summary>The pictures of the interface, as the build made them.</summary>
    public TestContent WithPictures()
    {
        // Links instead of copies, which costs nothing however large the bundles are. They need a
        // content folder that has been built.
        foreach (var bundle in (string[])["ui", "icons", "avatars"])
            Directory.CreateSymbolicLink(Path.Combine(Folder, bundle), Path.Combine(ContentFolder.Find(), bundle));
        return this;
    }

    /// <summary>
    /// Set by an initialiser, which runs before the constructor's body, and that body already needs
    /// the folder in Add.
    /// </summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("cove-content-").FullName;

    /// <summary>
    /// Deleting recursively removes the links of WithPictures themselves and leaves the built
    /// pictures they point to.
    /// </summary>
    public void Dispose() => Directory.Delete(Folder, recursive: true);

    /// <summary>
    /// Writes a whole bundle in one go, numbering its files from zero, so a second call for the
    /// same bundle would replace the first one's files and index.
    /// </summary>
    private void Add(string bundle, Dictionary<string, string> texts)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, bundle)).FullName;
        var rows = new List<BundleRow>();
        foreach (var (name, text) in texts)
        {
            // Entry names may hold slashes, as in PartialTranslations/Languages, so files are
            // called 0.json, 1.json and so on, and the row ties the name to its file.
            var file = $"{rows.Count}.json";
            File.WriteAllText(Path.Combine(folder, file), text);
            rows.Add(new(name, BundleRowKind.Data) { File = file });
        }
        // Written last, when the rows are complete, and with the serializer options of BundleFile
        // itself so that it can be read back.
        File.WriteAllText(Path.Combine(folder, BundleFile.Name), JsonSerializer.Serialize(new BundleFile(rows), BundleFile.Json));
    }
}
