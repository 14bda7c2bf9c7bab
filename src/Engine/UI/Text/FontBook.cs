using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>The fonts of one running game, and who draws which character.</summary>
public sealed class FontBook : EngineSystem
{
    private const int Fire = 0x1f525; // has never been a letter, so only fonts of emoji have it

    private readonly Dictionary<string, Font> _fonts = new(StringComparer.Ordinal);
    private readonly Dictionary<(Font, int), Typeface> _known = [];
    private readonly Dictionary<int, Typeface?> _system = [];
    private readonly Dictionary<string, Typeface> _systemFaces = new(StringComparer.Ordinal);

    /// <summary>Rises when a font changes: texts laid out before are out of date.</summary>
    internal int Version { get; private set; }

    internal TextShaper Shaper { get; } = new();

    internal Font Get(string name)
    {
        if (!_fonts.TryGetValue(name, out var font)) _fonts.Add(name, font = new Font(this, Typeface.Load(name)));
        return font;
    }

    internal void NoteChange()
    {
        Version++;
        _known.Clear();
        foreach (var label in Scenes.All<Label>()) label.FollowFonts();
    }

    /// <summary>
    /// The font itself, its fallbacks in their order, any font of the system. If nobody has the character, the font draws
    /// its empty box.
    /// </summary>
    internal Typeface FaceFor(Font font, int character)
    {
        if (_known.TryGetValue((font, character), out var known)) return known;
        return _known[(font, character)] = Find(font, character) ?? FromSystem(character) ?? font.Typeface;
    }

    /// <summary>For a sign that usual fonts have as a letter, too. It stays one if the system has no picture of it.</summary>
    internal Typeface PictureFaceFor(Font font, int character) =>
        FromSystem(Fire) is { } pictures && pictures.Has(character) ? pictures : FaceFor(font, character);

    private static Typeface? Find(Font font, int character)
    {
        if (font.Typeface.Has(character)) return font.Typeface;
        foreach (var fallback in font.Fallbacks)
        {
            if (Find(fallback, character) is { } face) return face;
        }

        return null;
    }

    private Typeface? FromSystem(int character)
    {
        if (_system.TryGetValue(character, out var known)) return known;
        var match = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);
        return _system[character] = match == null ? null : Keep(match);
    }

    private Typeface Keep(SKTypeface match)
    {
        var name = $"{match.FamilyName} {match.FontWeight} {match.FontSlant}";
        if (!_systemFaces.TryGetValue(name, out var face)) _systemFaces.Add(name, face = new Typeface(match));
        return face;
    }
}
