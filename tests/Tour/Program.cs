/*
 * Reads a folder and options, then visits the stops in rising Order. It returns 2 without a
 * folder, 1 if a stop failed and 0 otherwise.
 */
using System.Globalization;
using BrindleCove.Support.Headless;
using BrindleCove.Tour;

if (args is not [var folder, .. var chosen])
{
    Console.Error.WriteLine("Usage: dotnet run --project tests/Tour -- FOLDER [--language de] [--size 1024x768] [STOP...]");
    return 2;
}

// Each option is looked for only at the head of what is left, so the language has to come before
// the size.
if (chosen is ["--language", var language, .. var stopsInLanguage]) (FakeWindow.Language, chosen) = (language, stopsInLanguage);
if (chosen is ["--size", var size, .. var stopsInSize])
{
    var numbers = size.Split('x');
    (Album.Size, chosen) =
        ((int.Parse(numbers[0], CultureInfo.InvariantCulture), int.Parse(numbers[1], CultureInfo.InvariantCulture)), stopsInSize);
}

Directory.CreateDirectory(folder);
var album = new Album(folder);
// Stops are made only when the loop below runs, after Album.Size is set.
var stops = typeof(ITourStop).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(ITourStop)))
    .Select(type => (ITourStop)Activator.CreateInstance(type)!).OrderBy(stop => stop.Order);
var failed = 0;
foreach (var stop in stops.Where(stop => chosen.Length == 0 || chosen.Contains(stop.GetType().Name)))
{
    try
    {
        stop.Visit(album);
    }
    catch (Exception fault) // the other stops have pictures all the same
    {
        failed++;
        Console.WriteLine($"{stop.GetType().Name} ended early: {fault}");
    }
}

return failed == 0 ? 0 : 1;
