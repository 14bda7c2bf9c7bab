using BrindleCove.Game.Map.Ambience;

namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Mending or clearing this item changes the weather of its map, or lets the ground shake.</summary>
public sealed class NaturalElementBehaviour : MapItemBehaviour
{
    public bool ActivateStationary { get; set; }
    public NaturalStationaryElementType StationaryElement { get; set; }
    public bool ActivateMomentary { get; set; }
    public NaturalMomentaryElementType MomentaryElement { get; set; }

    public override void Init() { }
}
