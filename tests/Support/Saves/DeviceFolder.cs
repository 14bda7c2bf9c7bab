namespace BrindleCove.Support.Saves;

/// <summary>What a device keeps between two starts of the game.</summary>
public sealed class DeviceFolder : IDisposable
{
    private readonly string _device = ScratchFolder.New("device");

    public DeviceFolder() => Path = Directory.CreateDirectory(System.IO.Path.Combine(_device, "player")).FullName;

    /// <summary>Of the game. Its backend keeps its own beside it.</summary>
    public string Path { get; }

    /// <summary>Another device with the same player on it.</summary>
    public DeviceFolder Copy()
    {
        var copy = new DeviceFolder();
        foreach (var file in Directory.GetFiles(Path, "*", SearchOption.AllDirectories))
        {
            var target = System.IO.Path.Combine(copy.Path, System.IO.Path.GetRelativePath(Path, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        return copy;
    }

    public void Dispose() => Directory.Delete(_device, recursive: true);
}
