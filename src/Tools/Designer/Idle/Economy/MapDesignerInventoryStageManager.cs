/*
 * Fixes the storage at stage 1 and calls that the highest, so present and next stage are equal and
 * neither setter moves them.
 */
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>The storage stays as it is.</summary>
public sealed class MapDesignerInventoryStageManager : IdleManager, IInventoryStageManager
{
    public int CurrentStage => 1;
    public int NextStage => 1;
    public void IncreaseStage() { }
    public void SetStage(int value) { }
    public bool IsMaxStageReached() => true;
    public bool IsNextStageLevelReached() => false;
    public int GetNextStageLevel() => 1;
}
