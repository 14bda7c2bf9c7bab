namespace BrindleCove.Framework.Data.Saving;

/// <summary>Keeps a file as it was one write earlier. Only the disk queue may call it.</summary>
/// <param name="path">Where; a whole path.</param>
public sealed class FormerFile(string path)
{
    /// <summary>What the last write left in the file itself; none before the first one.</summary>
    private string? _newest;

    /// <summary>The file is about to be written anew.</summary>
    public void Keep(string file)
    {
        if (_newest == null) AtomicFile.Copy(file, path);
        else AtomicFile.Write(path, _newest);
    }

    public void Note(string written) => _newest = written;
}
