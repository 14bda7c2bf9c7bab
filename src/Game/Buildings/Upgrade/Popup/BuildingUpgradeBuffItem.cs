using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <summary>Something that a step brings. It is grey once the step is done.</summary>
public sealed class BuildingUpgradeBuffItem : BuffItemUI
{
    private const float DoneAlpha = 0.55f;

    /// <param name="currentBuildingStage">How far the building is.</param>
    /// <param name="buffOrder">Which step brings it, from 0.</param>
    /// <param name="buff">What it brings.</param>
    public void Init(int currentBuildingStage, int buffOrder, BuffInfo buff)
    {
        Init(buff);
        if (buffOrder < currentBuildingStage) Icon.ShowGrey(opacity: DoneAlpha);
    }
}
