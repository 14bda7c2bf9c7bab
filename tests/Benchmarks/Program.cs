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

var isFine = true;
foreach (var benchmark in chosen)
{
    Console.WriteLine($"== {benchmark.Name}");
    isFine &= benchmark.Run(Console.Out);
}
return isFine ? 0 : 2;
