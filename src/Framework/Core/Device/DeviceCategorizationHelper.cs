/*
 * Scores memory, CPU and GPU as weighted averages of the metrics in _metricList and turns each
 * score into a level. The first read of a rating goes through Rated and Calculate, which keep all
 * three results in Known for later reads. The figures come from the current ISystemInfoProvider,
 * so a provider has to be set before the first read, or a forced Calculate must follow.
 */
using System.Globalization;

namespace BrindleCove.Framework.Core.Device;

/// <summary>Rates memory, processor and graphics of the machine, once.</summary>
public static class DeviceCategorizationHelper
{
    public enum PerformanceCategory
    {
        Memory = 0,
        CPU = 1,
        GPU = 2,
    }

    /// <summary>
    /// The numbers must rise with strength, because Weakest takes the smallest of them.
    /// </summary>
    public enum CategoryLevel
    {
        Low = 1,
        Medium = 2,
        High = 3,
    }

    /// <param name="Value">From 1 to 3, or 0 where no figure is known.</param>
    public sealed record CategorizationResult(CategoryLevel Level, float Value);

    /// <param name="Percentage">The weight within its category.</param>
    /// <param name="GetScore">From 1 to 3; -1 leaves the metric out.</param>
    private sealed record PerformanceMetric(
        PerformanceCategory Category, string MetricName, int Percentage, Func<ISystemInfoProvider, float> GetScore);

    private sealed record Ratings(CategorizationResult Memory, CategorizationResult CPU, CategorizationResult GPU);

    /// <summary>
    /// Lies outside the scores from 1 to 3, so Rate can recognise it by plain comparison.
    /// </summary>
    private const float Unknown = -1;

    // Below the first figure a part is weak, below the second one middling.
    private const int _memoryLow = 1792;
    private const int _memoryMedium = 3580;
    private const int _processorCountLow = 4;
    private const int _processorCountMedium = 8;
    private const int _processorFreqLow = 1352;
    private const int _processorFreqMedium = 2252;
    private const int _graphicsMemoryLow = 1024;
    private const int _graphicsMemoryMedium = 2048;
    private const int _graphicsShaderLevelLow = 30;
    private const int _graphicsShaderLevelMedium = 45;

    /// <summary>
    /// The percentages add up to 100 within each category. Rate divides by the weights that
    /// counted, so a metric left out doesn't pull the score down.
    /// </summary>
    private static readonly PerformanceMetric[] _metricList =
    [
        new(PerformanceCategory.Memory, "Memory", 100, info => Score(info.GetSystemMemory(), _memoryLow, _memoryMedium)),
        new(PerformanceCategory.CPU, "ProcessorCount", 20,
            info => Score(info.GetProcessorCount(), _processorCountLow, _processorCountMedium)),
        new(PerformanceCategory.CPU, "ProcessorFreq", 40, info => Score(info.GetProcessorFreq(), _processorFreqLow, _processorFreqMedium)),
        new(PerformanceCategory.CPU, "Architecture", 40, info => info.GetIntPtrSize() switch { 0 => Unknown, >= 8 => 3, _ => 1.5f }),
        new(PerformanceCategory.GPU, "GraphicsMemory", 40,
            info => Score(info.GetGraphicsMemory(), _graphicsMemoryLow, _graphicsMemoryMedium)),
        new(PerformanceCategory.GPU, "ShaderLevel", 60,
            info => Score(info.GetShaderLevel(), _graphicsShaderLevelLow, _graphicsShaderLevelMedium)),
    ];

    private static readonly PerGame<ISystemInfoProvider> _systemInfoProvider = new(() => new SystemInfoProvider());
    /// <summary>
    /// Null until the first Calculate, then replaced as a whole.
    /// </summary>
    private static readonly PerGame<Ratings?> Known = new();

    public static CategorizationResult Memory => Rated().Memory;
    public static CategorizationResult CPU => Rated().CPU;
    public static CategorizationResult GPU => Rated().GPU;

    /// <summary>No machine is faster than its weakest part.</summary>
    public static CategoryLevel Weakest => (CategoryLevel)Math.Min(Math.Min((int)CPU.Level, (int)Memory.Level), (int)GPU.Level);

    public static ISystemInfoProvider SystemInfo => _systemInfoProvider.Value;

    /// <summary>Rates the machine, if that hasn't been done yet or is forced.</summary>
    public static void Calculate(bool forced)
    {
        if (Known.Value == null || forced)
            Known.Value = new(Rate(PerformanceCategory.Memory), Rate(PerformanceCategory.CPU), Rate(PerformanceCategory.GPU));
    }

    /// <summary>What is rated already stays so until the next forced <see cref="Calculate"/>.</summary>
    public static void SetProvider(ISystemInfoProvider provider) => _systemInfoProvider.Value = provider;

    /// <summary>
    /// The limits belong to the lower level: 1.5 is still Low and 2.5 still Medium. A value of 0,
    /// where nothing is known, is Low too and so makes Weakest Low.
    /// </summary>
    public static CategoryLevel GetCategoryLevel(float score) => score switch
    {
        <= 1.5f => CategoryLevel.Low,
        <= 2.5f => CategoryLevel.Medium,
        _ => CategoryLevel.High,
    };

    public static void DebugCalculation()
    {
        App.Log(LogKind.Info, string.Create(
            CultureInfo.InvariantCulture, $"Numeric / memory : {Memory.Value} - cpu : {CPU.Value} - gpu : {GPU.Value}"));
        App.Log(LogKind.Info, $"Enum / memory : {Memory.Level} - cpu : {CPU.Level} - gpu : {GPU.Level}");
    }

    private static Ratings Rated()
    {
        Calculate(forced: false);
        // Calculate has just filled Known if it was empty, so this isn't null.
        return Known.Value!;
    }

    /// <summary>
    /// With 4 processors, a frequency of 2000 and 8-byte pointers, the CPU gets (2 * 20 + 2 * 40 +
    /// 3 * 40) / 100 = 2.4, which is Medium. If the frequency is unknown, it gets (40 + 120) / 60,
    /// about 2.67, which is High.
    /// </summary>
    private static CategorizationResult Rate(PerformanceCategory category)
    {
        var sum = 0f;
        var weight = 0;
        foreach (var metric in _metricList)
        {
            if (metric.Category != category) continue;
            var score = metric.GetScore(SystemInfo);
            if (score == Unknown) continue;
            sum += score * metric.Percentage;
            weight += metric.Percentage;
        }
        // Without any known metric the weight is 0, and dividing would give NaN, which
        // GetCategoryLevel would rate High.
        var value = weight == 0 ? 0 : sum / weight;
        return new(GetCategoryLevel(value), value);
    }

    /// <summary>
    /// A figure equal to a limit gets the better score: for memory, 1791 scores 1, 1792 scores 2
    /// and 3580 scores 3. Exactly 0 counts as not known.
    /// </summary>
    private static float Score(int figure, int low, int medium) =>
        figure == 0 ? Unknown
        : figure < low ? 1
        : figure < medium ? 2
        : 3;
}
