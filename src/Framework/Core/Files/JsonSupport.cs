using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Json;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Core.Files;

/// <summary>
/// Reads and writes files of the game: JSON, enciphered unless asked otherwise. A file that is missing or can't be read gives
/// a default object; a write that fails frees room from the disk reserve and tries again. What couldn't be read because another program
/// held it isn't replaced until it has been read. Nothing here throws unless its description says so.
/// </summary>
public static class JsonSupport
{
    public const bool EncryptionDefault = true;

    private const string FILE_NOT_EXIST = "File Not Exist";

    /// <summary>The form of the save, with free values ("object") read as plain texts, numbers, lists and dictionaries.</summary>
    public static readonly JsonSerializerOptions Options = new(SaveJson.Options)
    {
        PropertyNameCaseInsensitive = true,
        Converters = { new DoubleConverter(), new FreeValueConverter() },
    };

    private static readonly JsonSerializerOptions IndentedOptions = new(Options) { WriteIndented = true };

    private static readonly PerGame<bool> ThrowsExceptions = new();
    private static readonly PerGame<bool> MayWrite = new(() => true);
    private static readonly PerGame<Action<Exception>?> ErrorListeners = new();
    private static readonly PerGame<Action<string>?> LogListeners = new();
    private static readonly PerGame<Action<bool>?> WaitListeners = new();

    /// <summary>Whole paths of files that gave a default object only because another program held them.</summary>
    private static readonly PerGame<HashSet<string>> Unread = new(() => []);

    /// <summary>Failed writes throw after they are reported.</summary>
    public static bool throwException { get => ThrowsExceptions.Value; set => ThrowsExceptions.Value = value; }

    /// <summary>Off: every write fails, until there is room on the disk again.</summary>
    public static bool EnableWrite { get => MayWrite.Value; set => MayWrite.Value = value; }

    public static event Action<Exception> JsonErrorEvent { add => ErrorListeners.Value += value; remove => ErrorListeners.Value -= value; }
    public static event Action<string> JsonLogEvent { add => LogListeners.Value += value; remove => LogListeners.Value -= value; }

    /// <summary>True: the game can't go on before it has opened a file, and waits. False: it looks again.</summary>
    public static event Action<bool> FileWaitEvent { add => WaitListeners.Value += value; remove => WaitListeners.Value -= value; }

    public static string InternalPath => Engine.Disk.Files.DataFolder;

    public static string GetPersistentFilePath(string name) => InternalPath + "/" + name;

    public static string Serialize(object? value, bool indented = false) =>
        JsonSerializer.Serialize(value, value?.GetType() ?? typeof(object), indented ? IndentedOptions : Options);

    /// <param name="path">Below the data folder.</param>
    public static bool Save<T>(string path, T t, bool enableEncryption = EncryptionDefault) => Save(path, t, out _, enableEncryption);

    /// <param name="savedString">Exactly what was written, empty if nothing was.</param>
    public static bool Save<T>(string path, T t, out string savedString, bool enableEncryption = EncryptionDefault) =>
        Write(GetPersistentFilePath(path), t, enableEncryption, out savedString);

    public static bool SaveToExactPath<T>(string fullPath, T t, bool enableEncryption = EncryptionDefault) =>
        Write(fullPath, t, enableEncryption, out _);

    /// <summary>
    /// Ends as soon as no other program keeps the file from being read. For those whose things would be lost or come twice if they went on
    /// with a default object.
    /// </summary>
    public static IEnumerator WaitWhileHeld(string path)
    {
        while (IsHeld(path)) yield return WaitForNextLook();
    }

    /// <summary>Gives whoever keeps a file from being opened another second, and lets the player know.</summary>
    public static IEnumerator WaitForNextLook()
    {
        WaitListeners.Value?.Invoke(true);
        yield return Wait.RealSeconds(1);
        WaitListeners.Value?.Invoke(false);
    }

    /// <summary>Another program keeps the file from being read just now.</summary>
    public static bool IsHeld(string path)
    {
        try
        {
            Engine.Disk.Files.ReadText(GetPersistentFilePath(path));
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return FileLock.IsHeld(e); // for what nobody may ever read it makes no sense to wait
        }
    }

    public static T LoadFromPersistent<T>(string path, bool enableEncryption = EncryptionDefault, T? defaultObject = null)
        where T : class =>
        (T)LoadFromPersistent(path, typeof(T), enableEncryption, defaultObject);

    public static object LoadFromPersistent(string path, Type type, bool enableEncryption = EncryptionDefault,
        object? defaultObject = null) =>
        Exists(path)
            ? LoadFromFullPath(GetPersistentFilePath(path), type, enableEncryption, defaultObject)
            : GetDefault(type, defaultObject);

    public static T LoadFromFullPath<T>(string path, bool enableEncryption = EncryptionDefault, T? defaultObject = null) where T : class =>
        (T)LoadFromFullPath(path, typeof(T), enableEncryption, defaultObject);

    /// <summary>A plain file is read as well where an enciphered one is expected.</summary>
    public static object LoadFromFullPath(string path, Type type, bool enableEncryption = EncryptionDefault, object? defaultObject = null)
    {
        try
        {
            var text = Engine.Disk.Files.ReadText(path);
            Unread.Value.Remove(path);
            if (text != null) return LoadFromString(enableEncryption && !Validate(text) ? Decrypt(text) : text, type, defaultObject);
            LogInfo($"{type.Name} - Load --> File Not Found  path= {path}");
        }
        catch (Exception e)
        {
            if (FileLock.IsHeld(e)) Unread.Value.Add(path);
            LogInfo($"{type.Name} - LoadFromFullPath exception path : {path} Exception: {e.Message}");
        }
        return GetDefault(type, defaultObject);
    }

    public static T LoadFromExternal<T>(
        string fileName, string xmlBasePath, string? quality = null, bool enableEncryption = EncryptionDefault, T? defaultObject = null)
        where T : class =>
        LoadFromFullPath(xmlBasePath + (string.IsNullOrEmpty(quality) ? "" : quality + "/") + fileName, enableEncryption, defaultObject);

    /// <exception cref="JsonException">The text can't be read.</exception>
    public static T LoadFromString<T>(string? text, T? defaultObject = null) where T : class =>
        (T)LoadFromString(text, typeof(T), defaultObject);

    /// <inheritdoc cref="LoadFromString{T}"/>
    public static object LoadFromString(string? text, Type type, object? defaultObject = null)
    {
        if (string.IsNullOrEmpty(text) || text == "null")
        {
            LogInfo($"{type.Name} - LoadFromString --> Deserialization Fail string= {text}");
            return GetDefault(type, defaultObject);
        }
        var value = JsonSerializer.Deserialize(text, type, Options)!;
        (value as ISerializationHooks)?.OnAfterDeserialize();
        return value;
    }

    /// <summary>Reads plain JSON too.</summary>
    /// <exception cref="Exception">The text can be neither deciphered nor read.</exception>
    public static T LoadFromEncryptedString<T>(string text, T? defaultObject = null) where T : class =>
        LoadFromString(Validate(text) ? text : Decrypt(text), defaultObject);

    /// <summary>Reads a text that ships with the game.</summary>
    public static T LoadFromResources<T>(string path, T? defaultObject = null) where T : class
    {
        try
        {
            return LoadFromTextAsset(Assets.Resource<string>(path), defaultObject);
        }
        catch (Exception)
        {
            LogInfo($"{typeof(T).Name} - Load --> File Not Found in Resources path= {path}");
            return GetDefault(defaultObject);
        }
    }

    /// <param name="text">None gives the default object.</param>
    /// <param name="defaultObject">None: a new one.</param>
    /// <exception cref="JsonException">The text can't be read.</exception>
    public static T LoadFromTextAsset<T>(string? text, T? defaultObject = null) where T : class =>
        text == null ? GetDefault(defaultObject) : LoadFromString<T>(text);

    /// <summary>Reads what has been downloaded.</summary>
    /// <inheritdoc cref="LoadFromTextAsset"/>
    public static T LoadFromWWW<T>(HttpCall? download, T? defaultObject = null) where T : class =>
        LoadFromTextAsset(download == null ? null : Encoding.UTF8.GetString(download.Body), defaultObject);

    /// <param name="text">JSON.</param>
    /// <param name="example">Says by its type what to read.</param>
    /// <exception cref="JsonException">The text can't be read.</exception>
    public static T? LoadFromStringAnonymousType<T>(string text, T example) => JsonSerializer.Deserialize<T>(text, Options);

    public static T GetDefault<T>(T? defaultObject = null) where T : class => (T)GetDefault(typeof(T), defaultObject);

    public static object GetDefault(Type type, object? defaultObject = null)
    {
        LogInfo($"{type.Name} - Loading default class");
        if (defaultObject != null) return defaultObject;
        var value = Activator.CreateInstance(type)!;
        (value as ISerializationHooks)?.OnAfterDeserialize();
        return value;
    }

    /// <summary>The text is JSON.</summary>
    public static bool Validate([NotNullWhen(true)] string? text)
    {
        // No JSON begins so, but most enciphered texts do.
        if (string.IsNullOrEmpty(text) || (char.IsAsciiLetter(text[0]) && text[0] is not ('t' or 'f' or 'n'))) return false;
        try
        {
            using var _ = JsonDocument.Parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <exception cref="Exception">The text wasn't enciphered by this installation.</exception>
    public static string Decrypt(string text) => Aes.Decrypt(text, InstallationSecrets.Current.Key, InstallationSecrets.Current.Vector);

    public static string GetHash(string? text) => Md5.GetMd5Hash(text);

    public static bool Exists(string path) => Engine.Disk.Files.Exists(GetPersistentFilePath(path));

    /// <exception cref="IOException">Another program holds it.</exception>
    /// <exception cref="UnauthorizedAccessException">It is protected.</exception>
    public static void Delete(string path) => Engine.Disk.Files.Delete(GetPersistentFilePath(path));

    /// <param name="path">Below the data folder.</param>
    /// <param name="text">The file as it is, or "File Not Exist".</param>
    /// <exception cref="IOException">Another program has held it for long.</exception>
    /// <exception cref="UnauthorizedAccessException">It is protected.</exception>
    public static bool ValidateNotEmpty(string path, out string text)
    {
        text = Engine.Disk.Files.ReadText(GetPersistentFilePath(path)) ?? FILE_NOT_EXIST;
        return text.Length > 0 && text != FILE_NOT_EXIST;
    }

    /// <summary>Why nothing is written.</summary>
    internal static IOException WritingIsOff() => new("Disk Writing Disabled by Developer");

    public static void LogException(Exception e) => ErrorListeners.Value?.Invoke(e);

    public static void LogInfo(string message)
    {
        if (LogListeners.Value is { } listeners) listeners(message);
        else App.Log(LogKind.Info, message);
    }

    private static bool Write<T>(string path, T value, bool enableEncryption, out string savedString)
    {
        savedString = "";
        try
        {
            if (!EnableWrite) throw WritingIsOff();
            if (Unread.Value.Contains(path) && Engine.Disk.Files.Exists(path))
                throw new IOException($"{path} stays as it is, because another program held it when it was to be read");
            var text = Serialize(value);
            if (enableEncryption) text = Encrypt(text);
            WriteWithReserve(path, text);
            Unread.Value.Remove(path); // it had vanished, and this one is ours
            savedString = text;
            return true;
        }
        catch (Exception e)
        {
            LogException(e);
            if (throwException) throw;
            return false;
        }
    }

    // A save in plain text is better than none.
    private static string Encrypt(string text)
    {
        try
        {
            return Aes.Encrypt(text, InstallationSecrets.Current.Key, InstallationSecrets.Current.Vector);
        }
        catch (Exception e) when (!throwException)
        {
            LogException(e);
            return text;
        }
    }

    private static void WriteWithReserve(string path, string text)
    {
        while (true)
        {
            try
            {
                Engine.Disk.Files.WriteText(path, text);
                return;
            }
            catch (IOException e) when (DiskUtils.MayHelp(e) && DiskUtils.FreeBlock())
            {
                // There is room for another try now.
            }
        }
    }
}
