using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>What was half cleared stands again, and a letter brings the energy back.</summary>
public sealed class VersionPatch_0_29_2 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 29, 2);

    protected override void Change(IDataStorageModifier save)
    {
        var energy = ClearPartialMapClearData(save.Get<WispMapClearDictData>());
        if (energy > 0) AddCompensationMessage(energy);
    }

    /// <returns>The energy that was spent there.</returns>
    private static int ClearPartialMapClearData(WispMapClearDictData ground)
    {
        var energy = 0;
        foreach (var map in ground.MapClears.Values)
        {
            energy += map.PartiallyClearedPositions.Sum(cell => cell.SpentEnergy);
            map.PartiallyClearedPositions.Clear();
        }
        return energy;
    }

    private void AddCompensationMessage(int energy) => CompensationLetter.Write(PatchVersion, new(2, 3, energy));
}
