/*
 * Looks at each claimable building for two mistakes that are independent of each other, so one
 * building may be reported for both.
 */
using BrindleCove.Game.Buildings.Claimables;

namespace BrindleCove.ContentTools.Checks.Tables.Buildings;

/// <summary>What is a ruin again at its end can be mended, and nobody has its booster unpaid.</summary>
public sealed class GiverRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var building in content.Table<ClaimableBuildingInfoCollection>().ClaimableBuildings)
        {
            // One that isn't reusable may go without requirements.
            if (building.Reusable && building.RestorationRequirements.Count == 0)
                yield return Wrong(building, "\"Reusable\" makes it a ruin again, so it needs \"RestorationRequirements\".");
            // NoBooster is the id that stands for having none, so a real booster under it couldn't
            // be told from that.
            if (building.BoosterInfosById.ContainsKey(ClaimableMapItemModel.NoBooster))
                yield return Wrong(building, $"the \"Id\" {ClaimableMapItemModel.NoBooster} of its booster means that there is none.");
        }
    }

    private static Mistake Wrong(ClaimableBuildingInfo building, string cure) =>
        Mistake.InTable<ClaimableBuildingInfoCollection>(building.Row(), cure);
}
