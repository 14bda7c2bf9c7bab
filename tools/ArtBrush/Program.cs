using System.Globalization;
using BrindleCove.ArtBrush;
using BrindleCove.ArtBrush.Interface;

// draw [part of a name]        draws pictures anew (hand-made changes to them are lost)
// key-art                      paints the picture of the loading screen anew
// skies [ISLAND ...]           the same with the first picture of each island
// sketch FOLDER [ISLAND ...]   the same with the party, to judge them
// show FILE.png 2 "oak*.svg"   puts pictures side by side, here at double size
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var art = ArtFolder.Find();

switch (args)
{
    case ["draw", .. var some]:
        Catalogue.Draw(art, some.FirstOrDefault(""));
        return 0;
    case ["key-art"]:
        KeyArtFile.Save(art);
        return 0;
    case ["skies", .. var islands]:
        FarSkyFiles.Save(art, islands);
        return 0;
    case ["sketch", var folder, .. var islands]:
        FarSkyFiles.Sketch(art, folder, islands);
        return 0;
    case ["show", var file, var zoom, .. var names]:
        Sheet.Save(art, file, float.Parse(zoom), names);
        return 0;
    default:
        Console.Error.WriteLine("""Say what to do: draw [part of a name], key-art, skies, sketch FOLDER, or show FILE.png ZOOM "oak*.svg" ...""");
        return 1;
}
