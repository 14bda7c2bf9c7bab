/*
 * Binds the buff manager, the remote values and the buff handlers as single objects. BuffManager
 * gets the handlers as an injected list and finds each by its class name. A new kind of buff
 * therefore needs a line here, or granting it throws.
 */
using BrindleCove.Game.Buffs.Events;
using BrindleCove.Game.Buffs.Player;
using BrindleCove.Game.Buffs.Workshops;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buffs;

public sealed class BuffsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<BuffManager>();
        Container.BindSelf<RemoteBuffValues>().AsObject().Single();

        // Saves and timers hold the class name without its suffix: if SpeedUpProductionBuffHandler
        // were renamed, saved "SpeedUpProduction" buffs would be skipped.
        BindHandler<DecreaseEnergyRequirementBuffHandler>();
        BindHandler<SpeedUpProductionBuffHandler>();
        BindHandler<SpeedUpProductionsBuffHandler>();
        BindHandler<MultiplyRecipeBuffHandler>();
        BindHandler<SetEnergyIncreasePeriodBuffHandler>();
        BindHandler<ExtraProductionSlotBuffHandler>();
        BindHandler<AddProductionSlotBuffHandler>();
        BindHandler<IncreaseEnergyCapBuffHandler>();
        BindHandler<GiveRewardPackWithTimeoutBuffHandler>();
        BindHandler<MultiplyProductionsBuffHandler>();
        BindHandler<TravelTimeReductionBuffHandler>();
        BindHandler<IncreaseBackpackCapBuffHandler>();
        BindHandler<EnergyRequirementBuffHandler>();
        BindHandler<DecreaseGemRequirementBuffHandler>();
        BindHandler<IncreaseGiftBoxRewardsBuffHandler>();
        BindHandler<UnlockSuperProductBuffHandler>();
    }

    /// <summary>
    /// Binding the interfaces is what puts a handler into the manager's list of IBuffHandler.
    /// </summary>
    private void BindHandler<T>() where T : IBuffHandler => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
