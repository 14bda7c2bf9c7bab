namespace BrindleCove.Framework.Core.Collections;

/// <summary>Can be drawn by <see cref="VelListExtensions.GetWeightedRandom"/>.</summary>
public interface IWeighted
{
    int GetWeight();
}
