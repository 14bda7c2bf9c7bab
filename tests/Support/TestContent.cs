using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Support;

/// <summary>A content folder with the little that the framework's services read.</summary>
public sealed class TestContent : IDisposable
{
    /// <param name="texts">By language: keys and what they say.</param>
    public TestContent(IReadOnlyDictionary<string, Dictionary<string, string>>? texts = null)
    {
        texts ??= new Dictionary<string, Dictionary<string, string>> { ["en"] = [] };
        var languages = string.Join(',', texts.Keys.Select(code => $$"""{"LanguageCode":"{{code}}","Name":"{{code}}"}"""));
        Add("resources", new()
        {
            ["OfflineStart/Settings_Development"] = """{"versionCheckGgl":"{\"minVer\":\"0.0.1\"}"}""",
            ["OfflineStart/UserDefaultData_Development"] = """{"Settings":{"no":1}}""",
            ["OfflineStart/Firebase_Remote_Configs"] = """{"fps_limit_high":60,"tavern_open":true,"tavern_test_group":"b","level_rewards_group":""}""",
            ["PartialTranslations/Languages"] = $$"""{"LanguageList":[{{languages}}]}""",
            ["VersionPatch/VersionPatch_0_41_7"] = "{}",
            ["VersionPatch/VersionPatch_0_44_9"] = "[]",
            ["VersionPatch/VersionPatch_0_56_3"] = """{"MapSideQuests":[]}""",
            ["VersionPatch/VersionPatch_1_4_5"] = """{"ProductionBuildings":[]}""",
            ["VersionPatch/VersionPatch_1_4_5_NEW"] = """{"ProductionBuildings":[]}""",
            ["TextColorInfos/TextColorInfos"] = """{"redColor":"#ff0000"}""",
        });
        Add("collections", new()
        {
            ["Settings"] = """{"versionCode":3,"Settings":[{"Name":"Energy.Base.Max.Value","A":"5","B":"7","C":"","D":"many"}]}""",
            ["Sounds"] = """{"Sounds":[]}""",
            ["Haptics"] = "{}",
            ["TaskTypes"] = "{}",
            ["Languages"] = """{"LanguageList":[{"LanguageCode":"en","Name":"English"}]}""",
        });
        foreach (var (code, table) in texts)
        {
            var rows = table.Select(text => new { text.Key, text.Value });
            Add($"translation_{code}",
                new() { [$"Translation-{code}"] = JsonSerializer.Serialize(new { LanguageCode = code, KeyValueList = rows }) });
        }
    }

    /// <summary>A whole content folder, to which a test adds.</summary>
    public TestContent(string original)
    {
        foreach (var bundle in Directory.GetDirectories(original))
            Directory.CreateSymbolicLink(Path.Combine(Folder, Path.GetFileName(bundle)), bundle);
    }

    public string Folder { get; } = ScratchFolder.New("content");

    /// <summary>The pictures of the interface, as the build made them.</summary>
    public TestContent WithPictures() => WithBuilt("ui", "icons", "avatars");

    /// <summary>Whole bundles, as the build made them.</summary>
    public TestContent WithBuilt(params string[] bundles)
    {
        foreach (var bundle in bundles)
            Directory.CreateSymbolicLink(Path.Combine(Folder, bundle), Path.Combine(ContentFolder.Find(), bundle));
        return this;
    }

    /// <summary>Adds texts to a bundle, in the place of those that bear the same names.</summary>
    public TestContent Add(string bundle, Dictionary<string, string> texts)
    {
        var folder = Open(bundle);
        foreach (var (name, text) in texts)
        {
            var file = $"{name.Replace('/', '-')}.json";
            File.Delete(Path.Combine(folder, file)); // it may be a link to the content that everybody uses
            File.WriteAllText(Path.Combine(folder, file), text);
            AddRow(bundle, new(name, BundleRowKind.Data) { File = file });
        }

        return this;
    }

    /// <summary>Adds a text that lies elsewhere, in the place of the one that bears the same name.</summary>
    public TestContent Link(string bundle, string name, string path)
    {
        var file = $"{name}.json";
        File.Delete(Path.Combine(Open(bundle), file));
        File.CreateSymbolicLink(Path.Combine(Folder, bundle, file), path);
        return AddRow(bundle, new(name, BundleRowKind.Data) { File = file });
    }

    /// <summary>Changes a table of the content that it was copied from.</summary>
    public void ChangeTable(string name, Action<JsonNode> change) => ChangeText("collections", name, change);

    /// <summary>For all test groups that have no value of their own.</summary>
    public void SetConfiguration(string key, string value) => ChangeTable("Settings", table =>
        table["Settings"]!.AsArray().Single(row => (string?)row!["Name"] == key)!["A"] = value);

    /// <summary>New players take another opening path than the content says.</summary>
    public void ChoosePath(string path) => SetRemoteValue("base_tutorial_scenario", path);

    public void SetRemoteValue(string name, JsonNode value) =>
        ChangeText("resources", "OfflineStart/Firebase_Remote_Configs", values => values[name] = value);

    private void ChangeText(string bundle, string name, Action<JsonNode> change)
    {
        var added = Path.Combine(Folder, bundle, $"{name.Replace('/', '-')}.json");
        var text = JsonNode.Parse(File.ReadAllText(File.Exists(added) ? added : Path.Combine(Folder, bundle, name + ".json")))!;
        change(text);
        Add(bundle, new() { [name] = text.ToJsonString() });
    }

    public TestContent AddRow(string bundle, BundleRow row)
    {
        var contents = Path.Combine(Open(bundle), BundleFile.Name);
        var rows = File.Exists(contents) ? JsonSerializer.Deserialize<BundleFile>(File.ReadAllText(contents), BundleFile.Json)!.Rows : [];
        File.WriteAllText(contents,
            JsonSerializer.Serialize(new BundleFile([.. rows.Where(known => known.Name != row.Name), row]), BundleFile.Json));
        return this;
    }

    /// <summary>The same thing under another name, too.</summary>
    public void CopyRow(string bundle, string name, string copy)
    {
        var contents = File.ReadAllText(Path.Combine(Open(bundle), BundleFile.Name));
        AddRow(bundle, JsonSerializer.Deserialize<BundleFile>(contents, BundleFile.Json)!.Rows.Single(row => row.Name == name) with { Name = copy });
    }

    public bool Has(string bundle, string name)
    {
        var contents = Path.Combine(Folder, bundle, BundleFile.Name);
        return File.Exists(contents)
            && JsonSerializer.Deserialize<BundleFile>(File.ReadAllText(contents), BundleFile.Json)!.Rows.Any(row => row.Name == name);
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    // A bundle that everybody uses is a link. Before it changes, it becomes a folder of this test's own.
    private string Open(string bundle)
    {
        var folder = new DirectoryInfo(Path.Combine(Folder, bundle));
        if (!folder.Exists || folder.ResolveLinkTarget(returnFinalTarget: true) is not { } original)
            return Directory.CreateDirectory(folder.FullName).FullName;
        folder.Delete();
        foreach (var file in Directory.GetFiles(original.FullName, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(folder.FullName, Path.GetRelativePath(original.FullName, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (Path.GetFileName(file) == BundleFile.Name) File.Copy(file, target);
            else File.CreateSymbolicLink(target, file);
        }

        return folder.FullName;
    }
}
