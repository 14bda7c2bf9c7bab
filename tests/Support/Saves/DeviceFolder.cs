namespace BrindleCove.Support.Saves;

/// <summary>What a device keeps between two starts of the game.</summary>
public sealed class DeviceFolder : IDisposable
{
    public string Path { get; } = ScratchFolder.New("device");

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

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
