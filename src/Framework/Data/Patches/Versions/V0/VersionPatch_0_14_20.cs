using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The bar of the level is filled by what a level took at that time.</summary>
public sealed class VersionPatch_0_14_20 : SavePatch
{
    private const int FullBar = 10_000;
    private const int StepBeyondTable = 30_000;

    /// <summary>The experience at which a level ends. Level 0 has none.</summary>
    private static readonly int[] _levelTargetValues =
        [0, 100, 350, 730, 1130, 2080, 3580, 9080, 16580, 25580, 35580, 45580, 55580, 75580, 105580];

    public override Version PatchVersion { get; } = new(0, 14, 20);

    protected override void Change(IDataStorageModifier save)
    {
        var common = save.Get<WispCommonData>();
        var experience = save.Get<WispInventoryData>().Score.GetValueOrDefault("5");
        var (begin, end) = (EndOf(common.Level - 1), EndOf(common.Level));
        var filled = (experience - begin) / (float)(end - begin) * FullBar;
        common.LevelProgressRatio = float.IsFinite(filled) ? (int)Math.Clamp(MathF.Ceiling(filled), 0, FullBar) : 0;
    }

    private static int EndOf(int level) =>
        level < 0
            ? 0
            : level < _levelTargetValues.Length ? _levelTargetValues[level]
            : _levelTargetValues[^1] + (StepBeyondTable * (level - _levelTargetValues.Length + 1));
}
