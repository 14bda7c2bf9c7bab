using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>Large pictures behind what happens in a window. Each is a bundle of its own, because they are seen one at a time.</summary>
public sealed class SceneAtlases : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders)
    {
        var folder = Path.Combine(folders.Art, "scenes");
        return Directory.Exists(folder) ? ContentFolders.FilesIn(folder, "*.svg").Order(StringComparer.Ordinal).Select(MakeRecipe) : [];
    }

    private static BundleRecipe MakeRecipe(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        return new(name, [$"art/scenes/{name}.svg"], AtlasWriter.Code,
            bundle => AtlasWriter.Write(bundle, name, [BakedSprite.Whole(SvgPicture.Load(file), 1)]));
    }
}
