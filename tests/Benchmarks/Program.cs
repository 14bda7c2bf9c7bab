using System.Diagnostics;
using System.Globalization;
using BrindleCove.Benchmarks;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var all = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IBenchmark)))
    .Select(type => (IBenchmark)Activator.CreateInstance(type)!)
    .OrderBy(benchmark => benchmark.Name, StringComparer.Ordinal)
    .ToList();
var chosen = args.Length == 0 ? all : all.FindAll(benchmark => args.Contains(benchmark.Name));
if (chosen.Count == 0)
{
    Console.Error.WriteLine($"Known are: {string.Join(", ", all.Select(benchmark => benchmark.Name))}");
    return 1;
}

if (chosen is [var single])
{
    Console.WriteLine($"== {single.Name}");
    return single.Run(Console.Out) ? 0 : 2;
}

// Each in a process of its own, as players' games are: what one leaves in memory would make the next look dearer.
var isFine = true;
foreach (var benchmark in chosen)
{
    using var process = Process.Start("dotnet", [typeof(IBenchmark).Assembly.Location, benchmark.Name]);
    process.WaitForExit();
    isFine &= process.ExitCode == 0;
}
return isFine ? 0 : 2;
