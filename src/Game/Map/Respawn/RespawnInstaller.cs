using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>What grows and is washed ashore again. The handlers work in this order.</summary>
public sealed class RespawnInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<ResourceRespawnHandler>();
        BindService<SpecialChestRespawnHandler>();
        BindService<RewardedAdChestRespawnHandler>();
        BindService<HintRespawnHandler>();
        BindService<MainRespawnManager>();
        Container.BindSelf<ClearedRemains>().AsComponent().Single().Eager();
    }
}
