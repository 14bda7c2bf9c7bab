using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>What was half cleared stands again, and a letter brings the energy back.</summary>
public sealed class VersionPatch_0_29_2 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 29, 2);

    protected override void Change(IDataStorageModifier save)
    {
        var energy = 0;
        foreach (var map in save.Get<WispMapClearDictData>().MapClears.Values)
        {
            energy += map.PartiallyClearedPositions.Sum(cell => cell.SpentEnergy);
            map.PartiallyClearedPositions.Clear();
        }
        if (energy > 0) CompensationLetter.Write(PatchVersion, new(2, 3, energy));
    }
}
