/*
 * Bakes the bundle in which people, tools and other characters share one atlas. Make starts with
 * the tools, because their names go into the rig of each figure, then writes the clips and one rig
 * per figure name. Sprites are gathered in a fixed order (figures, remaining folders, tools) and
 * handed to AtlasWriter at the end. The rigs refer to sprites only by name, so the names baked
 * here have to match those that FigureFile writes.
 */
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Figures;

/// <summary>People in parts that can move, the tools in their hands, and the animals.</summary>
public sealed class CharactersBundle : IBundleSource
{
    /// <summary>Faces are looked at closely, and the parts are small.</summary>
    private const float Sharpness = 1.5f;

    // How large the people of the pictures stand on the map.
    private const float GrownUp = 0.9f;
    /// <summary>
    /// Meant for Tobo alone; the figures of other names, and the tools, are baked with GrownUp.
    /// </summary>
    private const float Small = 0.72f;

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(CharacterFigureManager.Bundle, ["art/characters", PeopleBundles.Clips],
            [.. AtlasWriter.Code, "src/ContentTools/Figures", "src/Game/Map/Characters/Figures",
                "src/Game/Map/Characters/Views/MeshCharacterView.cs", "src/Game/Map/Items/Looks/MapItemPicture.cs",
                "src/Engine/Animation/Rigs/RigShape.cs"],
            bundle => Make(bundle, folders.Art, Path.Combine(folders.Sources, PeopleBundles.Clips)))];

    private static string Make(BundleWriter bundle, string art, string clipFolder)
    {
        // The list holds the baked tools, since they are needed twice: their names for the rigs
        // now, their sprites for the atlas at the end. A bare query would bake them again each
        // time.
        var tools = PicturesIn(art, ContentFolders.Tools).SelectMany(Tool).ToList();
        PeopleBundles.AddClips(bundle, clipFolder);
        var toolNames = tools.ConvertAll(t => t.Name);
        var sprites = new List<BakedSprite>();
        foreach (var name in CharacterFigureManager.FigureNames)
        {
            // The folder bears the figure's name in lower case, while the rig keeps the name as it
            // is.
            var views = ViewsIn(Path.Combine(art, "characters", name.ToLowerInvariant()));
            sprites.AddRange(AddFigure(bundle, name, name == "Tobo" ? Small : GrownUp, views, toolNames));
        }

        // Tools are left out because they are baked already, with their hidden groups as extra
        // sprites; here their names would come up a second time.
        foreach (var folder in ContentFolders.PicturesOf(CharacterFigureManager.Bundle).Where(folder => folder != ContentFolders.Tools))
            sprites.AddRange(PicturesIn(art, folder).SelectMany(p => WorldSprites.Bake(p, Sharpness)));
        sprites.AddRange(tools);
        return AtlasWriter.Write(bundle, CharacterFigureManager.Bundle, sprites);
    }

    /// <summary>
    /// Pictures load in parallel, but AsOrdered hands them on in the order of the files, so the
    /// atlas doesn't depend on which thread is done first.
    /// </summary>
    private static ParallelQuery<SvgPicture> PicturesIn(string art, string folder) =>
        FilesIn(Path.Combine(art, folder)).AsParallel().AsOrdered().Select(SvgPicture.Load);

    /// <summary>Joints and looks are numbered as they come, on every disk alike.</summary>
    private static IEnumerable<string> FilesIn(string folder) => ContentFolders.FilesIn(folder, "*.svg").Order(StringComparer.Ordinal);

    /// <summary>
    /// Later code looks up the usual view and the heading of each view without asking whether they
    /// exist. That holds because a figure with a missing or an additional view is refused here.
    /// </summary>
    private static Dictionary<string, FigureView> ViewsIn(string figure)
    {
        var views = FilesIn(figure).Select(file => new FigureView(file)).ToDictionary(view => view.Picture.Name);
        return views.Keys.ToHashSet().SetEquals(FigureFile.Views)
            ? views
            : throw new ContentException($"{figure}: a figure has the views {string.Join(", ", FigureFile.Views)}, and no others.");
    }

    /// <summary>
    /// The rig is written and the shadow checked during the call, but the sprites are baked only
    /// when the caller runs through the result.
    /// </summary>
    private static IEnumerable<BakedSprite> AddFigure(BundleWriter bundle, string name, float size,
        Dictionary<string, FigureView> views, IReadOnlyList<string> tools)
    {
        // Dividing by the size brings joints closer together just as the sprites shrink: at 0.72 a
        // unit spans about 1.39 times as many pixels of the drawing.
        var (figure, pixelsPerUnit) = (name.ToLowerInvariant(), WorldSprites.PixelsPerUnit / size);
        ContentJson.Write(bundle.AddFile(name, BundleRowKind.Rig, ".json"), FigureFile.Describe(figure, views, pixelsPerUnit, tools));

        var sprites = views.AsParallel().AsOrdered()
            .SelectMany(view => SpritesOf($"{figure}-{view.Key}", view.Value, size));
        // One shadow, from the usual view, serves all views, and their slots name the same sprite.
        // The anchor can't be null, as FigureView throws for a picture without one.
        var usual = views[FigureFile.UsualView].Picture;
        if (!usual.HasShadow) throw new ContentException($"art/characters/{figure}/{usual.Name}.svg: the group \"shadow\" is missing.");
        return sprites.Append(BakedSprite.Trimmed(
            figure + MapItemPicture.ShadowEnding, usual.Shadow(), usual.Box, usual.Anchor!.Value, size, WorldSprites.PixelsPerUnit));
    }

    /// <summary>
    /// Sharpness is in both the scale and the pixels per unit, so it adds detail without changing
    /// the size on the map: 0.9 * 1.5 over 1.5 is 0.9 again. The pivot is that of the slot's joint,
    /// about which the part turns.
    /// </summary>
    private static IEnumerable<BakedSprite> SpritesOf(string figureAndView, FigureView view, float size) =>
        from slot in view.Slots
        from look in slot.Looks
        select BakedSprite.Trimmed(
            FigureFile.SpriteName(figureAndView, slot, look.Key),
            look.Value,
            view.Picture.Box,
            view.PivotOf(slot.Joint),
            size * Sharpness,
            WorldSprites.PixelsPerUnit * Sharpness);

    /// <summary>A tool is held at 0,0 of its drawing. What it can show besides makes another sprite: "watering-can-water".</summary>
    private static IEnumerable<BakedSprite> Tool(SvgPicture picture) =>
        picture.HiddenGroups().Select(g => Tool($"{picture.Name}-{g}", picture.BodyWith(g), picture.Box))
            .Prepend(Tool(picture.Name, picture.Body(), picture.Box));

    /// <summary>
    /// The default pivot is the point 0,0 where the tool is held. Tools are baked once, at grown-up
    /// size, for whoever holds them.
    /// </summary>
    private static BakedSprite Tool(string name, SKPicture drawing, SKRect box) =>
        BakedSprite.Trimmed(name, drawing, box, default, GrownUp * Sharpness, WorldSprites.PixelsPerUnit * Sharpness);
}
