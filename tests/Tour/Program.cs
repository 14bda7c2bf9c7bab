using BrindleCove.Tour;

if (args is not [var folder, .. var chosen])
{
    Console.Error.WriteLine("Usage: dotnet run --project tests/Tour -- FOLDER [STOP...]");
    return 2;
}

Directory.CreateDirectory(folder);
var album = new Album(folder);
var stops = typeof(ITourStop).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(ITourStop)))
    .Select(type => (ITourStop)Activator.CreateInstance(type)!).OrderBy(stop => stop.Order);
foreach (var stop in stops.Where(stop => chosen.Length == 0 || chosen.Contains(stop.GetType().Name))) stop.Visit(album);
return 0;
