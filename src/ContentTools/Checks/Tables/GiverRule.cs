using BrindleCove.Game.Buildings.Claimables;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>What gives from time to time still does after a present, and can be mended when it is a ruin again.</summary>
public sealed class GiverRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var building in content.Table<ClaimableBuildingInfoCollection>().ClaimableBuildings)
        {
            if (building.Reusable && building.RestorationRequirements.Count == 0)
                yield return Wrong(building, "\"Reusable\" makes it a ruin again, so it needs \"RestorationRequirements\".");
        }
    }

    private static Mistake Wrong(ClaimableBuildingInfo building, string cure) =>
        Mistake.InTable<ClaimableBuildingInfoCollection>(building.Type, cure);
}
