using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>Makes the files of a content server out of a content folder.</summary>
public static class BundlePublisher
{
    private const string IndexFile = "index.json";

    /// <summary>For whoever can't fetch their own now.</summary>
    private const string TextsForAll = BundleNameProvider.Texts + LanguageCodeMapper.DefaultLanguageCode;

    /// <summary>What lies there already stays, so that older games go on. Returns the hash of the new index.</summary>
    /// <param name="content">Folders of bundles.</param>
    /// <param name="target">Gets one file for each bundle, and the index.</param>
    /// <param name="describe">Says when a bundle is needed; none: all are, before play.</param>
    public static string Publish(string content, string target, Action<AssetDownloader>? describe)
    {
        Directory.CreateDirectory(target);
        var index = new AssetDownloaderCollection();
        foreach (var folder in Directory.GetDirectories(content).Where(BundleFolder.IsBundle).Order(StringComparer.Ordinal))
        {
            var entry = Write(folder, target);
            describe?.Invoke(entry);
            index.AssetDownloaders.Add(entry);
        }

        var aside = Directory.CreateTempSubdirectory("cove-index-").FullName;
        try
        {
            var folder = Directory.CreateDirectory(Path.Combine(aside, MainAssetDownloader.IndexName)).FullName;
            var row = new BundleRow(MainAssetDownloader.IndexName, BundleRowKind.Data) { File = IndexFile };
            File.WriteAllText(Path.Combine(folder, IndexFile), JsonSerializer.Serialize(index, ContentFormat.Options));
            File.WriteAllText(Path.Combine(folder, BundleFile.Name), JsonSerializer.Serialize(new BundleFile([row]), BundleFile.Json));
            return Write(folder, target).Hash;
        }
        finally
        {
            Directory.Delete(aside, recursive: true);
        }
    }

    /// <summary>Texts come with the player's language, and the default language always; everything else is needed before play.</summary>
    public static void DescribeNeeds(AssetDownloader entry)
    {
        if (!entry.Name.StartsWith(BundleNameProvider.Texts, StringComparison.Ordinal) || entry.Name == TextsForAll) return;
        entry.Requirement = new((int)RequirementType.Language, Requirement.HashOf(entry.Name[BundleNameProvider.Texts.Length..]), 0);
        entry.PrefetchRequirement = new((int)RequirementType.AlwaysFalse, 0, 0);
    }

    private static AssetDownloader Write(string folder, string target)
    {
        var (name, hash) = (Path.GetFileName(folder), BundleFolder.HashOf(folder).ToString());
        var entry = new AssetDownloader
        {
            Name = name,
            Variant = AssetBundleManagerSettings.StandardVariant,
            Hash = hash,
            FileName = MainAssetDownloader.FileNameOf(name, hash, AssetBundleManagerSettings.StandardVariant),
        };
        var (file, unfinished) = (Path.Combine(target, entry.FileName), Path.Combine(target, "." + entry.FileName));
        BundleFolder.Pack(folder, unfinished); // the server hands out no file with such a name
        File.Move(unfinished, file, overwrite: true);
        entry.FileSize = (int)new FileInfo(file).Length;
        return entry;
    }
}
