/*
 * Finds content/art by walking up from the program's own folder, and throws once the root has no
 * parent left.
 */
namespace BrindleCove.ArtBrush;

public static class ArtFolder
{
    public static string Find()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "art")))
        {
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The brushes work inside the repository only.");
        }

        return Path.Combine(folder, "content", "art");
    }
}
