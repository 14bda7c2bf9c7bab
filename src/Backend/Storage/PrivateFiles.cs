namespace BrindleCove.Backend.Storage;

/// <summary>Files that only their owner may read, where the system knows such a thing.</summary>
internal static class PrivateFiles
{
    private const UnixFileMode OwnerFile = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, OwnerFile | UnixFileMode.UserExecute);
    }

    /// <summary>An empty file, unless there is one.</summary>
    public static void Create(string path)
    {
        using var file = new FileStream(path, Options(FileMode.OpenOrCreate));
    }

    /// <summary>A new file, whole or not at all. If somebody else was faster, their file stays.</summary>
    public static void Begin(string path, byte[] content)
    {
        var aside = $"{path}.{Guid.NewGuid():N}.new";
        try
        {
            using (var file = new FileStream(aside, Options(FileMode.Create)))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(aside, path, overwrite: false);
        }
        catch (IOException) when (File.Exists(path))
        {
            // Theirs is there.
        }
        finally
        {
            File.Delete(aside); // or a full disk would get another one at each start
        }
    }

    private static FileStreamOptions Options(FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.ReadWrite };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerFile;
        return options;
    }
}
