using System.Text;
using System.Xml;
using System.Xml.Serialization;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Library;

/// <summary>Reads and writes anything as XML. What can't be read becomes a fresh object, and a line in the log.</summary>
public static class MiniXmlSupport
{
    private const string Extension = ".xml";

    public static void Save<T>(string path, T data) => SaveToExternal(MiniUtils.GetPersistentFilePath(path), data);

    /// <param name="path">In full, without the extension.</param>
    /// <param name="data">What is written in the place of what was there.</param>
    public static void SaveToExternal<T>(string path, T data)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var writer = new StreamWriter(path + Extension, append: false, new UTF8Encoding(false));
        new XmlSerializer(typeof(T)).Serialize(writer, data);
    }

    public static void Delete(string path) => File.Delete(MiniUtils.GetPersistentFilePath(path) + Extension);

    public static T LoadFromPersistent<T>(string path) where T : new() =>
        LoadFromExternal<T>(MiniUtils.GetPersistentFilePath(path) + Extension);

    /// <param name="path">In full, with the extension.</param>
    public static T LoadFromExternal<T>(string path) where T : new() =>
        File.Exists(path) ? LoadFromString<T>(File.ReadAllText(path)) : GetDefault<T>();

    public static T LoadFromResources<T>(string path) where T : new() => LoadFromString<T>(Assets.Resource<string>(path));
    public static T LoadFromTextAsset<T>(TextAsset? textAsset) where T : new() => LoadFromString<T>(textAsset?.Text);

    /// <param name="www">A download that has ended.</param>
    public static T LoadFromWWW<T>(HttpCall? www) where T : new() =>
        LoadFromString<T>(www == null ? null : Encoding.UTF8.GetString(www.Body));

    public static T LoadFromString<T>(string? text) where T : new()
    {
        if (string.IsNullOrEmpty(text)) return GetDefault<T>();
        try
        {
            using var reader = XmlReader.Create(new StringReader(text), new() { DtdProcessing = DtdProcessing.Prohibit });
            return (T)new XmlSerializer(typeof(T)).Deserialize(reader)!;
        }
        catch (InvalidOperationException)
        {
            return GetDefault<T>();
        }
    }

    public static T GetDefault<T>() where T : new()
    {
        App.Log(LogKind.Warning, typeof(T).FullName + " - Loading default class");
        return new();
    }
}
