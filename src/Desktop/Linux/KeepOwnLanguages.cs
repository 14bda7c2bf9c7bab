using System;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// A step of the build. The library of the world's languages holds 31 MB that don't pack well, and the game speaks few of them. What it
/// doesn't need becomes zeros: ICU takes what it can't read for missing, and falls back on what holds for all languages.
/// </summary>
public sealed class KeepOwnLanguages : Task
{
    // Somewhere in the library lies a header, which begins with its own length and bears this mark. A table of contents follows: the number
    // of entries, and for each the places of its name and its data, counted from the table.
    private const string Mark = "CmnD";
    private const int MarkOffset = 12;
    private const int EntrySize = 8;

    /// <summary>
    /// Converters, line breaks, units, spelled numbers and other alphabets: .NET asks for none of them. Where it searches for words, it
    /// brings its own rules for where a letter ends.
    /// </summary>
    private static readonly Regex Unused = new Regex(@"\.cnv$|/(brkitr|unit|rbnf|translit)/");

    [Required]
    public string Source { get; set; } = "";

    [Required]
    public string Target { get; set; } = "";

    /// <summary>What the game speaks: the folders of its texts, such as "en/".</summary>
    [Required]
    public string[] Languages { get; set; } = new string[0];

    public override bool Execute()
    {
        // A language lies in files such as "fr_CA.res". Longer names are rules for all of them.
        var own = string.Join("|", Languages.Select(folder => folder.Split('-', '/', '\\')[0]));
        var foreign = new Regex($@"/(?!({own})[_.]|res_index)[a-z]{{2,3}}(_\w+)?\.res$");
        var library = File.ReadAllBytes(Source);
        var start = Encoding.GetEncoding("ISO-8859-1").GetString(library).IndexOf(Mark, StringComparison.Ordinal) - MarkOffset;
        var contents = start + BitConverter.ToUInt16(library, start);
        var count = BitConverter.ToInt32(library, contents);
        for (var i = 0; i < count - 1; i++)
        {
            var name = NameAt(Place(i, 0));
            if (Unused.IsMatch(name) || foreign.IsMatch(name)) Array.Clear(library, Place(i, 4), Place(i + 1, 4) - Place(i, 4));
        }

        Directory.CreateDirectory(Path.GetDirectoryName(Target));
        File.WriteAllBytes(Target, library);
        return true;

        int Place(int entry, int field) => contents + BitConverter.ToInt32(library, contents + 4 + (entry * EntrySize) + field);
        string NameAt(int place) => Encoding.ASCII.GetString(library, place, Array.IndexOf(library, (byte)0, place) - place);
    }
}
