namespace BrindleCove.Game.Map.Items.Infos;

/// <summary>How much energy a dynamic chest gives: more to those who have little. The limits are percents of its base value.</summary>
public sealed record DynamicChestBalance(int TargetEnergy, int TopEnergy, int MinRewardPercent, int MaxRewardPercent)
{
    public int GetEnergy(int baseReward, int currentEnergy) => (int)MathF.Ceiling(GetPercent(currentEnergy) / 100 * baseReward);

    private float GetPercent(float energy)
    {
        float least = MinRewardPercent;
        var halfRange = (MaxRewardPercent - least) * 0.5f;
        if (energy <= TargetEnergy) return ((least + MaxRewardPercent) * 0.5f) + ((1 - (energy / TargetEnergy)) * halfRange);
        return energy <= TopEnergy ? least + (halfRange * (1 - ((energy - TargetEnergy) / (TopEnergy - TargetEnergy)))) : least;
    }
}
