namespace BrindleCove.Framework.Core.Collections;

/// <summary>Can be chosen by <see cref="VelListExtensions.GetMostPrioritised"/>.</summary>
public interface IPrioritised
{
    int GetPriority();
}
