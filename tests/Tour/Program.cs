using BrindleCove.Tour;

if (args is not [var folder])
{
    Console.Error.WriteLine("Usage: dotnet run --project tests/Tour -- FOLDER");
    return 2;
}

Directory.CreateDirectory(folder);
var album = new Album(folder);
var stops = typeof(ITourStop).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(ITourStop)))
    .Select(type => (ITourStop)Activator.CreateInstance(type)!).OrderBy(stop => stop.Order);
foreach (var stop in stops) stop.Visit(album);
return 0;
