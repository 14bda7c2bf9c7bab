using BrindleCove.Game.Buildings.Sail;

namespace BrindleCove.Game.StandIns;

/// <summary>The ship reaches every island.</summary>
public sealed class OpenSea : StandIn, ISailManager
{
    public bool IsMapRequirementMet(string mapIndex) => true;
    public void HintDefaultSail() { }
}
