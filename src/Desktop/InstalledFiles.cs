using System.Globalization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Desktop;

/// <summary>
/// Looks for the bundles without which no window of the game can be drawn: it couldn't even say that they are missing. And for those that
/// each island needs: without them it would open all the same, but without fog, trees or a sound.
/// </summary>
public static class InstalledFiles
{
    // Constants all of them: to load their classes now would hold up the window.
    private static readonly string[] Needed =
    [
        Assets.ResourceBundle, Pictures.Pieces, Pictures.Icons, Pictures.Avatars, Pictures.Portraits,
        BundleNameProvider.Texts + LanguageCodeMapper.DefaultLanguageCode,
        MapItemBuilder.WorldAtlas, CharacterFigureManager.Bundle, SoundManager.SoundBundleName,
    ];

    /// <param name="contentFolder">Where the built content lies.</param>
    /// <exception cref="IOException">One is missing, as after a copy or an unpacking that was broken off.</exception>
    public static void Check(string contentFolder)
    {
        var missing = Array.Find(Needed, bundle => !File.Exists(Path.Combine(contentFolder, bundle, BundleFile.Name)));
        if (missing != null)
            throw new IOException($"{new FaultWords(CultureInfo.CurrentUICulture).MissingFiles}\n{Path.Combine(contentFolder, missing)}");
    }
}
