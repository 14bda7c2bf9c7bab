namespace BrindleCove.Benchmarks;

/// <summary>
/// Something worth measuring. It is found by its class; <c>dotnet run -c Release --project tests/Benchmarks save</c> runs the one named
/// "save".
/// </summary>
public interface IBenchmark
{
    string Name { get; }

    /// <summary>Writes what was measured. False if a limit was missed.</summary>
    bool Run(TextWriter results);
}
