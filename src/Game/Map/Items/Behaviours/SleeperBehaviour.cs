namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>Somebody lies here asleep. Clearing the item wakes them.</summary>
public sealed class SleeperBehaviour : MapItemBehaviour
{
    public string Character { get; set; } = ""; // set by the template

    public override void Init() { }
}
