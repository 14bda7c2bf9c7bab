/*
 * Runs the one command that the arguments name and returns its exit code: 0 when it went well, 1
 * for failed builds, mistakes in the content or arguments that match nothing. Each case matches
 * the whole argument list, so a surplus or misspelt word leads to the help text. Mistakes of
 * authors are printed without a stack trace.
 */
using System.Globalization;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;
using BrindleCove.ContentTools.Maps;
using BrindleCove.ContentTools.Pictures;
using BrindleCove.ContentTools.Serving;
using BrindleCove.ContentTools.Sounds;
using BrindleCove.Framework.Content.Bundles.Downloads;

const string Help = """
    Say what to do:
    build                        makes the bundles whose sources have changed
    build --check                also warns of what would go wrong in play
    check                        tells what would go wrong in play, and what no row has done before
    check --tried                also notes what is new, for whoever has tried it in the game
    purse                        tells what each quest takes, and what a player has after it
    fill MAP                     scatters the trees, bushes and stones that a map still lacks
    renumber MAP --unplayed      closes the gaps in the numbers of its trees, bushes and stones; saves would no longer know them
    picture MAP FILE.png         draws a whole map, with "--fog" as it begins, with "--grid" together with its cells
    serve MAP                    makes it anew while its files change, until its input ends; "src/Desktop -- --design MAP" starts it
                                 with "--words" it doesn't prepare for changed pictures
    publish FOLDER               makes the files of a content server; "src/Desktop -- --bundles FOLDER" fetches them
    loudness [parts of names]    tells how long and how loud sounds are
    """;

// Set before any command runs, so that numbers are read and written alike on every machine; the
// default covers the threads that tasks and parallel loops start.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

try
{
    switch (args)
    {
        case ["build"]:
            return ContentBuild.OfThisRepository(Console.WriteLine).Run() == 0 ? 0 : 1;
        case ["build", "--check"]:
            // Runs beside the build and is awaited after it, so its warnings follow the output of
            // the build. They don't touch the exit code, which depends on the build alone.
            var check = Task.Run(() => ContentCheck.Run(ContentFolders.Find()));
            var failed = ContentBuild.OfThisRepository(Console.WriteLine).Run();
            foreach (var mistake in await check) Console.WriteLine(mistake.ToWarning());
            return failed == 0 ? 0 : 1;
        // The rest may be empty or just "--tried", so the length of tried is 0 or 1.
        case ["check", .. ([] or ["--tried"]) and var tried]:
            return Check(isTried: tried.Length > 0);
        case ["purse"]:
            foreach (var line in ContentCheck.Purse(ContentFolders.Find())) Console.WriteLine(line);
            return 0;
        case ["fill", var map]:
            Scattering.Complete(ContentFolders.Find(), map, Console.WriteLine);
            return 0;
        // The flag is part of the pattern: without it nothing is renumbered and the help appears.
        case ["renumber", var map, "--unplayed"]:
            MapItemIdFixer.RearrangeIds(ContentFolders.Find(), map, Console.WriteLine);
            return 0;
        // Takes any further words; MapPicture.Save refuses those that no layer knows.
        case ["picture", var map, var file, .. var options]:
            MapPicture.Save(ContentFolders.Find(), map, file, options);
            return 0;
        case ["serve", var map, .. ([] or ["--words"]) and var options]:
            var folders = ContentFolders.Find();
            if (!Directory.Exists(Path.Combine(folders.Maps, map))) throw new ContentException($"There is no folder content/maps/{map}.");
            var server = new ContentServer(folders, map, Console.WriteLine) { ExpectsPictures = options.Length == 0 };
            await server.Run(Console.In);
            return 0;
        case ["publish", var folder]:
            if (ContentBuild.OfThisRepository(Console.WriteLine).Run() > 0) return 1; // players would get what was there before
            Console.WriteLine(BundlePublisher.Publish(ContentFolder.Find(), Path.GetFullPath(folder), BundlePublisher.DescribeNeeds));
            return 0;
        case ["loudness", .. var partsOfNames]:
            SoundReport.Print(ContentFolders.Find().Sounds, partsOfNames, Console.WriteLine);
            return 0;
        default:
            Console.Error.WriteLine(Help);
            return 1;
    }
}
catch (Exception error) when (AuthorMistakes.In(error) is { Count: > 0 } told)
{
    // The filter lets in only exceptions in which at least one author's mistake is found; others
    // stay uncaught and show where they came from.
    foreach (var mistake in told) Console.Error.WriteLine(mistake);
    return 1;
}

// Prints the mistakes, then the news, then a verdict. News alone leaves the exit code at 0; only
// mistakes make it 1.
static int Check(bool isTried)
{
    var mistakes = ContentCheck.Run(ContentFolders.Find(), out var content);
    foreach (var mistake in mistakes) Console.WriteLine(mistake);
    // Content can be null after the run, and then there is nothing to compare.
    var news = content == null ? [] : TriedContent.FindNew(content);
    foreach (var use in news) Console.WriteLine(use.ToNews());
    Console.WriteLine(mistakes.Count == 0 ? "The content is fine." : $"Mistakes in the content: {mistakes.Count}.");
    // Content with mistakes is never noted, even with "--tried"; its news is then counted in the
    // branch below. The "!" relies on a run without mistakes having set the content.
    if (isTried && mistakes.Count == 0)
    {
        TriedContent.Note(content!);
        Console.WriteLine("All of it is noted as tried.");
    }
    else if (news.Count > 0)
    {
        Console.WriteLine($"New in the content: {news.Count}. Try it in the game. Once nothing is wrong, say \"check --tried\".");
    }

    return mistakes.Count == 0 ? 0 : 1;
}
