using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Merchant.OnMap;

/// <summary>Pella stands beside her stall, as soon as the player has met her.</summary>
public sealed class StallKeeper : MapItemBehaviour
{
    private const string Name = "Pella";

    [Inject] private readonly IAcquaintances _acquaintances = null!;

    public SceneObject Person { get; set; } = null!; // set by the template

    public override void Init()
    {
        SubscribeSignals();
        ShowIfKnown();
        IsInitialized = true;
    }

    public override void SubscribeSignals() => Listen<StoryQuestFinishedSignal>(ShowIfKnown);

    private void ShowIfKnown() => Person.SetActive(_acquaintances.HaveMet(Name));
}
